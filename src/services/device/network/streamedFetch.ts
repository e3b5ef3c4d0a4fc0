import { fetch } from 'expo/fetch';
import type { StreamedFetch } from './streamedFetch.types';

/** React Native's own `fetch` hands a response over only when it is whole. */
export const streamedFetch: StreamedFetch = ({ url, ...options }, signal) =>
  fetch(url, { ...options, signal });
