/*
 * Checks that a kept file can be copied, and that the copy outlives it, against an imitation of
 * IndexedDB. The mock hands out stored Blobs that turn unreadable once their record is gone, or
 * refuses Blobs altogether. The same steps run in both cases: write, keep, copy, delete the kept
 * file, then read the copy.
 */
import { deleteFile, keepFile, readFileBytes, writeCacheFile } from './localFiles.web';

/**
 * Imitates Firefox, where a stored Blob and all Blobs made from it can't be read after its record is deleted. Here,
 * those made from it never have its bytes.
 */
class StoredBlob extends Blob {
  constructor(
    private readonly original: Blob,
    private readonly isStored: () => boolean,
  ) {
    // The placeholder has the right size but the wrong bytes, so code that slices this Blob
    // instead of reading its stream gets question marks.
    super(['?'.repeat(original.size)], { type: original.type });
  }
  stream() {
    if (!this.isStored()) throw new DOMException('The operation was aborted.', 'AbortError');
    return this.original.stream();
  }
}

/** Mocks IndexedDB with the restrictions of the strictest browsers. */
function mockFileStore({ takesBlobs }: { takesBlobs: boolean }) {
  const records = new Map<string, unknown>();
  const store = {
    put(value: unknown, path: string) {
      // Thrown within `put` itself, before anything is recorded, so the caller has to store the
      // bytes in another form.
      if (value instanceof Blob && !takesBlobs)
        throw new DOMException('Error preparing Blob', 'UnknownError');
      records.set(path, value);
      return { result: path };
    },
    get(path: string) {
      const value = records.get(path);
      return {
        result: value instanceof Blob ? new StoredBlob(value, () => records.get(path) === value) : value,
      };
    },
    delete: (path: string) => ({ result: records.delete(path) }),
  };
  // The timer gives the caller time to set its handler on the returned object, as with a real
  // request.
  const emitLater = (event: 'onsuccess' | 'oncomplete', target: object) => {
    setTimeout(() => (target as { [name in typeof event]?: () => void })[event]?.());
    return target;
  };
  const result = { transaction: () => emitLater('oncomplete', { objectStore: () => store }), close() {} };
  return { open: () => emitLater('onsuccess', { result }) };
}

test.each([
  ['if a Blob disappears with its record', { takesBlobs: true }],
  ['in a private window that refuses Blobs', { takesBlobs: false }],
])('a kept file can be read, and its copy still can after its deletion, %s', async (_browser, options) => {
  Object.assign(globalThis, { indexedDB: mockFileStore(options) });
  const picked = { name: 'notes.txt', mimeType: 'text/plain' };
  const kept = await keepFile((await writeCacheFile(picked, { text: 'The tide' })).uri, 'outgoing/1/0');

  const copy = await writeCacheFile(picked, { copyOf: kept });
  // The copy must own its bytes by now, as the record behind `kept` is gone after this.
  await deleteFile(kept);

  expect(new TextDecoder().decode(await readFileBytes(copy.uri))).toBe('The tide');
  expect(copy.size).toBe(8);
  await expect(readFileBytes(kept)).rejects.toThrow('There is no file');
});
