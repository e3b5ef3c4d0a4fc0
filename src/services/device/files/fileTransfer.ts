import { UploadType } from 'expo-file-system';
import { Platform } from 'react-native';
import { requestCancelled } from '@/services/requests';
import { randomUuid } from '../system/randomUuid';
import type { FileToSend, PostForm, PutFile } from './fileTransfer.types';
import { fileAt, placeInCache, systemUri } from './phoneFiles';

type Form = Parameters<PostForm>[1];

/** An iPhone reads a whole form into memory, twice, and the system ends an app that takes too much of that. */
const MOST_IN_MEMORY = Platform.OS === 'ios' ? 16 * 1024 * 1024 : Number.POSITIVE_INFINITY;

export const postForm: PostForm = (url, form) => {
  const large = Object.entries(form.fields).find(
    (field): field is [string, FileToSend] =>
      typeof field[1] === 'object' && sizeOf(field[1].uri) > MOST_IN_MEMORY,
  );
  return large ? postFromDisk(url, form, ...large) : postByRequest(url, form);
};

/** Browsers encode only what would end it there. */
const nameInForm = (name: string) => name.replace(/["\r\n]/g, encodeURIComponent);

function sizeOf(uri: string) {
  try {
    return fileAt(uri).size;
  } catch {
    return 0;
  }
}

/** The system writes the form to the disk, and sends it from there. It knows but one file, under the name that it has. */
async function postFromDisk(
  url: string,
  { method = 'POST', headers, fields, signal }: Form,
  fieldName: string,
  { uri, name, mimeType }: FileToSend,
) {
  const texts = Object.entries(fields).filter(
    (field): field is [string, string] => typeof field[1] === 'string',
  );
  const named = placeInCache({ name: nameInForm(name), folder: `sending-${randomUuid()}` });
  try {
    // An iPhone's disk keeps the bytes of a copy only once.
    await fileAt(uri).copy(named);
    const { body, status } = await named.upload(url, {
      httpMethod: method,
      uploadType: UploadType.MULTIPART,
      // As a request does, it fails when the line drops: who sends it tries again.
      sessionType: 'foreground',
      headers,
      fieldName,
      mimeType,
      parameters: Object.fromEntries(texts),
      signal,
    });
    return new Response(body, { status });
  } catch (error) {
    console.warn('[FileTransfer] A large file didn’t go out:', error);
    throw signal?.aborted ? requestCancelled() : new TypeError('Network request failed');
  } finally {
    named.parentDirectory.delete();
  }
}

type FormPart = { headers: Record<string, string> };

/** React Native writes "Tide%20table.pdf" into a form, and the service would keep that name. */
const withPlainNames = ({ headers, ...part }: FormPart) => ({
  ...part,
  headers: {
    ...headers,
    'content-disposition': headers['content-disposition']?.replace(/(?<=filename=").*(?="$)/, (encoded) =>
      nameInForm(decodeURIComponent(encoded)),
    ),
  },
});

/** By hand, because the `fetch` that Expo puts in place can't send the files of a form. */
const postByRequest: PostForm = (url, { method = 'POST', headers, fields, signal }) =>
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

    const parts = (body as unknown as { getParts: () => FormPart[] }).getParts().map(withPlainNames);
    Object.assign(body, { getParts: () => parts });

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
