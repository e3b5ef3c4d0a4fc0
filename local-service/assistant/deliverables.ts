import { readFileSync } from 'node:fs';
import { extname, join } from 'node:path';
import type { Fields } from '../core/read';
import type { Run } from './run';
import type { Step } from './script';

const MIME_TYPES: Record<string, string> = {
  '.jpg': 'image/jpeg',
  '.mp4': 'video/mp4',
  '.mp3': 'audio/mpeg',
  '.m4a': 'audio/mp4',
  '.pdf': 'application/pdf',
  '.csv': 'text/csv',
  '.md': 'text/markdown',
  '.html': 'text/html',
};

/** Gives the user a copy of one of the assistant's own files. */
async function giveFile(run: Run, name: string) {
  const content = readFileSync(join(__dirname, 'files', name));
  const mime = MIME_TYPES[extname(name)] ?? 'application/octet-stream';
  return { content, file: { url: await run.keepFile(name, mime, content), mime, bytes: content.length } };
}

/** A picture, film or recording that has just been made, as a file of the folder `files`. */
export const showMedia =
  (kind: 'image' | 'video' | 'audio', name: string): Step =>
  async (run) => {
    const { file } = await giveFile(run, name);
    run.send({ type: 'asset', kind, name, ...file });
    keepDeliverable(run, { kind, path: name, ...file });
  };

/** A finished file. A document ("doc") or page ("canvas") opens beside the conversation. */
export const deliver =
  (type: 'doc' | 'canvas' | 'file', name: string, title?: string): Step =>
  async (run) => {
    const { file, content } = await giveFile(run, name);
    const language = type === 'canvas' ? 'html' : 'markdown';
    const opened = { code: content.toString(), language, artifactType: language, title, docId: name };
    run.send({ type, name, path: `out/${name}`, ...file, ...(type !== 'file' && opened) });
    keepDeliverable(run, { kind: 'document', path: `out/${name}`, ...file });
  };

const keepDeliverable = (run: Run, deliverable: Fields) => {
  run.metadata.deliverables = [...(run.metadata.deliverables ?? []), deliverable];
};

/** Stands in small type under the finished reply. */
export const closingNote =
  (kind: 'grounding' | 'checklist', text: string): Step =>
  (run) => {
    run.metadata.closingNote = { kind, text };
  };
