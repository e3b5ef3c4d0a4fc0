// Scripted replies of the simulated assistant that create documents, pictures, videos and sound, all from sample files.

import { deliver, showMedia } from '../deliverables';
import { pause, type Scene, say, status, think, tool } from '../script';

/**
 * Documents, pages and downloads are steps of their own: `deliver` follows the tool call that
 * seems to make the file, so the user sees the work before its result. Pictures, videos and sound
 * are instead handed to the tool call in `produces`, which ties them to that call. The `foggy`
 * call has `fails` and no `produces`, so nothing is shown for it, and the steps after it still
 * tell the user what happened. In `files`, each `deliver` stands directly behind its own export;
 * swapping them would show the table under the work on the PDF.
 */
const creations: Scene[] = [
  {
    triggerWords: ['document', 'letter', 'report'],
    description: 'a document that opens in the canvas',
    title: 'Packing list for the islands',
    suggestions: ['Make a page of it', 'Send an invitation, with my approval'],
    script: [
      status('Writing'),
      tool('workspace.write_files', { paths: ['packing-list.md'] }, { durationMs: 2500 }),
      deliver('doc', 'packing-list.md', 'Packing list'),
      say(`
        The packing list is ready. I sorted it by what you would miss first; change it as you like, it’s yours now.
      `),
    ],
  },
  {
    triggerWords: ['page', 'website', 'build'],
    description: 'a small web page that opens in the canvas',
    title: 'A tide clock',
    suggestions: ['Write a document for the trip', 'Give me the files'],
    script: [
      think('A clock for the tide needs one hand: once around in twelve hours and twenty-five minutes.'),
      tool('workspace.write_files', { paths: ['tide-clock.html'] }, { durationMs: 3000 }),
      tool('workspace.preview', {}, { durationMs: 1200 }),
      deliver('canvas', 'tide-clock.html', 'Tide clock'),
      say(
        'Here is a clock for the tide. It has only one hand, because the sea is never in a hurry. Turn it!',
      ),
    ],
  },
  {
    triggerWords: ['files', 'file', 'pdf', 'spreadsheet', 'deck'],
    description: 'files to download: a PDF and a table',
    title: 'The island guide',
    script: [
      tool(
        'workspace.export_document',
        { title: 'Three islands in a day', format: 'pdf' },
        { durationMs: 2500 },
      ),
      deliver('file', 'three-islands-in-a-day.pdf'),
      tool('sheet.create_file', { title: 'Boats' }, { durationMs: 1200 }),
      deliver('file', 'boats.csv'),
      say(
        'The guide fits on one page, for a coat pocket. The table has the same boats, for people who like tables.',
      ),
    ],
  },
  {
    triggerWords: ['image', 'picture', 'paint', 'draw'],
    description: 'a generated picture',
    title: 'The harbour at dusk',
    suggestions: ['Make a video of it', 'Compose some music for it'],
    script: [
      say('The harbour, then, in the last light.'),
      tool(
        'media.generate_image',
        { prompt: 'The harbour at dusk, as a paper cut, with one small boat', aspectRatio: '16:9' },
        { durationMs: 6000, produces: [showMedia('image', 'harbour-at-dusk.jpg')] },
      ),
      say('I gave the boat the best place. The lighthouse didn’t mind.'),
    ],
  },
  {
    triggerWords: ['video', 'film'],
    description: 'a generated video',
    title: 'An evening swell',
    script: [
      tool(
        'media.generate_video',
        { prompt: 'The same harbour, moving gently', aspectRatio: '16:9' },
        { durationMs: 9000, produces: [showMedia('video', 'evening-swell.mp4')] },
      ),
      say('Five seconds of evening. They end where they begin, so it can go on for as long as you like.'),
    ],
  },
  {
    triggerWords: ['foggy'],
    description: 'a video that can’t be generated; the reply continues',
    title: 'Nothing but fog',
    script: [
      tool('media.generate_video', { prompt: 'The harbour in thick fog' }, { durationMs: 3000, fails: true }),
      say('The camera saw nothing but fog, so there is no video. The foghorn sounds best from the pier.'),
      pause(4000),
      say('It is in F.'),
    ],
  },
  {
    triggerWords: ['music', 'song'],
    description: 'a generated piece of music',
    title: 'A waltz for the harbour',
    script: [
      tool(
        'media.generate_music',
        { prompt: 'A small waltz for an empty pier' },
        { durationMs: 6000, produces: [showMedia('audio', 'harbour-waltz.mp3')] },
      ),
      say('A small waltz in D. It sways in six, like a boat that is well tied up.'),
    ],
  },
  {
    triggerWords: ['speech', 'voiceover', 'announcement'],
    description: 'generated speech',
    title: 'The morning announcement',
    script: [
      tool(
        'media.generate_speech',
        { text: 'Good morning from Marrowtide.' },
        { durationMs: 4000, produces: [showMedia('audio', 'morning-announcement.m4a')] },
      ),
      pause(300),
      say('The morning announcement, as the harbour might say it.'),
    ],
  },
];

/**
 * Two things tie these scenes to others. The suggestions contain trigger words: “Make a page of
 * it” has `page`, “Make a video of it” has `video`, and “Send an invitation, with my approval” has
 * two words of a scene in `decisions.ts`. When a trigger word changes, the suggestion has to
 * change with it. The sample files are shared as well: `harbour-at-dusk.jpg` also appears in the
 * canvas, media and questionnaire scenes, and `packing-list.md`, `boats.csv` and the guide are
 * packed into the archive in `media.ts`. Renaming a sample means changing those places too.
 */
export default creations;
