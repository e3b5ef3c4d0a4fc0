/*
 * Runs whole messages through `readMessageContent` and compares the media found in them, then
 * checks how the address of a recording decides its kind. Each row gives only the fields it is
 * about.
 */
import { readMessageContent } from './content/readMessageContent';
import { audioKindFromUrl, type MessageMedia } from './media';

const site = 'https://a.example';
/**
 * Without names, this expects an empty list, so it also proves that nothing was taken for an
 * image.
 */
const image = (...names: string[]) => ({ inlineImages: names.map((name) => ({ url: `${site}/${name}` })) });
/**
 * Only the first entry may come through: the second isn't a web address, and the third is null.
 */
const generated = JSON.stringify([{ url: `${site}/i.png` }, { url: 'ftp://a.example/j.png' }, null]);

// Video files are kept twice if mentioned twice, but a YouTube video appears once per id. Of two
// markers for a pending image, the last counts, so "1:1" replaces "16:9". An image that arrives
// ends the wait for an image, but not for a video.
test.each<[string, string, Partial<MessageMedia>]>([
  [
    'a video twice',
    `[VIDEO:${site}/v.mp4] [Video](${site}/v.mp4)`,
    { videos: [{ url: `${site}/v.mp4` }, { url: `${site}/v.mp4` }] },
  ],
  [
    'videos of a video site',
    '[Video](https://www.youtube.com/watch?a=b&v=abcdefghijk) youtu.be/abcdefghijk m.youtube.com/shorts/ABCDEFGHIJK',
    {
      videos: [],
      youtubeVideos: [
        { videoId: 'abcdefghijk', url: 'https://www.youtube.com/watch?a=b&v=abcdefghijk' },
        { videoId: 'ABCDEFGHIJK', url: 'https://youtube.com/shorts/ABCDEFGHIJK' },
      ],
    },
  ],
  [
    'a recording with its title and cover',
    `[AUDIO:${site}/a.mp3][Audio](${site}/a.mp3)[AUDIO_DESCRIPTION: Waltz ][AUDIO_COVER:${site}/c.png]`,
    {
      inlineImages: [],
      audios: [{ url: `${site}/a.mp3`, kind: 'music', title: 'Waltz', coverImageUrl: `${site}/c.png` }],
    },
  ],
  [
    'generated images',
    `[GENERATED_IMAGES:${generated}]`,
    { generatedImages: [{ url: `${site}/i.png`, width: 1024, height: 1024 }] },
  ],
  [
    'an image in every notation, once',
    `![x](${site}/a_(1).png "T") [IMAGE:${site}/a_(1).png/] Image: ${site}/B.PNG?x=1.`,
    image('a_(1).png', 'B.PNG?x=1'),
  ],
  [
    'pages that only look like images',
    `${site}/a.png/about ${site}/a.pngs ![x](data:image/png;base64,a)`,
    image(),
  ],
  [
    'an image site',
    'https://images.unsplash.com/photo-1.',
    { inlineImages: [{ url: 'https://images.unsplash.com/photo-1' }] },
  ],
  [
    'an image that is being generated',
    '[MEDIA_GENERATING:image,16:9,40][MEDIA_GENERATING:image,1:1]',
    { pendingMedia: { kind: 'image', aspectLabel: '1:1', progress: null } },
  ],
  [
    'an image that has arrived',
    `[MEDIA_GENERATING:image,1:1,90] [IMAGE:${site}/a.png]`,
    { pendingMedia: null },
  ],
  [
    'a video that is being generated, and an image',
    `[MEDIA_GENERATING:video] [IMAGE:${site}/a.png]`,
    { pendingMedia: { kind: 'video', aspectLabel: '', progress: null } },
  ],
])('%s', (_, content, media) => {
  // `toMatchObject` ignores fields that a row leaves out, but lists must match in length, so an
  // extra image or video fails the test.
  expect(readMessageContent(content).media).toMatchObject(media);
});

// An ending in the query doesn't count: "/a.m4a?x=.mp3" is still speech.
test.each([
  ['/plan-music-1.wav', 'music'],
  ['/a.OGG?x=.wav', 'music'],
  ['/a.m4a?x=.mp3', 'speech'],
])('%s is %s', (path, kind) => {
  expect(audioKindFromUrl(site + path)).toBe(kind);
});
