// Sample documents for contexts.

import { daysAgo } from '../../core/time';

/**
 * Everything here is built in memory, without reading a file from disk. The texts and notes have
 * the shape that `add` in `documents.ts` accepts, including the `readyAt: 0` that makes them
 * "completed" at once, while the picture and the PDF are bare buffers that the caller still has to
 * wrap in a file.
 */
const PROGRAMME = `# Festival programme

Three days on the quay, from **Friday noon** to Sunday night.

## Saturday

- 10:00 Parade of boats
- 14:00 Rowing race around the breakwater
- 21:00 Lanterns

The [tide table](https://tides.example/harbour) decides when the race starts.`;

const SQUARE_PNG =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mPkW/ryPwAE3AKd8UhBqQAAAABJRU5ErkJggg==';

export const samplePicture = () => Buffer.from(SQUARE_PNG, 'base64');

/**
 * The 30 in `/Length` counts the characters around `line` in the stream, 23 before and 7 after, so
 * it has to change with that text. `line` should be plain ASCII without parentheses or
 * backslashes, which have a meaning in PDF strings.
 */
export const samplePdf = (line: string) =>
  Buffer.from(`%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 420 595]/Contents 4 0 R/Resources<</Font<</F<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>>>>>>>endobj
4 0 obj<</Length ${line.length + 30}>>stream
BT /F 18 Tf 40 540 Td (${line}) Tj ET
endstream endobj
trailer<</Root 1 0 R>>
%%EOF`);

/** For a document that is already processed. */
export const processedDaysAgo = (days: number) => ({ readyAt: 0, created_at: daysAgo(days) });

/**
 * These dates are worked out once, when the module loads, whereas `numberedNotes` works them out
 * at each call.
 */
export const FESTIVAL_TEXTS = [
  { name: 'Programme.md', text: PROGRAMME, ...processedDaysAgo(1) },
  {
    name: 'Stalls.csv',
    text: 'Stall,Keeper,Fee\nSmoked fish,Oda,120\nRope and knots,Piet,80',
    ...processedDaysAgo(2),
  },
];

export const numberedNotes = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    name: `Note ${index + 1}.txt`,
    text: `Entry ${index + 1} of the log.`,
    ...processedDaysAgo(3),
  }));
