import type { FastifyRequest } from 'fastify';

/**
 * Returns the address to open after a sign-in on another site. On a phone, this is a link that opens the app. In a
 * browser, which sends its address along, it is a page of the app.
 */
export function returnAddress({ headers }: FastifyRequest, appLink: string) {
  const app = headers.origin ?? headers.referer;
  return app && URL.canParse(app) ? new URL('/signed-in.html', app).href : appLink;
}
