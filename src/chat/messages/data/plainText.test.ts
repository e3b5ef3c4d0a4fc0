/*
 * Checks the text that is copied from a chat. Replies lose their markers, and media become bare
 * links, while code, formulas and Windows paths have to survive the replacement of written line
 * breaks. A user's message takes another path, without markdown, and a plan is appended below its
 * reply.
 */
import { messageToPlainText, plainTextOf, replyToCopy } from './plainText';

/**
 * Only the first image is expected in the result, because `readGeneratedImages` drops addresses
 * that don't begin with http or https.
 */
const image = JSON.stringify([{ url: 'https://a.example/i.png' }, { url: 'ftp://a.example/j.png' }]);

test.each([
  ['only markers', '[PLAN:{"steps":[]}][REASONING:Hm][SEARCH_QUERIES:["a"]]', ''],
  ['generated images', `Here [GENERATED_IMAGES:${image}] done`, 'Here\nhttps://a.example/i.png\n done'],
  ['a video that is being generated', '[MEDIA_GENERATING:video,16:9,20]', 'Generating video…'],
  [
    'a video',
    '[VIDEO:https://a.example/v.mp4] [Video](https://a.example/w.mp4)',
    'https://a.example/v.mp4 https://a.example/w.mp4',
  ],
  [
    'a recording',
    '[AUDIO: https://a.example/a.mp3 ]\n[AUDIO_DESCRIPTION:Song]\nEnjoy',
    'https://a.example/a.mp3\nEnjoy',
  ],
  [
    'an image with a title',
    '![A chart](https://a.example/c.png "Title") of https://a.example/d.png',
    'https://a.example/c.png of https://a.example/d.png',
  ],
  ['escaped line breaks', 'a\\nb `\\n`\n\n```\nc\\n\n```', 'a\nb `\\n`\n\n```\nc\\n\n```'],
  ['paths', 'In C:\\Users\\name\\temp\\nC:\\new', 'In C:\\Users\\name\\temp\\nC:\\new'],
  [
    'paths of programs and servers',
    'C:\\Program Files (x86)\\nodejs, %APPDATA%\\npm, \\\\tern\\notes',
    'C:\\Program Files (x86)\\nodejs, %APPDATA%\\npm, \\\\tern\\notes',
  ],
  ['text that isn’t a path', 'A:\\nHere\\nC:\\temp\\n\\nNext', 'A:\nHere\nC:\\temp\n\nNext'],
  ['markers in code', '```\n[STATUS:x] ![a](b)\n```', '```\n[STATUS:x] ![a](b)\n```'],
  ['sources and math', 'As $x^2$ says [2].  \n\n\n\nNext', 'As $x^2$ says [2].\n\nNext'],
  ['math', '$a \\times b \\neq \\text{c}$\\nNext', '$a \\times b \\neq \\text{c}$\nNext'],
  ['JSON without a fence', '{\n  "a": "b\\nc"\n}\nSo\\nbe it', '{\n  "a": "b\\nc"\n}\nSo\nbe it'],
  ['lines of spaces', 'a\n \n \n \nb', 'a\n\nb'],
  ['a marker before code', '[STATUS:x]```\na\\n\n```\nb\\nc', '```\na\\n\n```\nb\nc'],
  ['a plan that is still arriving', 'Before [PLAN:{"goal":', 'Before'],
  ['nothing', null, ''],
])('the plain text of %s', (_, text, plain) => {
  // In the table, `\\n` is a backslash and an n as a model may write them, whereas `\n` is a real
  // line break.
  expect(messageToPlainText(text)).toBe(plain);
});

test('what the user has typed is copied as it is shown', () => {
  // In a reply, the written "\n" could become a line break and the image marker could be replaced.
  // Here both stay, and only the canvas context goes.
  const content = 'printf("%d\\n") in C:\\new [IMAGE:todo] [CANVAS_CONTEXT]<p>…</p>[/CANVAS_CONTEXT]';
  expect(plainTextOf({ role: 'user', content })).toBe('printf("%d\\n") in C:\\new [IMAGE:todo]');
});

test('a reply is copied with its plan', async () => {
  const plan = JSON.stringify({ goal: 'Sail home', steps: [{ id: 's1', title: 'Pack' }] });
  // The marker is removed where it stood, and the plan follows after the quotation, separated by a
  // blank line.
  expect(await replyToCopy(`Here it is: [PLAN:${plan}]\n\n> A note`)).toBe(
    'Here it is:\n\n> A note\n\nSail home\n1. Pack',
  );
});
