import type { FastifyRequest } from 'fastify';

/**
 * Returns the address to open after a sign-in on another site: on a phone, the link that opens the app, and in a
 * browser a page of the app. Only browsers send their address.
 */
export function returnAddress({ headers }: FastifyRequest, appLink: string) {
  const app = headers.origin ?? headers.referer;
  return app && URL.canParse(app) ? new URL('/signed-in.html', app).href : appLink;
}
