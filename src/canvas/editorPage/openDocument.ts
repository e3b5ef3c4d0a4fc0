import type { Node, Schema } from '@tiptap/pm/model';
import { readBlocks } from './readMarkdown';
import { keepListsApart, writeBlock } from './writeMarkdown';

/** `toMarkdown` turns the edited document back into markdown, in which unchanged blocks keep their source. */
export function openDocument(markdown: string, schema: Schema) {
  const blocks = readBlocks(markdown, schema);
  const indexByNode = new Map(blocks.map(({ node }, index) => [node, index]));
  const markdownByNode = new WeakMap<Node, string>();

  function writeChanged(node: Node) {
    const text = markdownByNode.get(node) ?? writeBlock(node);
    markdownByNode.set(node, text);
    return text;
  }

  function toMarkdown(doc: Node) {
    let text = '';
    /** The previous block's index in the original document. Undefined if the block is new or changed. */
    let previousIndex: number | undefined = -1;
    let expectedIndex = 0;
    for (const node of keepListsApart(doc.children)) {
      // After an undo, a block is equal to the original one at its place, but another object.
      const index: number | undefined =
        indexByNode.get(node) ?? (blocks[expectedIndex]?.node.eq(node) ? expectedIndex : undefined);
      const block = blocks[index ?? -1];
      const source = block ? markdown.slice(block.start, block.end) : writeChanged(node);
      // An empty paragraph has no markdown.
      if (!source) continue;
      // Keeps the blank lines at the top, and between blocks that already were neighbours.
      const followsOldNeighbour = block && previousIndex !== undefined && index === previousIndex + 1;
      text +=
        (followsOldNeighbour ? markdown.slice(blocks[index - 1]?.end, block.start) : text && '\n\n') + source;
      previousIndex = index;
      expectedIndex = (index ?? expectedIndex) + 1;
    }
    return text + markdown.slice(blocks.at(-1)?.end);
  }

  const content = blocks.length > 0 ? blocks.map(({ node }) => node) : schema.node('paragraph');
  return { doc: schema.node('doc', null, content), toMarkdown };
}
