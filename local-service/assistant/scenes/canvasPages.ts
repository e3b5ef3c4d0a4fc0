// Scripted replies of the simulated assistant that open a page, a program or a document in the canvas.

import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { mediaLink } from '../deliverables';
import { type Scene, type Step, say, sayExactly, tool } from '../script';

/**
 * Reads a sample from the folder next to the scenes. The name comes without its extension, and a
 * missing file throws. For the flowchart this happens while the module loads, for the other
 * samples only when their step runs.
 */
const sourceOf = (name: string) => readFileSync(join(__dirname, '../files/canvas', `${name}.txt`), 'utf8');

/**
 * The word PICTURE in the sample file becomes a link that requires the user's session, so the app has to load the
 * picture.
 */
const deliverSource =
  (name: string, artifactType: string, title: string): Step =>
  async (run) => {
    const source = sourceOf(name);
    // The link is made only for a sample that contains the word. The empty string is then never
    // inserted, because `replace` finds nothing to replace. With a string as its pattern,
    // `replace` changes only the first occurrence, so a sample can hold one picture.
    const picture = source.includes('PICTURE')
      ? await mediaLink(run, 'harbour-at-dusk.jpg', 'protected')
      : '';
    // Of the types in `DELIVERED`, only `code` needs a language of its own. The `query` sample is
    // therefore sent as `sql`, and the others without a language.
    const language = artifactType === 'code' ? 'sql' : undefined;
    run.send({
      type: 'canvas',
      docId: name,
      artifactType,
      language,
      title,
      code: source.replace('PICTURE', picture),
    });
  };

/**
 * The first word of each row has four uses: it triggers the scene, names the sample file, becomes
 * the `docId` and appears as the path in the tool call. Renaming `counter`, for example, also
 * means renaming `counter.txt`.
 */
const DELIVERED = [
  ['counter', 'react', 'Seal counter', 'a React component that runs in the canvas'],
  ['javascript', 'javascript', 'Time at sea', 'a JavaScript program that runs in the canvas'],
  ['python', 'python', 'High tides', 'a Python program that runs in the canvas'],
  ['logo', 'svg', 'Harbour logo', 'an SVG picture in the canvas'],
  ['query', 'code', 'First boats', 'SQL code, which the canvas shows but doesn’t run'],
  ['oracle', 'html', 'Harbour oracle', 'a page in the canvas that sends your question to the assistant'],
  [
    'logbook',
    'markdown',
    'Logbook',
    'a document with a table, tasks, formulas, a diagram and a private picture',
  ],
] as const;

/**
 * The rows of `DELIVERED` share one script, in which the tool call comes before the document that
 * it seems to write. The flowchart needs no `canvas` event, because its markers and code fence are
 * part of the text. Its sample has to end with a line break, or the closing fence would not stand
 * on a line of its own.
 */
const canvasPages: Scene[] = [
  ...DELIVERED.map(([word, type, title, description]) => ({
    triggerWords: [word],
    description,
    title,
    suggestions: ['Patch it', 'Rewrite it'],
    script: [
      tool('workspace.write_files', { paths: [word] }),
      deliverSource(word, type, title),
      say(`“${title}” is in the canvas.`),
    ],
  })),
  {
    triggerWords: ['flowchart'],
    description: 'a diagram in the text of a reply, which opens in the canvas',
    title: 'The way to Skerry',
    script: [
      sayExactly(
        `[CANVAS_OPEN mermaid title="The way to Skerry"]\n\`\`\`mermaid\n${sourceOf('flowchart')}\`\`\`\n[/CANVAS_OPEN]`,
      ),
    ],
  },
];

export default canvasPages;
