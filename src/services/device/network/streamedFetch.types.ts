export type StreamedRequest = Pick<RequestInit, 'cache' | 'credentials' | 'mode' | 'redirect'> & {
  url: string;
  method?: string;
  headers: Record<string, string>;
  body?: string;
};

/**
 * `fetch` whose response can be read while it arrives. It fails only when there is no response. Phones need it
 * also for a HEAD, and to stop at a redirect.
 */
export type StreamedFetch = (request: StreamedRequest, signal?: AbortSignal) => Promise<Response>;
