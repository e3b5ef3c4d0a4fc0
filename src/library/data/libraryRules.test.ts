/*
 * Checks the pure rules behind the library, mostly with tables of input and expected result: names
 * for saved, attached and picked files, extension labels, waiting for previews, filter choices and
 * the picture for audio files. Most asset rows go through readGalleryAsset first, so they give
 * only the fields that matter and the reader fills in the rest. Nothing is mocked, so a failing
 * row points at the rule itself or at that reader.
 */
import { getGalleryCopy } from '@/library/gallery.copy';
import { audioIdentity } from './audioIdentity';
import { buildAttachmentFilename, buildLocalFilename, getExtensionLabel, pickedImageName } from './fileNames';
import { isPreviewPending, readGalleryAsset } from './galleryAsset';
import { changeChoices, DEFAULT_CHOICES, toGalleryFilters } from './libraryFilters';

// A dot in a title doesn't make an extension: "Sales 31.12.2026" gets .xlsx from its storage path
// or .xls from its MIME type, while "Plan.dwg" keeps its own. Known extensions are unified, as in
// .jpeg to .jpg, and a URL's query is ignored. Emoji become underscores, but combining marks and
// joiners in Bengali or Hindi stay, since words would break without them. A title of 100 letters
// is cut to 80 before the extension is added.
test.each([
  [{ title: 'Quarterly report.pdf', mime_type: 'application/pdf' }, 'Quarterly_report.pdf'],
  [{ title: 'Meeting 3.5 summary', mime_type: 'Image/JPEG; charset=x' }, 'Meeting_3.5_summary.jpg'],
  [{ title: 'photo.jpeg' }, 'photo.jpg'],
  [{ title: '.env' }, 'library.env'],
  [{ title: '../a😀', public_url: 'https://a.test/b.MOV?c=.png' }, '.._a_.mov'],
  [{ title: 'Report', storage_path: 'u/report.docx' }, 'Report.docx'],
  [{ title: 'Sales 31.12.2026', storage_path: 'u/sales.xlsx' }, 'Sales_31.12.2026.xlsx'],
  [{ title: 'Sales 31.12.2026', mime_type: 'application/vnd.ms-excel' }, 'Sales_31.12.2026.xls'],
  [{ title: 'Rechnung Nr. 12', mime_type: 'application/pdf' }, 'Rechnung_Nr._12.pdf'],
  [{ title: 'Offer 2.5', storage_path: 'u/offer_2.5', mime_type: 'application/pdf' }, 'Offer_2.5.pdf'],
  [{ title: 'Letter to Dr.Weir', mime_type: 'application/pdf' }, 'Letter_to_Dr.Weir.pdf'],
  [{ title: 'Plan.dwg', mime_type: 'application/acad' }, 'Plan.dwg'],
  [{ title: 'র\u200d্যালি', mime_type: 'application/pdf' }, 'র\u200d্যালি.pdf'],
  [{ title: 'दुनिया😀', mime_type: 'image/svg+xml' }, 'दुनिया_.svg'],
  [{ title: 'a'.repeat(100), asset_type: 'audio' }, `${'a'.repeat(80)}.mp3`],
])('%j is saved as %s', (asset, name) => expect(buildLocalFilename(readGalleryAsset(asset))).toBe(name));

// Unlike a saved file, an attachment keeps .jpeg and gets no extension added. A name with nothing
// usable left becomes "attachment".
test.each([
  ['IMG_0001.JPEG', 'IMG_0001.jpeg'],
  ['Rechnung Nr. 12', 'Rechnung_Nr._12'],
  ['..', 'attachment'],
  ['', 'attachment'],
])('"%s" is attached as %s', (given, name) => expect(buildAttachmentFilename(given)).toBe(name));

// The title's extension comes first. If it is empty ("photo.") or too long ("verylongext"), the
// storage path or the MIME type decides.
test.each([
  [{ title: 'Q3 report.final.pdf' }, 'PDF'],
  [{ title: 'photo.', storage_path: 'a/b.docx' }, 'DOCX'],
  [{ title: 'Sales 31.12.2026', storage_path: 'a/b.xlsx' }, 'XLSX'],
  [{ title: 'Letter to Dr. Weir', storage_path: 'a/b.docx' }, 'DOCX'],
  [{ title: 'clip.verylongext', mime_type: 'application/vnd.ms-excel' }, 'XLS'],
  [{ asset_type: 'audio', mime_type: 'audio/mpeg' }, 'AUDIO'],
  [{ mime_type: 'Application/PDF' }, 'FILE'],
])('%j has the label %s', (asset, label) =>
  expect(getExtensionLabel(readGalleryAsset(asset), getGalleryCopy())).toBe(label),
);

// A camera name such as IMG_2041 is kept and only trimmed, even when a position is given. A name
// of digits alone, or none, is replaced by the label, the time and the position, if there is one.
test.each([
  [' IMG_2041.JPG ', 2, 'IMG_2041.JPG'],
  ['1000034.PNG', 2, 'Photo 2025-03-07 09.05.02 (2).png'],
  [undefined, null, 'Photo 2025-03-07 09.05.02.heic'],
])('the picked photo %s gets a name', (name, position, expected) => {
  // Only the row without a name takes its extension from this address: .HEIC in lower case,
  // without the query.
  const photo = { name, uri: 'file:///a.HEIC?b' };
  // Months count from 0, so 2 is March. The date is built in local time, so the expected name
  // doesn't depend on the time zone.
  expect(pickedImageName(photo, 'Photo', position, new Date(2025, 2, 7, 9, 5, 2))).toBe(expected);
});

test.each([
  [{ asset_type: 'image', mime_type: 'image/heic' }, true],
  [{ asset_type: 'image', mime_type: 'image/png' }, false],
  [{ mime_type: 'application/toml' }, true],
  [{ mime_type: 'application/pdf', metadata: { preview_permanent_failure: 1 } }, false],
])('%j waits for a preview: %s', (asset, waits) =>
  expect(isPreviewPending(readGalleryAsset(asset))).toBe(waits),
);

// The artifact tab isn't offered for uploads, so switching to "input" falls back to "all". In the
// last case the scope "output" wins over the stored origin "upload", and " a " trims to one
// character, too short for a search.
test('a choice resets when its control is hidden, and the scope overrides the origin', () => {
  const uploads = { ...DEFAULT_CHOICES, type: 'image', origin: 'upload' } as const;
  expect(changeChoices(uploads, { sort: 'oldest' }).origin).toBe('upload');
  expect(changeChoices(uploads, { type: 'video' }).origin).toBe('all');
  expect(changeChoices({ ...DEFAULT_CHOICES, type: 'artifact' }, { scope: 'input' }).type).toBe('all');
  expect(toGalleryFilters({ ...uploads, scope: 'output' }, ' a ')).toMatchObject({
    origin: 'ai_generated',
    search: '',
  });
});

test('an audio file has the same picture on every device', () => {
  // closeTo allows a difference below 0.005, so rounding in the last digits can't fail the test.
  // The colors have to match exactly.
  const blob = (cx: number, cy: number, r: number, color: string) => ({
    cx: expect.closeTo(cx),
    cy: expect.closeTo(cy),
    r: expect.closeTo(r),
    color,
  });
  expect(audioIdentity({ id: 'abc', title: 'lo-fi beats 2' }, 'light')).toMatchObject({
    gradient: ['hsl(302, 58%, 80%)', 'hsl(336, 54%, 62%)'],
    blobs: [
      blob(11.62, 16.56, 58.94, 'hsl(281, 78%, 70%)'),
      blob(84.75, 51.15, 60.82, 'hsl(295, 78%, 75%)'),
      blob(31.39, 87.06, 48, 'hsl(324, 78%, 80%)'),
    ],
    initials: 'LF',
  });
});
