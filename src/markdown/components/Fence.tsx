import type { MarkdownNode } from '@/markdown/data/markdownNodes';
import { trimBlankLines } from '@/markdown/data/trimBlankLines';
import { MessageCode } from './code/MessageCode';
import { fences } from './fences';

/** Draws a fenced block, such as "```js", as code or by its component in `fences`. */
export function Fence({ node }: { node: MarkdownNode }) {
  const { content, sourceInfo = '', isStreaming = false } = node;
  const info = sourceInfo.trim();
  const kind = info.split(/\s+/, 1)[0]?.toLowerCase() ?? '';
  const Block = Object.hasOwn(fences, kind) ? fences[kind] : undefined;

  const code = (
    <MessageCode content={trimBlankLines(content)} language={info || undefined} isStreaming={isStreaming} />
  );
  return Block ? <Block code={content} isStreaming={isStreaming} fallback={code} /> : code;
}
