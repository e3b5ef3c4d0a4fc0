import type { FastifyRequest } from 'fastify';

/**
 * Returns the address to open after a sign-in on another site. Browsers, which send an origin, get a page of the app,
 * and phones the link that opens it.
 */
export function returnAddress({ headers }: FastifyRequest, appLink: string) {
  const app = headers.origin ?? headers.referer;
  return app && URL.canParse(app) ? new URL('/signed-in.html', app).href : appLink;
}
