// Simulates Supabase's image transformations with one sample picture. It fills the requested size and is cropped. If
// only one side is given, the other keeps its original length.

import type { FastifyRequest } from 'fastify';
import { html } from '../../core/page';
import type { Area } from '../../core/service';

type Rendering = { Querystring: { width?: string; height?: string } };

const [WIDTH, HEIGHT] = [1600, 1000];

/** Draws a bay. `viewBox` selects the visible part. */
const draw = (width: number, height: number, viewBox: string) =>
  html`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}">
  <rect width="1600" height="1000" fill="#f3d9b1"/><circle cx="1200" cy="300" r="130" fill="#e8824a"/>
  <path d="M0 620 380 330l330 290z" fill="#5a6b7b"/><path d="M0 620h1600v380H0z" fill="#2f6f7e"/>
  <path d="M760 700h300l-60 90H820zM900 420v260h-110zM920 470l110 210H920z" fill="#fff"/></svg>`.text;

const covers: Area = (app) => {
  app.get('/backend/:region/storage/v1/object/public/covers/bay.svg', async (_request, reply) =>
    reply.type('image/svg+xml').send(draw(WIDTH, HEIGHT, `0 0 ${WIDTH} ${HEIGHT}`)),
  );

  app.get<Rendering>(
    '/backend/:region/storage/v1/render/image/public/covers/bay.svg',
    async ({ query }: FastifyRequest<Rendering>, reply) => {
      const width = Number(query.width ?? WIDTH);
      const height = Number(query.height ?? HEIGHT);
      const scale = Math.max(width / WIDTH, height / HEIGHT);
      const [seenWidth, seenHeight] = [width / scale, height / scale];
      const viewBox = [(WIDTH - seenWidth) / 2, (HEIGHT - seenHeight) / 2, seenWidth, seenHeight];
      return reply.type('image/svg+xml').send(draw(width, height, viewBox.join(' ')));
    },
  );
};

export default covers;
