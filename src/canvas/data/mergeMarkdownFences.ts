import { detectArtifactType, hasCodeSignals } from './artifactType';
import { extractMarkdownFencedCodeBlocks, type FencedCodeBlock } from './fencedCodeBlocks';

/** A block with such a label is code, also when its comments look like headings. */
const CODE_LANGUAGES = new Set(
  (
    'javascript js typescript ts jsx tsx node deno python py python3 java c cpp csharp cs c# go golang rust rs ' +
    'ruby rb php swift kotlin kt scala perl lua r dart elixir html css scss sass less sql graphql gql yaml yml ' +
    'json jsonc xml toml ini bash sh shell zsh powershell ps1 bat cmd fish dockerfile makefile cmake svg mermaid ' +
    'objective-c objc assembly asm wasm haskell hs ocaml fsharp f# clojure clj erlang erl zig nim solidity sol ' +
    'proto protobuf latex tex diff patch groovy julia matlab vhdl verilog'
  ).split(' '),
);

/** Makes one block of a document that a reply gives in pieces. It stands where the first piece stood. */
export function mergeMarkdownFences(text: string): string {
  const [first, ...others] = findDocumentParts(extractMarkdownFencedCodeBlocks(text));
  if (!first || others.length === 0) return text;

  const document = [first, ...others].map(({ code }) => code).join('\n\n');
  const lineEnd = text[first.end - 1] === '\n' ? '\n' : '';
  const fence = fenceAround(document);
  let merged = `${text.slice(0, first.start)}${fence}markdown\n${document}\n${fence}${lineEnd}`;
  let position = first.end;
  for (const { start, end } of others) {
    merged += text.slice(position, start);
    position = end;
  }
  return merged + text.slice(position);
}

/** Longer than those of the code within, which would end the document. */
function fenceAround(document: string) {
  let length = 3;
  for (const [inner] of document.matchAll(/`{3,}/g)) length = Math.max(length, inner.length + 1);
  return '`'.repeat(length);
}

function findDocumentParts(blocks: FencedCodeBlock[]) {
  const labelled = blocks.map((block) => ({ ...block, label: block.language.toLowerCase() }));
  const hasDocument = labelled.some(({ label }) => label === 'markdown' || label === 'md');
  return labelled.filter(({ label, code }) => {
    if (CODE_LANGUAGES.has(label)) return false;
    const type = detectArtifactType(label, code);
    return type === 'markdown' || (hasDocument && type === 'code' && !hasCodeSignals(code));
  });
}
