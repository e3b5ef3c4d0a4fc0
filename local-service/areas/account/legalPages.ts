// Short stand-ins for the hosted service's legal pages.

import { html, page } from '../../core/page';
import type { Area } from '../../core/service';

/**
 * The keys are the paths of the routes. The pages are built once, when the module loads.
 */
const texts = {
  '/privacy': page(
    'Privacy',
    html`<p>This is the local service. What you type stays in the memory of this computer and is gone when it stops.</p>`,
  ),
  '/terms': page(
    'Terms',
    html`<p>This is the local service, made for trying and testing Marrowtide. Be kind to it.</p>`,
  ),
};

const legalPages: Area = (app) => {
  // Adds a route for each entry, so a new page needs only a new entry in `texts`.
  for (const [path, text] of Object.entries(texts)) {
    app.get(path, async (_request, reply) => reply.type('text/html').send(text));
  }
};

export default legalPages;
