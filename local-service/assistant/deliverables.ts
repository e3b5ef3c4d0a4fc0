// Steps in which the simulated assistant delivers files. All of them are samples from the folder `files`.

import { readFileSync } from 'node:fs';
import { extname, join } from 'node:path';
import type { Fields } from '../core/read';
import type { FileLink, Run } from './run';
import type { Step } from './script';

/**
 * Turns sample files into steps of a script. A step stores its file with the run to get a link,
 * sends an event with that link, and adds the same data to the run's metadata, which is kept with
 * the reply. Storing has to come first, because the event and the list both need the link. Calling
 * an exported step creator with its arguments does nothing yet; the work starts when the run
 * performs the step.
 */
const MIME_TYPES: Record<string, string> = {
  '.jpg': 'image/jpeg',
  '.mp4': 'video/mp4',
  '.mp3': 'audio/mpeg',
  '.m4a': 'audio/mp4',
  '.pdf': 'application/pdf',
  '.csv': 'text/csv',
  '.md': 'text/markdown',
  '.html': 'text/html',
  '.zip': 'application/zip',
};

/**
 * The type depends on the extension alone, and an unlisted one counts as plain binary data. A
 * missing file makes `readFileSync` throw.
 */
export const readSampleFile = (name: string) => ({
  name,
  mimeType: MIME_TYPES[extname(name)] ?? 'application/octet-stream',
  bytes: readFileSync(join(__dirname, 'files', name)),
});

/**
 * Here `bytes` changes its meaning: the buffer is returned as `content`, and `file.bytes` is its
 * length, so that `file` can be spread into an event without the data.
 */
async function storeSampleFile(run: Run, name: string) {
  const { mimeType: mime, bytes: content } = readSampleFile(name);
  return { content, file: { url: await run.storeFile(name, mime, content), mime, bytes: content.length } };
}

/** Stores a copy of a sample file, and returns its link. */
export function mediaLink(run: Run, name: string, linkKind?: FileLink) {
  const { mimeType, bytes } = readSampleFile(name);
  return run.storeFile(name, mimeType, bytes, linkKind);
}

/**
 * Media are listed under their bare name, unlike the documents below, whose path starts with
 * `out/`.
 */
export const showMedia =
  (kind: 'image' | 'video' | 'audio', name: string): Step =>
  async (run) => {
    const { file } = await storeSampleFile(run, name);
    run.send({ type: 'asset', kind, name, ...file });
    listDeliverable(run, { kind, path: name, ...file });
  };

/** Delivers a finished file. A document ("doc") or page ("canvas") opens next to the conversation. */
export const deliver =
  (type: 'doc' | 'canvas' | 'file', name: string, title?: string): Step =>
  async (run) => {
    const { file, content } = await storeSampleFile(run, name);
    const language = type === 'canvas' ? 'html' : 'markdown';
    const canvasFields = { code: content.toString(), language, artifactType: language, title, docId: name };
    // Spreading `false` adds nothing, so a plain "file" is sent without its content as text.
    run.send({ type, name, path: `out/${name}`, ...file, ...(type !== 'file' && canvasFields) });
    listDeliverable(run, { kind: 'document', path: `out/${name}`, ...file });
  };

export const deliverProject =
  (archiveName: string, names: string[]): Step =>
  async (run) => {
    const archive = readSampleFile(archiveName);
    // Nothing is packed here: the archive is a ready sample, and the named files are handed over
    // beside it. What they contain has to be kept in step with the archive by hand.
    const url = run.storeProject(archive, names.map(readSampleFile));
    const file = { url, mime: archive.mimeType, bytes: archive.bytes.length };
    run.send({ type: 'file', name: archiveName, path: `out/${archiveName}`, ...file });
    listDeliverable(run, { kind: 'document', path: `out/${archiveName}`, ...file });
  };

/**
 * Starts the list at the first delivery and keeps the order of later ones. A file delivered twice
 * is listed twice.
 */
const listDeliverable = (run: Run, deliverable: Fields) => {
  run.metadata.deliverables = [...(run.metadata.deliverables ?? []), deliverable];
};

/** Adds a note in small type below the finished reply. */
export const closingNote =
  (kind: 'grounding' | 'checklist', text: string): Step =>
  (run) => {
    run.metadata.closingNote = { kind, text };
  };
