// Finds the alert for a failed upload. These errors have no codes, so they are recognised by their text.

import { fillPlaceholders } from '@/i18n/copy';
import { getUploadMediaCopy, type UploadMediaCopy } from '@/i18n/uploadMedia.copy';
import { asRecord, asText } from '@/services/parse';
import { shorten } from '@/services/shorten';
import { getUploadLimit, toWholeMb } from './uploadLimits';

export type UploadErrorAlert = { title: string; message: string };

/**
 * The order matters: getUploadErrorAlert destructures the pair as title first, then message.
 */
type AlertTexts = [title: string, message: string];

/**
 * One step in an ordered list of matches. The patterns run against text that is already in lower
 * case, so they need no `i` flag, and a capital letter in one would never match.
 */
type AlertRule = {
  /** All of these have to match the error's text in lower case. */
  patterns: RegExp[];
  /**
   * A function, because the copy depends on the locale, which is known only when an alert is
   * requested.
   */
  texts: (copy: UploadMediaCopy['upload']) => AlertTexts;
};

/** The service's errors about documents aren't translated. */
const english =
  (...texts: AlertTexts) =>
  () =>
    texts;

/** The first matching rule is used. */
const ALERT_RULES: AlertRule[] = [
  { patterns: [/^the file has changed$/], texts: (copy) => [copy.changedTitle, copy.changedMessage] },
  // Comes before the rules for HTTP statuses, because the file's size may look like one: "(401.5MB)".
  {
    patterns: [/^this .+ is too large.*\. maximum size is \d+mb\./],
    // The text matched here comes from uploadTooLargeMessage, for example "this pdf is too large
    // (120.0mb). maximum size is 100mb." The limit shown is then read from that text, so the
    // `maximum` placeholder gets "100".
    texts: (copy) => [copy.tooLargeTitle, copy.tooLargeMessage],
  },
  {
    patterns: [/not authenticated|unauthorized|401/],
    // A bare number is enough to match, so an error object without a message, such as
    // {"code":401}, also ends up here once errorToString has turned it into JSON.
    texts: (copy) => [copy.signInExpiredTitle, copy.signInExpiredMessage],
  },
  {
    patterns: [/rate limit|too many requests|429/],
    texts: (copy) => [copy.rateLimitedTitle, copy.rateLimitedMessage],
  },
  {
    patterns: [/already reading this file/],
    texts: english(
      'File is still being read',
      "We're already reading this file. Wait a moment and try again.",
    ),
  },
  {
    patterns: [/text recognition \(ocr\)/, /too large|must be under/],
    texts: english(
      'Scanned PDF is too large',
      'This scanned PDF is too large for text recognition. Compress it, split it into smaller PDFs, or upload a text-based copy.',
    ),
  },
  {
    patterns: [
      /ocr budget|pages require ocr|scanned pages per file|every page has to go through text recognition/,
    ],
    texts: english(
      'Too many scanned pages',
      'This PDF has more scanned pages than we can read at once. Split it into smaller PDFs and upload each part separately.',
    ),
  },
  {
    patterns: [/too long to process/, /pages/],
    texts: english(
      'PDF has too many pages',
      'This PDF has more pages than we can read at once. Split it into smaller PDFs and upload each part separately.',
    ),
  },
  {
    patterns: [/document-reading service/],
    texts: english(
      'Document reader unavailable',
      'Our document reader is temporarily unavailable. Please try again in a few minutes.',
    ),
  },
  {
    patterns: [
      /out of available memory|heap out of memory|visually complex to read|too large or complex to (read|process safely)|complex scanned pages/,
    ],
    texts: english(
      'File is too complex',
      'This file is too large or complex to read in one go. Split it into smaller files and upload each part separately.',
    ),
  },
  {
    patterns: [/password[- ]protected/],
    texts: english('PDF is password-protected', 'Remove the PDF password and upload it again.'),
  },
  {
    patterns: [/readable (text|content)|couldn['’]t read the text/],
    texts: english(
      "Couldn't read this file",
      "We couldn't find clear, readable text. Try a clearer copy or re-export the file as a PDF.",
    ),
  },
  {
    patterns: [/context already has its maximum|document limit reached/],
    texts: english(
      'Context is full',
      'This Context has reached its document limit. Remove a file before uploading another one.',
    ),
  },
  {
    patterns: [/document is too short/],
    texts: english(
      'Text is too short',
      'Add a bit more - a document needs at least about 40 characters to be worth indexing.',
    ),
  },
  { patterns: [/document is empty/], texts: english('Nothing to add', 'This document has no text in it.') },
  {
    patterns: [
      /already in this context|document with this content already exists|duplicate content|already saved as/,
    ],
    texts: english('Already added', 'This file is already in the Context.'),
  },
  {
    patterns: [/daily upload limit/],
    texts: english(
      'Daily upload limit reached',
      'Please try again later, or contact support if you need a higher limit.',
    ),
  },
  {
    patterns: [/couldn['’]t (retrieve this uploaded file|inspect this pdf)/],
    texts: english(
      "Couldn't read the upload",
      "The uploaded file couldn't be opened, so we didn't start processing it. Please upload it again.",
    ),
  },
  {
    patterns: [/svg/, /too large/],
    // Fills in the maximum of 2 before getUploadErrorAlert fills the rest. Left to the later step,
    // a name ending in .svg would get the general image limit of 20 unless the error's text named
    // another.
    texts: (copy) => [copy.svgTooLargeTitle, fillPlaceholders(copy.svgTooLargeMessage, { maximum: 2 })],
  },
  {
    patterns: [
      /too large|maximum (upload )?size|size (limit )?exceeded|file exceeds|413|(max|limited to) \d+ ?mb/,
    ],
    // Has to stay below the rules for scanned PDFs, complex files and SVGs. Their errors can also
    // say "too large", and this broader pattern would take them first.
    texts: (copy) => [copy.tooLargeTitle, copy.tooLargeMessage],
  },
  {
    patterns: [/(unsupported|invalid) file type|not allowed|disallowed/],
    texts: (copy) => [copy.unsupportedTitle, copy.unsupportedMessage],
  },
  {
    patterns: [/not a valid svg/],
    texts: (copy) => [copy.svgUnreadableTitle, copy.invalidSvgMessage],
  },
  {
    patterns: [/svg/, /could not read|read svg/],
    // Both patterns are needed: "could not read" alone says nothing about SVGs and would give
    // other files the wrong advice.
    texts: (copy) => [copy.svgUnreadableTitle, copy.unreadableSvgMessage],
  },
  {
    patterns: [/magic byte|does(n't| not) match|appears corrupted|invalid file content/],
    texts: (copy) => [copy.corruptedTitle, copy.corruptedMessage],
  },
  {
    patterns: [/succeeded without a file url/],
    texts: (copy) => [copy.incompleteTitle, copy.incompleteMessage],
  },
  {
    patterns: [/network request failed|failed to fetch|network error|offline|^typeerror$/],
    // The anchors accept "typeerror" only as the whole text, so a longer message that merely
    // mentions it falls through to later rules.
    texts: (copy) => [copy.noConnectionTitle, copy.noConnectionMessage],
  },
  {
    patterns: [/internal server|failed to upload file|upload failed|storage|\b50\d\b/],
    // The word boundaries let "status 503" match but not "1500" or "50mb".
    texts: (copy) => [copy.failedTitle, copy.serverFailureMessage],
  },
];

/**
 * Kept out of ALERT_RULES and used only when nothing there matches. `every` is true for an empty
 * list, so within ALERT_RULES this rule would hide whatever came after it.
 */
const OTHER_FAILURE: AlertRule = { patterns: [], texts: (copy) => [copy.failedTitle, copy.retryMessage] };

/**
 * Display text for the `formats` placeholder. It is written by hand, not derived from the types in
 * uploadTypes.ts, so a new type there doesn't appear here by itself.
 */
const ACCEPTED_FORMATS = 'JPEG, PNG, WebP, HEIC, GIF, SVG, PDF, CSV, XLS/XLSX, DOC/DOCX, PPTX';

/**
 * Reduces the error to one lower-case string, picks the first rule whose patterns all match it,
 * and fills that rule's message in the language of `locale`.
 */
export function getUploadErrorAlert(error: unknown, fileName?: string, locale = 'en'): UploadErrorAlert {
  const { refusal } = asRecord(error);
  // A `refusal` on the error takes precedence over its message.
  const text = (asText(refusal) ?? errorToString(error)).toLowerCase();
  // The caller's name wins, then the error's own `filename`. With neither, the name is empty and
  // the limit falls back to the general one.
  const name = fileName ?? asText(asRecord(error).filename) ?? '';

  const { texts } =
    ALERT_RULES.find(({ patterns }) => patterns.every((pattern) => pattern.test(text))) ?? OTHER_FAILURE;
  const [title, message] = texts(getUploadMediaCopy(locale).upload);
  // A limit named in the error beats the local table, since it is the one that was applied.
  // Without one, "scan.pdf" gives 104857600 bytes, shown as 100.
  const placeholders = {
    file: labelFile(name),
    formats: ACCEPTED_FORMATS,
    maximum: findLimitInMb(text) ?? toWholeMb(getUploadLimit(name).maxBytes),
  };
  // Only the message is filled, so a placeholder in a title would reach the user as it is written.
  return { title, message: fillPlaceholders(message, placeholders) };
}

/** The invisible characters keep a name in another script from changing the direction of the text around it. */
function labelFile(fileName: string) {
  const name = shorten(fileName.trim(), 40, '…', 37);
  // An empty name gives an empty string. The leading space belongs to the label, so a message
  // without a name has no stray gap or empty brackets.
  return name && ` (\u2068${name}\u2069)`;
}

/** Returns "20" for "maximum size is 20mb". */
const findLimitInMb = (text: string) =>
  /(?:maximum size is|must be under|up to|\bmax(?:imum)?(?: size)?(?: is)?)\s*(\d+(?:\.\d+)?)\s*mb/.exec(
    text,
  )?.[1];

/**
 * Tries the most readable form first: the string itself, then a string `message`, then JSON. JSON
 * keeps details such as a status code within reach of the patterns.
 */
function errorToString(value: unknown): string {
  // An empty text matches no rule, so a missing error gets the general failure alert.
  if (!value) return '';
  if (typeof value === 'string') return value;
  const { message } = asRecord(value);
  if (typeof message === 'string') return message;
  try {
    // JSON.stringify returns undefined for a function or symbol, hence the second attempt.
    return JSON.stringify(value) ?? String(value);
  } catch {
    // Reached when JSON.stringify throws, as it does for circular objects and BigInt values.
    return String(value);
  }
}
