import type { FastifyRequest } from 'fastify';

/** A phone comes back by the app's own link; a browser, which says where it is, by the app's landing page. */
export function returnAddress({ headers }: FastifyRequest, appLink: string) {
  const app = headers.origin ?? headers.referer;
  return app && URL.canParse(app) ? new URL('/signed-in.html', app).href : appLink;
}
