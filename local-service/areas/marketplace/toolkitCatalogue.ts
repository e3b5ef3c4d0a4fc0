// Simulates the list of apps to connect with the assistant ("toolkits"), and their logos.

import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { appConnections } from '../../records/appConnections';
import { originOf } from '../../records/files';
import { TOOLKIT_CATEGORIES, TOOLKITS } from '../../records/toolkits';

/**
 * Query values arrive as text, which is why the route converts `page` and `pageSize` to numbers.
 */
type Listing = { Querystring: Partial<Record<'page' | 'pageSize' | 'search' | 'category', string>> };

/** The app chooses the colour of a nearly black logo, which would be invisible in the dark theme. */
const isNearlyBlack = (hex: string) => [...Buffer.from(hex, 'hex')].every((channel) => channel < 0x60);

const toolkitCatalogue: Area = (app, service) => {
  app.get<Listing>('/api/agent/toolkits', async (request) => {
    const { id } = (await service.senders.requireSession(request)).account;
    const { search = '', category } = request.query;
    const page = Number(request.query.page ?? 1);
    const pageSize = Number(request.query.pageSize ?? 24);
    // A missing or empty category lets every toolkit through, and so does an empty search, because
    // any text contains the empty string. Upper and lower case make no difference.
    const found = TOOLKITS.filter(
      (toolkit) =>
        (!category || toolkit.category === category) &&
        // The description also contains the name.
        toolkit.description.toLowerCase().includes(search.toLowerCase()),
    );
    // Pages count from 1: page 2 with 24 entries takes the indexes 24 to 47. Connections are
    // looked up just for the toolkits on this page. Without a connection, `isConnected` and
    // `isPending` are both false.
    const toolkits = found.slice((page - 1) * pageSize, page * pageSize).map((toolkit) => {
      const connection = appConnections(service).find(id, toolkit.slug);
      return {
        ...toolkit,
        logoUrl: `${originOf(request)}/logos/${toolkit.slug}.svg`,
        isConnected: connection?.isConnected === true,
        isPending: connection?.isConnected === false,
        connectedAccountId: connection?.connectedAccountId ?? null,
      };
    });
    // `total` counts the matches before the page is cut out. With 50 matches and 24 per page, page
    // 2 has more (48 < 50) and page 3 has not (72 > 50).
    return {
      toolkits,
      categoryTabs: TOOLKIT_CATEGORIES.map((id) => ({
        id,
        label: id === 'sport-outdoors' ? 'Sport & outdoors' : id,
      })),
      total: found.length,
      page,
      pageSize,
      hasMore: page * pageSize < found.length,
    };
  });

  app.get<{ Params: { name: string } }>('/logos/:name.svg', async (request, reply) => {
    // The icon package is loaded when a logo is first requested, not at the start. A toolkit's
    // slug must equal the icon's slug for its `logoUrl` to work.
    const icon = Object.values(await import('simple-icons')).find(
      (entry) => 'slug' in entry && entry.slug === request.params.name,
    );
    if (!icon || !('svg' in icon)) throw new ServiceError(404, 'not_found', 'There is no such logo');
    // The fill goes on the root element, from which the shapes inherit it. The hex value 181717
    // has channels of 24 and 23, below 96, so that logo stays unfilled; EA4335 starts with 234 and
    // gets its colour.
    const svg = isNearlyBlack(icon.hex) ? icon.svg : icon.svg.replace('<svg', `<svg fill="#${icon.hex}"`);
    return reply.type('image/svg+xml').send(svg);
  });
};

export default toolkitCatalogue;
