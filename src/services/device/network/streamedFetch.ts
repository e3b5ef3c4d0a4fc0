import { fetch } from 'expo/fetch';
import type { StreamedFetch } from './streamedFetch.types';

/** React Native's own `fetch` hands a response over only when it is whole. */
export const streamedFetch: StreamedFetch = async ({ url, ...options }, signal) => {
  const response = await fetch(url, { ...options, signal });
  // Its own ways to read all of it don't learn that the line has dropped. Its stream does.
  const arrayBuffer = () => readToItsEnd(response);
  const text = async () => new TextDecoder().decode(await arrayBuffer());
  return Object.assign(response, { arrayBuffer, text });
};

async function readToItsEnd({ body }: Response) {
  const reader = body?.getReader();
  const pieces: Uint8Array[] = [];
  for (let piece = await reader?.read(); piece && !piece.done; piece = await reader?.read())
    pieces.push(piece.value);

  const whole = new Uint8Array(pieces.reduce((length, piece) => length + piece.length, 0));
  let end = 0;
  for (const piece of pieces) {
    whole.set(piece, end);
    end += piece.length;
  }
  return whole.buffer;
}
