import type { Fields } from './read';

/** An error response, with the code by which the app recognises it. */
export class ServiceError extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    message: string,
    /** Further fields of the response. */
    readonly extra: Fields = {},
  ) {
    super(message);
  }
}

/** The formats of error responses in Supabase Auth, in Supabase's table API, and in the app's own API. */
const errorFormats = [
  {
    path: /^\/backend\/\w+\/auth\//,
    body: ({ code, message, extra }: ServiceError) => ({ code, message, ...extra }),
  },
  {
    path: /^\/backend\/\w+\/rest\//,
    body: ({ code, message, extra }: ServiceError) => ({
      code,
      message,
      details: null,
      hint: null,
      ...extra,
    }),
  },
  { path: /^\//, body: ({ code, message, extra }: ServiceError) => ({ error: message, code, ...extra }) },
];

export const errorBody = (error: ServiceError, url: string): Fields =>
  errorFormats.find(({ path }) => path.test(url))?.body(error) ?? {};
