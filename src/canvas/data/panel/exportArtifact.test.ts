/*
 * Runs whole exports for a signed-in test user and checks the name and content of the file that
 * reaches `shareFile`. Alerts and the device's file functions are mocked, while conversions still
 * make their request. The mocked `writeCacheFile` returns the name and content as the file itself,
 * which is how both become visible to the tests.
 */
import { showAlert } from '@/services/alerts';
import { shareFile } from '@/services/device/files/downloads';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { newPictures } from '../workspace/newPictures';
import { exportArtifact } from './exportArtifact';

jest.mock('@/services/alerts');
jest.mock('@/services/device/files/downloads', () => ({
  canShareFiles: async () => true,
  shareFile: jest.fn(),
}));
jest.mock('@/services/device/files/localFiles', () => ({
  // `atob` gives one character per byte, enough to find "%PDF" or the name of an entry in a ZIP
  // file.
  writeCacheFile: async ({ name }: { name: string }, { text, base64 = '' }: Record<string, string>) => ({
    name,
    content: text ?? atob(base64),
  }),
}));

const page = { type: 'html', title: ' Tides: a/b ', code: '<h1>ज्वार</h1><p>High</p>' } as const;
let userId = '';
beforeAll(async () => {
  userId = (await signInNewUser()).id;
  newPictures.set(new Map([['pasted:1', 'data:image/png;base64,AA']]));
});
beforeEach(() => {
  // This clears the recorded calls but not the results that were set, so the next line sets
  // success again.
  jest.clearAllMocks();
  jest.mocked(shareFile).mockResolvedValue(true);
});

// In "As of 31.12", "12" is no known extension, so the title keeps it and gains ".txt".
// "Boats.csv" is plain ASCII and gets no byte order mark, unlike the text with "día".
test.each([
  [page, 'pptx', 'Tides_-a_b.pptx', 'ppt/slides/slide1.xml'],
  [page, 'html-pdf', 'Tides_-a_b.pdf', '%PDF'],
  [{ type: 'mermaid', title: '???', code: 'graph' }, 'docx', '_.docx', 'word/document.xml'],
  [{ type: 'code', title: '', code: 'ls', language: ' Bash' }, 'text', 'artifact.sh', 'ls'],
  [page, 'text', 'Tides_-a_b.html', '\uFEFF<h1>'],
  [{ type: 'code', title: 'Csv', code: 'boat,día', language: 'csv' }, 'text', 'Csv.csv', '\uFEFFboat'],
  [
    { type: 'svg', title: 'Map', code: '<svg><text>R&D</text></svg>' },
    'text',
    'Map.svg',
    '<svg xmlns="http://www.w3.org/2000/svg"><text>R&amp;D</text></svg>',
  ],
  [{ type: 'code', title: 'Boats.csv', code: 'boat,time' }, 'text', 'Boats.csv', 'boat'],
  [{ type: 'python', title: 'tides.py', code: 'print()' }, 'text', 'tides.py', 'print'],
  [{ type: 'code', title: 'As of 31.12', code: 'boat' }, 'text', 'As-of-31.12.txt', 'boat'],
  [
    {
      type: 'markdown',
      title: 'a',
      code: '# A [CITATIONS:[]]\n\n`<think>x</think>`\n\n```md\na\n\n\n<think>b</think>\n```',
    },
    'text',
    'a.md',
    '# A \n\n`<think>x</think>`\n\n```md\na\n\n\n<think>b</think>\n```',
  ],
  [{ type: 'markdown', title: 'b', code: '![](pasted:1)' }, 'text', 'b.md', '![](data:image/png;base64,AA)'],
] as const)('%j as %s is %s', async (artifact, format, name, content) => {
  await exportArtifact(artifact, format);
  expect(jest.mocked(shareFile).mock.calls[0]?.[0]).toEqual({
    name,
    content: expect.stringContaining(content),
  });
});

test('an export fails if the service refuses it, or if the device can’t share the file', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.mocked(shareFile).mockResolvedValue(false);
  await prepareService('/local/faults', { for: userId, path: '/api/canvas/export', status: 500 });
  await exportArtifact(page, 'pptx');
  await exportArtifact(page, 'pptx');
  expect(jest.mocked(showAlert).mock.calls.map(([title]) => title)).toEqual([
    'Export failed',
    'Export failed',
  ]);
  // Two alerts but one call: a refused response stops an export before there is a file, while the
  // other export gets as far as `shareFile` and fails on its `false`.
  expect(shareFile).toHaveBeenCalledTimes(1);
});
