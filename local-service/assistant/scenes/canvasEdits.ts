import type { OpenDocument } from '../run';
import { type Scene, type Script, say, sayExactly, send } from '../script';

const REMINDER = 'Look at the tide table first.';

const COMMENTS: Record<string, string> = {
  markdown: REMINDER,
  html: `<!-- ${REMINDER} -->`,
  svg: `<!-- ${REMINDER} -->`,
  python: `# ${REMINDER}`,
  mermaid: `%% ${REMINDER}`,
};

type Document = OpenDocument & { lines: string[]; last: string; reminder: string };

/** Each edit adds the same reminder to whatever the canvas shows, in its own way. */
const edit = (word: string, shows: string, script: (document: Document) => Script): Scene => ({
  words: [word],
  shows: `with the canvas in use: ${shows}`,
  script({ openDocument }) {
    if (!openDocument) return [say('Nothing is open in the canvas. Ask me for a **document** first.')];
    const lines = openDocument.code.trimEnd().split('\n');
    const reminder = COMMENTS[openDocument.type] ?? `// ${REMINDER}`;
    return script({ ...openDocument, lines, last: lines.at(-1) ?? '', reminder });
  },
});

const block = (name: string, body: string): Script => [
  say('I added a reminder.'),
  sayExactly(`[${name}]\n${body}\n[/${name}]`, 400),
];

/** The scenes' documents have the names of their files as their ids. */
const PACKING_LIST = { docId: 'packing-list.md', title: 'Packing list' };

const canvasEdits: Scene[] = [
  edit('patch', 'a patch to review', ({ lines, last, reminder }) =>
    block('CANVAS_PATCH', `@@ -${lines.length},1 +${lines.length},3 @@\n ${last}\n+\n+${reminder}`),
  ),
  edit('replace', 'a search and replace to review, beside one that misses', ({ last, reminder }) =>
    block(
      'CANVAS_UPDATE',
      `[SEARCH]${last}[/SEARCH][REPLACE]${last}\n\n${reminder}[/REPLACE]\n[SEARCH]The lighthouse keeper[/SEARCH][REPLACE]Nobody[/REPLACE]`,
    ),
  ),
  edit('insert', 'an operation on a document’s blocks to review', ({ lines: [heading = ''] }) => {
    const target = `${heading
      .toLowerCase()
      .match(/[a-z\d]+/g)
      ?.join('-')}-heading`;
    const operations = [{ type: 'insert_after_block', target, content: REMINDER }];
    return block(
      'CANVAS_DOC_UPDATE',
      JSON.stringify({ summary: 'Put a reminder under the title', operations }),
    );
  }),
  edit('rewrite', 'a whole new text, taken at once', ({ lines, reminder }) =>
    block('CANVAS_REWRITE', [...lines, '', reminder].join('\n')),
  ),
  edit('revise', 'the packing list delivered anew, on top of your edits', ({ code }) => [
    send({
      type: 'doc',
      ...PACKING_LIST,
      documentBaseCode: code,
      code: `${code.trimEnd()}\n\n${REMINDER}\n`,
    }),
    say('Here is the list again, with a reminder.'),
  ]),
  {
    words: ['discard'],
    shows: 'the packing list is deleted, and its tab goes',
    script: ({ chatId }) => [
      send({
        type: 'canvas',
        documentAction: 'deleted',
        canvasTabId: `harness-doc:${chatId}:${PACKING_LIST.docId}`,
      }),
      say('The packing list is gone.'),
    ],
  },
];

export default canvasEdits;
