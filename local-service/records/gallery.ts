// The files in each user's library, and how many bytes they may have.

import { randomUUID } from 'node:crypto';
import { oncePerService } from '../core/service';
import { now } from '../core/time';
import type { StoredFile } from './files';

/**
 * Each user's library is a map of items by id together with a byte limit. `add` and `storageUsage`
 * both reach it through `libraryOf`, which returns the stored object itself, so a caller that
 * changes its `items` or `limitBytes` changes the library. The limit is only reported by
 * `storageUsage`; `add` stores an item without looking at it.
 */
export type GalleryItem = {
  id: string;
  title: string | null;
  source: 'upload' | 'generated';
  file: Pick<StoredFile, 'path' | 'mimeType' | 'bytes'>;
  /** The picture of a song. */
  cover?: StoredFile;
  created_at: string;
  chat_id?: string;
  prompt?: string;
  width?: number;
  height?: number;
  metadata?: Record<string, unknown>;
};

/**
 * 5 GiB, which is 5,368,709,120 bytes.
 */
const USUAL_LIMIT = 5 * 1024 ** 3;

export const gallery = oncePerService(({ memory, onDeletedUser }) => {
  const libraries = memory.createMap<{ items: Map<string, GalleryItem>; limitBytes: number }>();
  onDeletedUser(({ id }) => libraries.delete(id));

  function libraryOf(userId: string) {
    const library = libraries.get(userId) ?? {
      items: new Map<string, GalleryItem>(),
      limitBytes: USUAL_LIMIT,
    };
    // Stores a new library even if the caller only wanted to read, so that later changes to the
    // returned object last.
    libraries.set(userId, library);
    return library;
  }

  return {
    libraryOf,
    // `details` is spread last, so it can replace each default, even the id and the title.
    add(userId: string, file: StoredFile, details: Partial<GalleryItem> = {}) {
      const item: GalleryItem = {
        id: randomUUID(),
        title: file.name,
        source: 'generated',
        file,
        created_at: now(),
        ...details,
      };
      libraryOf(userId).items.set(item.id, item);
      return item;
    },
    storageUsage(userId: string) {
      const { items, limitBytes } = libraryOf(userId);
      // A file that hasn't been uploaded has null bytes and counts as 0. Covers aren't part of the
      // sum.
      const usageBytes = [...items.values()].reduce((sum, { file }) => sum + (file.bytes?.length ?? 0), 0);
      // With 4 GiB of 5 GiB used this is 80, which already counts as near the limit; 6 GiB would
      // still show 100.
      const percentUsed = Math.min(100, (100 * usageBytes) / limitBytes);
      return {
        usageBytes,
        limitBytes,
        percentUsed,
        isNearLimit: percentUsed >= 80,
        isOverLimit: percentUsed >= 100,
      };
    },
  };
});
