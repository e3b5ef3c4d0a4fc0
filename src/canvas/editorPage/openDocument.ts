import type { Node, Schema } from '@tiptap/pm/model';
import { readBlocks } from './readMarkdown';
import { keepListsApart, writeBlock } from './writeMarkdown';

/**
 * Opens markdown in the editor. Returns the document, and a function that turns an edited document back into markdown.
 * That only writes the blocks that have changed. All others keep their source, character for character.
 */
export function openDocument(markdown: string, schema: Schema) {
  const blocks = readBlocks(markdown, schema);
  const places = new Map(blocks.map(({ node }, index) => [node, index]));
  const written = new WeakMap<Node, string>();

  function writeChanged(node: Node) {
    const text = written.get(node) ?? writeBlock(node);
    written.set(node, text);
    return text;
  }

  function toMarkdown(doc: Node) {
    let text = '';
    let before: number | undefined = -1;
    let expected = 0;
    for (const node of keepListsApart(doc.children)) {
      // After an undo, a node is equal to the original, but another object.
      const place: number | undefined =
        places.get(node) ?? (blocks[expected]?.node.eq(node) ? expected : undefined);
      const block = blocks[place ?? -1];
      const source = block ? markdown.slice(block.start, block.end) : writeChanged(node);
      if (!source) continue;
      const isInOldCompany = block && before !== undefined && place === before + 1;
      text +=
        (isInOldCompany ? markdown.slice(blocks[place - 1]?.end, block.start) : text && '\n\n') + source;
      before = place;
      expected = (place ?? expected) + 1;
    }
    return text + markdown.slice(blocks.at(-1)?.end);
  }

  const content = blocks.length > 0 ? blocks.map(({ node }) => node) : schema.node('paragraph');
  return { doc: schema.node('doc', null, content), toMarkdown };
}
