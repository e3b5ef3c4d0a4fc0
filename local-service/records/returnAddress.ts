import type { FastifyRequest } from 'fastify';

/**
 * Returns the address to open after a sign-in on another site: a page of the app in a browser, and on a phone the link
 * that opens the app. Only browsers send an origin.
 */
export function returnAddress({ headers }: FastifyRequest, appLink: string) {
  const app = headers.origin ?? headers.referer;
  return app && URL.canParse(app) ? new URL('/signed-in.html', app).href : appLink;
}
