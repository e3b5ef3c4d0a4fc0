// The documents of contexts. A new document is "processing" for some seconds. If its name contains "broken", the
// processing fails the first time.

import { randomUUID } from 'node:crypto';
import { oncePerService } from '../../core/service';
import { now } from '../../core/time';
import { contexts } from '../contexts';
import type { StoredFile } from '../files';

/**
 * No timer runs for the processing: `add` and `reprocess` set a `readyAt` in the future, and
 * `statusOf` compares it with the clock whenever it is asked. Lists change through `replace`,
 * which also writes the new count and time to the context's row, so a list changed in any other
 * way would leave `document_count` wrong. `describeDocument` gives the view without the text and
 * the file.
 */
const TYPES: Record<string, string> = {
  pdf: 'pdf',
  doc: 'word',
  docx: 'word',
  xls: 'excel',
  xlsx: 'excel',
  csv: 'csv',
  md: 'markdown',
  markdown: 'markdown',
  png: 'image',
};

const PROCESSING_MS = 2500;

export type Document = {
  id: string;
  name: string;
  file_type: string;
  file_size: number;
  created_at: string;
  text: string;
  file?: StoredFile;
  /** When the processing ends, in milliseconds. */
  readyAt: number;
  fails: boolean;
};

type NewDocument = Pick<Document, 'name'> & Partial<Document>;

export function statusOf({ readyAt, fails }: Document) {
  // The time is checked first, so a document that will fail is still "processing" until `readyAt`.
  if (readyAt > Date.now()) return 'processing';
  return fails ? 'failed' : 'completed';
}

export function describeDocument(document: Document) {
  const { id, name, file_type, file_size, created_at } = document;
  const processing_status = statusOf(document);
  // Counts each started 1,500 bytes: 3,200 bytes give 3 chunks, and an empty document has 0.
  const chunk_count = processing_status === 'completed' ? Math.ceil(file_size / 1500) : 0;
  return { id, name, file_type, file_size, created_at, processing_status, chunk_count };
}

/** The documents of each context, the newest first. */
export const documents = oncePerService((service) => {
  const { projects } = contexts(service);
  const byProject = service.memory.createMap<Document[]>();
  // For a context without documents this is a new array that isn't stored, so pushing to it would
  // have no effect.
  const documentsOf = (projectId: string) => byProject.get(projectId) ?? [];

  function replace(projectId: string, list: Document[]) {
    byProject.set(projectId, list);
    projects.update(({ id }) => id === projectId, { document_count: list.length, updated_at: now() });
  }

  return {
    documentsOf,
    replace,

    add(projectId: string, ...newDocuments: NewDocument[]) {
      // `values` is spread last and can replace each default, as the samples do with `readyAt: 0`.
      // The type comes from what follows the last dot, so "Plan.DOCX" is "word" and an unknown
      // ending is "text". Without file bytes, the size is that of the text in bytes, not
      // characters.
      const added = newDocuments.map((values) => ({
        id: randomUUID(),
        file_type: TYPES[values.name.toLowerCase().split('.').at(-1) ?? ''] ?? 'text',
        file_size: values.file?.bytes?.length ?? Buffer.byteLength(values.text ?? ''),
        created_at: now(),
        text: '',
        readyAt: Date.now() + PROCESSING_MS,
        fails: values.name.includes('broken'),
        ...values,
      }));
      // New documents keep their own order at the front: adding A and B to [C] gives [A, B, C].
      replace(projectId, [...added, ...documentsOf(projectId)]);
      return added;
    },

    // Changes the stored object in place, so the list needs no `replace`. Clearing `fails` lets
    // this run succeed whatever the name is.
    reprocess: (document: Document) =>
      Object.assign(document, { readyAt: Date.now() + PROCESSING_MS, fails: false }),
  };
});
