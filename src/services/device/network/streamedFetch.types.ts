export type StreamedRequest = Pick<RequestInit, 'cache' | 'credentials' | 'mode' | 'redirect'> & {
  url: string;
  method?: string;
  headers: Record<string, string>;
  body?: string;
};

/**
 * A `fetch` whose response can be read while it arrives. It only rejects if there is no response. Phones also need it
 * for HEAD requests, and to stop at a redirect.
 */
export type StreamedFetch = (request: StreamedRequest, signal?: AbortSignal) => Promise<Response>;
