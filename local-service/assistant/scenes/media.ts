// Scripted replies of the simulated assistant with pictures, videos and sound, behind links of every kind.

import { deliverProject, mediaLink } from '../deliverables';
import type { Run } from '../run';
import { pause, type Scene, type Step, say, sayExactly, send } from '../script';

/**
 * Draws a card of 600 by 400, which is the shape 3:2. All colours derive from `hue`; only the sun
 * is shifted, by 30 degrees. The name goes into the markup as it is, so it must not contain `&` or
 * `<`.
 */
const postcard = (name: string, hue: number) =>
  Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 400" width="600" height="400">
  <rect width="600" height="400" fill="hsl(${hue} 60% 78%)"/>
  <circle cx="430" cy="120" r="46" fill="hsl(${hue + 30} 90% 92%)"/>
  <path d="M0 260q75-40 150 0t150 0 150 0 150 0v140H0z" fill="hsl(${hue} 45% 52%)"/>
  <path d="M0 310q75-40 150 0t150 0 150 0 150 0v90H0z" fill="hsl(${hue} 50% 38%)"/>
  <text x="40" y="372" font-family="Georgia, serif" font-size="34" fill="#fff">${name}</text>
</svg>`);

/**
 * The `postcards` scene takes the first three names, `gallery` takes all seven. The position of a
 * name also decides its colour, so a new order repaints the cards.
 */
const ISLANDS = ['Skerry', 'Lunna', 'Far Holm', 'Mussel Bank', 'The Anvil', 'Little Gull', 'Sternness'];

/**
 * The hues lie 37 degrees apart: Skerry gets 190, Lunna 227, and the seventh card 412, which CSS
 * reads as 52. `Promise.all` returns the links in the order of the names, whichever file is stored
 * first, and callers rely on that. If one file can’t be stored, the whole call fails.
 */
const storePostcards = (run: Run, names: string[]) =>
  Promise.all(
    names.map((name, index) =>
      run.storeFile(`${name}.svg`, 'image/svg+xml', postcard(name, 190 + index * 37)),
    ),
  );

/** `write` first stores the linked files, and then returns the text. */
const sayWith =
  (write: (run: Run) => Promise<string>): Step =>
  async (run) =>
    sayExactly(await write(run))(run);

/** The details of a picture are its shape and the progress in percent. */
const showGenerating = (kind: 'image' | 'video' | 'music', ...details: (string | number)[]) =>
  send({ type: 'text_delta', content: `[MEDIA_GENERATING:${[kind, ...details].join(',')}]` });

/**
 * Links depend on the run, so the steps that need them are functions that make them when they are
 * reached, and not while this list is built. The progress markers are plain text:
 * `showGenerating('image', '3:2', 20)` sends `[MEDIA_GENERATING:image,3:2,20]`, and without
 * details only the kind remains, as in `[MEDIA_GENERATING:music]`.
 */
const media: Scene[] = [
  {
    triggerWords: ['postcards'],
    description: 'three pictures that are generated together',
    title: 'Three postcards',
    script: [
      say('Three postcards, one for each island.'),
      showGenerating('image', '3:2', 20),
      pause(1500),
      showGenerating('image', '3:2', 70),
      pause(1500),
      async (run) => {
        const urls = await storePostcards(run, ISLANDS.slice(0, 3));
        // The size repeats the width and height in `postcard`, and the shape 3:2 in the progress
        // markers follows from it. All three have to agree.
        const images = urls.map((url) => ({ url, width: 600, height: 400 }));
        // One marker carries all three pictures as a JSON list, and it leaves in a single event.
        run.send({ type: 'text_delta', content: `[GENERATED_IMAGES:${JSON.stringify(images)}]` });
      },
    ],
  },
  {
    triggerWords: ['gallery'],
    description: 'a broken link to a picture, and seven pictures, not all of which are shown at first',
    title: 'The whole archipelago',
    script: [
      say('The sea took one back: ![The lost island](https://islands.invalid/lost.jpg)'),
      say('And seven are still there:'),
      sayWith(async (run) => {
        const urls = await storePostcards(run, ISLANDS);
        // The index finds the name that belongs to a link, which works because `storePostcards`
        // keeps the order of `ISLANDS`.
        return urls.map((url, index) => `![${ISLANDS[index]}](${url})`).join('\n');
      }),
    ],
  },
  {
    triggerWords: ['concert'],
    description: 'the progress of a video and a song, and then the song with a cover picture',
    title: 'A concert on the pier',
    script: [
      say('First the video of the evening, then its music.'),
      showGenerating('video', '16:9'),
      pause(6000),
      showGenerating('music'),
      pause(6000),
      sayWith(async (run) => {
        const song = await mediaLink(run, 'harbour-waltz.mp3');
        const cover = await mediaLink(run, 'harbour-at-dusk.jpg');
        // The description and the cover follow directly after the song that they belong to, in the
        // same text.
        return `[AUDIO:${song}][AUDIO_DESCRIPTION:Waltz for an empty pier][AUDIO_COVER:${cover}]`;
      }),
    ],
  },
  {
    triggerWords: ['expired'],
    description: 'a picture, a video and a song whose links have expired, so that the app renews them',
    title: 'Old links',
    script: [
      say('These three links stopped working a minute ago. You shouldn’t notice.'),
      sayWith(async (run) => {
        // The results come in the order of the calls, so the three names on the left must stay in
        // that order too. If one link fails, the step fails before it has sent any text.
        const [picture, video, song] = await Promise.all([
          mediaLink(run, 'harbour-at-dusk.jpg', 'expired'),
          mediaLink(run, 'evening-swell.mp4', 'expired'),
          mediaLink(run, 'harbour-waltz.mp3', 'expired'),
        ]);
        // The picture is a Markdown image, whereas the video and the song are ordinary links with
        // their kind as the link text. The empty lines put each of them in its own paragraph.
        return `![The harbour](${picture})\n\n[Video](${video})\n\n[Audio](${song})`;
      }),
    ],
  },
  {
    triggerWords: ['private'],
    description: 'a picture, a video and a recording that only open while you are signed in',
    title: 'For your eyes only',
    script: [
      say('Only who is signed in as you can open these. Their links alone are worth nothing.'),
      sayWith(async (run) => {
        // The same pattern as for the expired links, but with `protected`, and with speech in
        // place of the song.
        const [picture, video, speech] = await Promise.all([
          mediaLink(run, 'harbour-at-dusk.jpg', 'protected'),
          mediaLink(run, 'evening-swell.mp4', 'protected'),
          mediaLink(run, 'morning-announcement.m4a', 'protected'),
        ]);
        // Here the picture uses the `[IMAGE:…]` marker instead of Markdown, so that the two scenes
        // together cover both ways to write one.
        return `[IMAGE:${picture}]\n\n[Video](${video})\n\n[Audio](${speech})`;
      }),
    ],
  },
  {
    triggerWords: ['archive', 'zip'],
    description: 'a folder of files, which opens in the canvas and can be downloaded as an archive',
    title: 'The island weekend',
    script: [
      deliverProject('island-weekend.zip', ['three-islands-in-a-day.pdf', 'packing-list.md', 'boats.csv']),
      say('Everything for the weekend in one folder. The guide is the part that you will want on the boat.'),
    ],
  },
];

export default media;
