// Sample files and projects for a user's library.

import { readSampleFile } from '../assistant/deliverables';
import type { Service } from '../core/service';
import { daysAgo } from '../core/time';
import { files } from './files';
import { type GalleryItem, gallery } from './gallery';
import { libraryProjects } from './libraryProjects';

/**
 * Fills a user's library with gallery items, numbered pictures and projects. Gallery content takes
 * two steps: its bytes are first stored through `files`, then the file that comes back is handed
 * to `gallery` with a title or date. Projects skip the first step and give their contents straight
 * to `libraryProjects`. Dates are counted back from the moment of the call, so the samples have
 * the same ages whenever they are added.
 */
const SAMPLE_FILES: [string, Partial<GalleryItem>, cover?: string][] = [
  [
    'harbour-at-dusk.jpg',
    { title: 'Harbour at dusk', prompt: 'A small harbour at dusk, with the boats already in' },
  ],
  ['evening-swell.mp4', { title: 'Evening swell' }],
  ['harbour-waltz.mp3', { title: 'Harbour waltz', metadata: { kind: 'music' } }],
  ['three-islands-in-a-day.pdf', { source: 'upload' }],
  ['boats.csv', { source: 'upload' }],
  ['morning-announcement.m4a', { title: 'Morning announcement' }, 'harbour-at-dusk.jpg'],
];

const FESTIVAL_PAGE = `<html lang="en">
<head>
  <title>Festival</title>
  <style>
    body { margin: 0; font: 16px/1.5 system-ui, sans-serif }
    header { padding: 40px 24px 24px; color: #fff; background: #0f4c5c }
    main { padding: 8px 24px }
    dt { margin-top: 16px; font-weight: 600 }
    dd { margin: 0 }
  </style>
</head>
<body>
  <header>
    <h1>Harbour festival</h1>
    <p>Three days of boats and music.</p>
  </header>
  <main>
    <dl>
      <dt>Friday</dt><dd>The old boats come in, and the lanterns are lit at dusk.</dd>
      <dt>Saturday</dt><dd>The rowing race at high water, then a dance on the quay.</dd>
      <dt>Sunday</dt><dd>Breakfast at the long table, and a last trip round the lighthouse.</dd>
    </dl>
  </main>
</body>
</html>`;

/**
 * Doesn't look for samples added before, so a second call for the same user adds them again. The
 * harbour picture goes through `addFile` twice, once as an item and once as the cover of the
 * announcement.
 */
export function addSampleFiles(service: Service, userId: string) {
  const addFile = (name: string) => {
    const { mimeType, bytes } = readSampleFile(name);
    return files(service).add(userId, name, mimeType, bytes, 'gallery-assets');
  };
  // The position in the list sets the age: the first entry is one day old, the sixth is six.
  for (const [index, [name, details, coverName]] of SAMPLE_FILES.entries()) {
    const cover = coverName ? addFile(coverName) : undefined;
    // `details` is spread last, so an entry could replace the computed date or cover.
    gallery(service).add(userId, addFile(name), { created_at: daysAgo(index + 1), cover, ...details });
  }
}

/** "Picture 1" is the newest. */
export function addNumberedPictures(service: Service, userId: string, count: number) {
  for (let number = 1; number <= count; number++) {
    // Steps of 37 degrees keep neighbours apart in colour. Picture 10 asks for hue 370, which CSS
    // wraps round to 10.
    const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400"><rect width="400" height="400" fill="hsl(${number * 37} 55% 70%)"/></svg>`;
    const file = files(service).add(
      userId,
      `${number}.svg`,
      'image/svg+xml',
      Buffer.from(picture),
      'gallery-assets',
    );
    // An hour lies between pictures: number 1 is an hour old, number 24 a whole day.
    gallery(service).add(userId, file, { title: `Picture ${number}`, created_at: daysAgo(number / 24) });
  }
}

const text = (name: string, mimeType: string, content: string) => ({
  name,
  mimeType,
  bytes: Buffer.from(content),
});

/**
 * The result is keyed so that a caller can reach each project. `add` is taken off its object, so
 * it must work without `this`. The harbour picture's `name` comes after the spread because it has
 * to replace the sample's own file name.
 */
export function addSampleProjects(service: Service, user_id: string) {
  const { add } = libraryProjects(service);
  return {
    site: add({
      user_id,
      title: 'Festival site',
      profile: 'static-web-v1',
      updated_at: daysAgo(1),
      site: 'festival',
      files: [
        text('README.md', 'text/markdown', '# About the site\n\nIt tells **when** the boats leave.'),
        text('index.html', 'text/html', FESTIVAL_PAGE),
        text('styles/main.css', 'text/css', 'h1 {\n  color: teal;\n}\n'),
        { ...readSampleFile('harbour-at-dusk.jpg'), name: 'images/harbour.jpg' },
      ],
    }),
    documents: add({
      user_id,
      title: 'Island weekend',
      profile: 'canvas-documents-v1',
      updated_at: daysAgo(3),
      files: ['packing-list.md', 'boats.csv'].map(readSampleFile),
    }),
    untitled: add({
      user_id,
      updated_at: daysAgo(9),
      files: [text('sketches.txt', 'text/plain', 'A lighthouse, twice.')],
    }),
  };
}
