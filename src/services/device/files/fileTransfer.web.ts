/*
 * Sends forms and single files with the browser's `fetch`, after `readBlob` has loaded each file;
 * the abort signal covers both steps.
 */
import { readBlob } from './browserFiles';
import type { PostForm, PutFile } from './fileTransfer.types';

export const postForm: PostForm = async (url, { method = 'POST', headers, fields, signal }) => {
  const body = new FormData();
  for (const [field, value] of Object.entries(fields)) {
    if (typeof value === 'string') body.append(field, value);
    else if (value) {
      const bytes = await readBlob(value.uri, signal);
      // Slicing from start to end keeps all bytes and only sets the type to `mimeType`.
      body.append(field, bytes.slice(0, bytes.size, value.mimeType), value.name);
    }
  }
  return fetch(url, { method, headers, body, signal });
};

export const putFile: PutFile = async (url, { uri, headers, signal }) =>
  fetch(url, { method: 'PUT', headers, body: await readBlob(uri, signal), signal });
