import { UploadType } from 'expo-file-system';
import { Platform } from 'react-native';
import { requestCancelled } from '@/services/requests';
import { randomUuid } from '../system/randomUuid';
import type { FileToSend, PostForm, PutFile } from './fileTransfer.types';
import { fileAt, placeInCache, systemUri } from './phoneFiles';

type Form = Parameters<PostForm>[1];

/** iOS reads a whole form into memory, twice, and kills an app that uses too much. */
const MAX_BYTES_IN_MEMORY = Platform.OS === 'ios' ? 16 * 1024 * 1024 : Number.POSITIVE_INFINITY;

export const postForm: PostForm = (url, form) => {
  const largeField = Object.entries(form.fields).find(
    (field): field is [string, FileToSend] =>
      typeof field[1] === 'object' && sizeOf(field[1].uri) > MAX_BYTES_IN_MEMORY,
  );
  return largeField ? postFromDisk(url, form, ...largeField) : postByRequest(url, form);
};

/** Encodes only the characters that would end the name in the form's header, as browsers do. */
const nameInForm = (name: string) => name.replace(/["\r\n]/g, encodeURIComponent);

function sizeOf(uri: string) {
  try {
    return fileAt(uri).size;
  } catch {
    return 0;
  }
}

/**
 * Lets the system upload a large file. It sends the file's name on the disk, so this first makes a copy with the right
 * name.
 */
async function postFromDisk(
  url: string,
  { method = 'POST', headers, fields, signal }: Form,
  fieldName: string,
  { uri, name, mimeType }: FileToSend,
) {
  const textFields = Object.entries(fields).filter(
    (field): field is [string, string] => typeof field[1] === 'string',
  );
  const renamedCopy = placeInCache({ name: nameInForm(name), folder: `sending-${randomUuid()}` });
  try {
    // On an iPhone's file system, a copy takes no additional space.
    await fileAt(uri).copy(renamedCopy);
    const answer = await renamedCopy.upload(url, {
      httpMethod: method,
      uploadType: UploadType.MULTIPART,
      // Fails when the connection drops, so that the caller can retry.
      sessionType: 'foreground',
      headers,
      fieldName,
      mimeType,
      parameters: Object.fromEntries(textFields),
      signal,
    });
    return new Response(answer.body, answer);
  } catch (error) {
    console.warn('[FileTransfer] A large file didn’t go out:', error);
    throw signal?.aborted ? requestCancelled() : new TypeError('Network request failed');
  } finally {
    renamedCopy.parentDirectory.delete();
  }
}

type FormPart = { headers: Record<string, string> };

/** React Native encodes all of a file's name, and the service would keep "Tide%20table.pdf". So this restores it. */
const withPlainNames = ({ headers, ...part }: FormPart) => ({
  ...part,
  headers: {
    ...headers,
    'content-disposition': headers['content-disposition']?.replace(/(?<=filename=").*(?="$)/, (encoded) =>
      nameInForm(decodeURIComponent(encoded)),
    ),
  },
});

/** Uses XMLHttpRequest because React Native's `fetch` needs a timer, which Android suspends in the background. */
const postByRequest: PostForm = (url, { method = 'POST', headers, fields, signal }) =>
  new Promise((resolve, reject) => {
    // A signal that is already aborted sends no further event.
    if (signal?.aborted) return reject(requestCancelled());
    const body = new FormData();
    for (const [field, value] of Object.entries(fields)) {
      if (typeof value === 'string') body.append(field, value);
      else if (value) {
        // @ts-expect-error: a phone's form takes the address of a file, which a browser's doesn't.
        body.append(field, { uri: systemUri(value.uri), name: value.name, type: value.mimeType });
      }
    }

    const parts = (body as unknown as { getParts: () => FormPart[] }).getParts().map(withPlainNames);
    // React Native sends what this returns.
    Object.assign(body, { getParts: () => parts });

    const request = new XMLHttpRequest();
    const cancel = () => request.abort();
    const fail = () => reject(new TypeError('Network request failed'));
    request.onload = () => {
      const lines = (request.getAllResponseHeaders() ?? '').matchAll(/^(.+?): (.*)$/gm);
      const headers = Array.from(lines, ([, name = '', value = '']): [string, string] => [name, value]);
      resolve(new Response(request.responseText, { status: request.status, headers }));
    };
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
