export type StreamedRequest = {
  url: string;
  method?: 'GET' | 'POST';
  headers: Record<string, string>;
  body?: string;
};

/** `fetch` whose response can be read while it arrives. Fails only when there is no response. */
export type StreamedFetch = (request: StreamedRequest, signal: AbortSignal) => Promise<Response>;
