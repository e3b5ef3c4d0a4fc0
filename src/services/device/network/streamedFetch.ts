import { fetch } from 'expo/fetch';
import type { StreamedFetch } from './streamedFetch.types';

/** Uses Expo's `fetch`, because React Native's returns a response only once it is complete. */
export const streamedFetch: StreamedFetch = async ({ url, ...options }, signal) => {
  const response = await fetch(url, { ...options, signal });
  // If the connection drops, the stream throws. The response's own `arrayBuffer` and `text` don't notice it.
  const arrayBuffer = () => readWholeBody(response);
  const text = async () => new TextDecoder().decode(await arrayBuffer());
  return Object.assign(response, { arrayBuffer, text });
};

async function readWholeBody({ body }: Response) {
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
