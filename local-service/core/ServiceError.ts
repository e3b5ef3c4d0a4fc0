import type { Fields } from './read';

/** A refusal with the code by which the app recognises it. */
export class ServiceError extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    message: string,
    /** Further members of the answer. */
    readonly extra: Fields = {},
  ) {
    super(message);
  }
}

/** Each part of the service words its refusals in its own way. */
const answers = [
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
  answers.find(({ path }) => path.test(url))?.body(error) ?? {};
