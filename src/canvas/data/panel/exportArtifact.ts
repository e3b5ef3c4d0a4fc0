/*
 * Turns a canvas artifact into a file and hands it to the device to share. `exportArtifact` picks
 * one of two paths: the artifact's own source becomes a text file, or the service converts
 * Markdown or HTML and returns the bytes. Both paths end in `shareAsFile`, which settles the name
 * and adapts texts, except that a source is shared as bare text where files can't be shared. Steps
 * that fail throw, and `exportArtifact` turns the error into an alert.
 */
import { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import { currentCopy } from '@/i18n/copy';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { shownLocale } from '@/i18n/shownLocale';
import { showAlert } from '@/services/alerts';
import { bytesToBase64 } from '@/services/base64';
import { canShareFiles, shareFile, shareText } from '@/services/device/files/downloads';
import { writeCacheFile } from '@/services/device/files/localFiles';
import { fetchAsUser, NotAuthenticatedError } from '@/services/fetchAsUser';
import { asRecord } from '@/services/parse';
import { apiPath } from '@/services/requests';
import type { ArtifactType } from '../artifactType';
import { extractMarkdownFencedCodeBlocks } from '../fencedCodeBlocks';
import { sanitizeForCanvas } from '../replies/sanitizeForCanvas';
import type { CanvasArtifact } from '../workspace/canvasTabs';
import { withPictureBytes } from '../workspace/newPictures';
import { toSvgFile } from './toSvgFile';

type Exported = Pick<CanvasArtifact, 'type' | 'title' | 'code' | 'language'>;
/** `uti` is the name of the type on Apple's devices. */
type FileKind = { extension: string; mimeType: string; uti?: string };

const OPEN_XML = 'application/vnd.openxmlformats-officedocument';
const PDF = { extension: 'pdf', mimeType: 'application/pdf', uti: 'com.adobe.pdf' };

/** The formats that the service can create, and the source that it needs for each. */
const CONVERSIONS = {
  pdf: { source: 'markdown', ...PDF },
  'html-pdf': { source: 'html', ...PDF },
  docx: {
    source: 'markdown',
    extension: 'docx',
    mimeType: `${OPEN_XML}.wordprocessingml.document`,
    uti: 'org.openxmlformats.wordprocessingml.document',
  },
  pptx: {
    source: 'html',
    extension: 'pptx',
    mimeType: `${OPEN_XML}.presentationml.presentation`,
    uti: 'org.openxmlformats.presentationml.presentation',
  },
} satisfies Record<string, FileKind & { source: 'markdown' | 'html' }>;

/** "text" is the artifact's own source. */
export type ExportFormat = 'text' | keyof typeof CONVERSIONS;

type ExportMenu = {
  title: 'exportArtifact' | 'exportDiagram' | 'exportDocument';
  choices: [format: ExportFormat, label: string][];
};

/** Other types can only be exported as text. */
export const EXPORT_MENUS: Partial<Record<ArtifactType, ExportMenu>> = {
  html: {
    title: 'exportArtifact',
    choices: [
      ['html-pdf', 'PDF'],
      ['pptx', 'PowerPoint'],
      ['text', 'HTML'],
    ],
  },
  mermaid: {
    title: 'exportDiagram',
    choices: [
      ['text', 'Mermaid'],
      ['docx', 'Word'],
      ['pdf', 'PDF'],
    ],
  },
  markdown: {
    title: 'exportDocument',
    choices: [
      ['text', 'Markdown'],
      ['pdf', 'PDF'],
      ['docx', 'Word'],
    ],
  },
};

/**
 * Also the fallback for types that `TEXT_FILES` lacks. Its extension tells `splitName` that the
 * title may bring a more exact one.
 */
const PLAIN_TEXT = { extension: 'txt', mimeType: 'text/plain' };

const TEXT_FILES: Partial<Record<ArtifactType, FileKind>> = {
  html: { extension: 'html', mimeType: 'text/html' },
  react: { ...PLAIN_TEXT, extension: 'tsx' },
  javascript: { extension: 'js', mimeType: 'application/javascript' },
  python: { extension: 'py', mimeType: 'text/x-python' },
  svg: { extension: 'svg', mimeType: 'image/svg+xml', uti: 'public.svg-image' },
  mermaid: { ...PLAIN_TEXT, extension: 'mmd' },
  markdown: { extension: 'md', mimeType: 'text/markdown' },
};

const EXTENSIONS = new Map([
  ...['ts', 'jsx', 'tsx', 'css', 'csv', 'json', 'yaml', 'yml', 'sh', 'sql', 'go'].map(
    (name) => [name, name] as const,
  ),
  ...Object.entries({ typescript: 'ts', bash: 'sh', rust: 'rs' }),
]);

/**
 * A known language wins over the type: " Bash" becomes "bash" and gives "sh". Otherwise the type
 * decides, and "txt" is the last resort.
 */
export const extensionFor = (type: ArtifactType, language = '') =>
  EXTENSIONS.get(language.trim().toLowerCase()) ?? (TEXT_FILES[type] ?? PLAIN_TEXT).extension;

/**
 * "txt" isn't in this set, but `splitName` accepts it because it equals the extension.
 */
const TEXT_EXTENSIONS = new Set([
  ...EXTENSIONS.values(),
  ...Object.values(TEXT_FILES).map(({ extension }) => extension),
]);

/** A plain text with the title "boats.csv" keeps that name, but its PDF is "boats.csv.pdf". */
function splitName(title: string, extension: string) {
  // The pattern needs a character other than a space before the last dot, so ".csv" counts as a
  // title without an ending. "Map.SVG" splits into "Map" and "SVG", and later becomes "Map.svg"
  // rather than "Map.SVG.svg".
  const [, stem = '', ending = ''] = /^(.*\S)\.(\w+)\s*$/s.exec(title) ?? [];
  const titleExtension = ending.toLowerCase();
  const hasExtension =
    titleExtension === extension ||
    (extension === PLAIN_TEXT.extension && TEXT_EXTENSIONS.has(titleExtension));
  return hasExtension ? { title: stem, extension: titleExtension } : { title, extension };
}

/**
 * The order matters. Line breaks become "_" with the forbidden characters, before other spaces
 * become "-". Hyphens at the ends go next, so spaces around a title leave no trace. A title of
 * spaces ends up empty and becomes "artifact", while "???" becomes "_".
 */
export const sanitizeFilename = (title: string) =>
  title
    .replace(/[\\/:*?"<>|\n\r]+/g, '_')
    .replace(/\s+/g, '-')
    .replace(/^-+|-+$/g, '')
    .slice(0, 60) || 'artifact';

export async function exportArtifact(artifact: Exported, format: ExportFormat) {
  try {
    // Without `await`, a rejected export would escape this `try`.
    await (format === 'text' ? exportTextFile(artifact) : exportConvertedFile(artifact, format));
  } catch (error) {
    const { exportFailed, signInToExport } = currentCopy(getCanvasMobileActionsCopy);
    if (error instanceof NotAuthenticatedError) return showAlert(exportFailed, signInToExport);
    console.error(`[canvas] ${format === 'text' ? 'local' : 'remote'} export failed`, error);
    showAlert(exportFailed, currentCopy(getSafeErrorCopy).description);
  }
}

// Code within a line, between one or two backticks.
const INLINE_CODE = /(?<!`)(`{1,2})(?!`)[^`\n]+\1(?!`)/g;

/**
 * Removes the service's markers, such as "[PLAN:{…}]", except in code, where they are only text. Meanwhile, numbers
 * between U+E000 characters replace the code.
 */
function cleanDocument(code: string) {
  // The positions of the code blocks below refer to this text, so the pictures have to be in it
  // first.
  const markdown = withPictureBytes(code);
  // A placeholder's number is its index here. Blocks are added from last to first, then the inline
  // code: with two blocks and one inline code, the last block is 0, the first 1 and the inline
  // code 2.
  const codes: string[] = [];
  // The placeholder of a block includes the line break at its end.
  const insertPlaceholder = (code: string, end = '\uE000') => `\uE000${codes.push(code) - 1}${end}`;
  let text = markdown;
  // Begins at the end, so that the other positions stay right.
  for (const { start, end } of extractMarkdownFencedCodeBlocks(markdown).reverse())
    text = text.slice(0, start) + insertPlaceholder(markdown.slice(start, end), '\uE001\n') + text.slice(end);
  // The blocks are already out, so backticks inside them can't be taken for inline code. A block's
  // placeholder is only recognized with its line break, so one is added in case the text now ends
  // without it. `trimEnd` removes what is left over.
  return sanitizeForCanvas(text.replace(INLINE_CODE, (code) => insertPlaceholder(code)))
    .concat('\n')
    .replace(/\uE000(\d+)(?:\uE001\n|\uE000)/g, (_, index) => codes[index] ?? '')
    .trimEnd();
}

async function exportTextFile({ type, title, code, language }: Exported) {
  const text = type === 'markdown' ? cleanDocument(code) : code;
  // The bare text gets neither a file name nor the changes that `shareAsFile` makes for other
  // programs.
  if (!(await canShareFiles())) return shareText(text, title);
  // The language changes only the extension: a "code" artifact in "csv" is still sent as
  // text/plain.
  const kind = { ...(TEXT_FILES[type] ?? PLAIN_TEXT), extension: extensionFor(type, language) };
  await shareAsFile(title, kind, { text });
}

async function exportConvertedFile({ type, title, code }: Exported, format: keyof typeof CONVERSIONS) {
  // `source` names the field of the request that carries the content. The rest describes the
  // resulting file.
  const { source, ...kind } = CONVERSIONS[format];
  // A function, so that HTML isn't cleaned as Markdown. A diagram goes into a fenced block, since
  // Markdown is the source for its PDF and Word files.
  const markdown = () => (type === 'mermaid' ? `\`\`\`mermaid\n${code}\n\`\`\`` : cleanDocument(code));
  const body = { [source]: source === 'html' ? code : markdown(), title, locale: shownLocale.snapshot() };
  const response = await fetchAsUser(apiPath`canvas/export-${format}`, {
    changesNothing: true,
    body,
  });
  if (!response.ok) {
    // An error response needn't be JSON. Without this `catch`, a parsing error would replace the
    // rejection below, and the status would go unlogged.
    const { error } = asRecord(await response.json().catch(() => null));
    console.error('[canvas] remote export rejected', response.status, error);
    throw new Error('Canvas remote export rejected');
  }
  await shareAsFile(title, kind, { base64: bytesToBase64(await response.arrayBuffer()) });
}

/** Without a byte order mark, Excel and Safari wouldn't read the text as UTF-8. */
const withByteOrderMark = (text: string) =>
  /^[\t\n\r -~]*$/.test(text) ? text : text.replace(/^\uFEFF?/, '\uFEFF');

/** Prepares a text for other programs, by its file extension. */
const ADAPTERS: Record<string, ((text: string) => string) | undefined> = {
  csv: withByteOrderMark,
  html: withByteOrderMark,
  svg: toSvgFile,
};

async function shareAsFile(title: string, kind: FileKind, content: { text: string } | { base64: string }) {
  const { mimeType, uti = 'public.data' } = kind;
  const nameParts = splitName(title, kind.extension);
  const name = `${sanitizeFilename(nameParts.title)}.${nameParts.extension}`;
  // Goes by the final extension, not by the artifact's type, so a plain text titled "boats.csv" is
  // treated as CSV. Converted files are bytes and stay unchanged.
  const adapt = ADAPTERS[nameParts.extension];
  const written = adapt && 'text' in content ? { text: adapt(content.text) } : content;
  const file = await writeCacheFile({ name, mimeType }, written);
  // `false` has to become an error here, or `exportArtifact` would end without an alert.
  if (!(await shareFile(file, { mimeType, uti, title })))
    throw new Error('This device can’t hand a file over');
}
