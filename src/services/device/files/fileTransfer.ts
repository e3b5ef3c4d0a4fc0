import { requestCancelled } from '@/services/requests';
import type { PostForm, PutFile } from './fileTransfer.types';
import { fileAt, systemUri } from './phoneFiles';

/** By hand, because the `fetch` that Expo puts in place can't send the files of a form. */
export const postForm: PostForm = (url, { method = 'POST', headers, fields, signal }) =>
  new Promise((resolve, reject) => {
    // Nobody is told again of a cancel that came before.
    if (signal?.aborted) return reject(requestCancelled());
    const body = new FormData();
    for (const [field, value] of Object.entries(fields)) {
      if (typeof value === 'string') body.append(field, value);
      else if (value) {
        // @ts-expect-error: a phone's form takes the address of a file, which a browser's doesn't.
        body.append(field, { uri: systemUri(value.uri), name: value.name, type: value.mimeType });
      }
    }

    const request = new XMLHttpRequest();
    const cancel = () => request.abort();
    const fail = () => reject(new TypeError('Network request failed'));
    request.onload = () => resolve(new Response(request.responseText, { status: request.status }));
    request.onerror = fail;
    request.ontimeout = fail;
    request.onabort = () => reject(requestCancelled());
    request.onloadend = () => signal?.removeEventListener('abort', cancel);

    request.open(method, url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    signal?.addEventListener('abort', cancel);
    request.send(body);
  });

export const putFile: PutFile = async (url, { uri, headers, signal }) => {
  const { body, status } = await fileAt(uri).upload(url, { httpMethod: 'PUT', headers, signal });
  return new Response(body, { status });
};
