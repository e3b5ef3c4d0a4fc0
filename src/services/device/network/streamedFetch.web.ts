/*
 * Passes the request to the browser's `fetch`, whose responses already stream.
 */
import type { StreamedFetch } from './streamedFetch.types';

export const streamedFetch: StreamedFetch = ({ url, ...options }, signal) =>
  fetch(url, { ...options, signal });
