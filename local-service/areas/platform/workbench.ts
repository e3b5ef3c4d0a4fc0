// Routes for tests and developers, such as the one that creates users, and the page `/local`, which documents all such
// routes.

import { randomBytes } from 'node:crypto';
import { scenesFor } from '../../assistant/scenes';
import type { Docs } from '../../core/docs';
import { html, page } from '../../core/page';
import { readFields, readText } from '../../core/read';
import type { Area } from '../../core/service';

/**
 * Registers the HTTP routes through which a test creates a user, reads stored mails and sends a
 * realtime message. Next to the routes, it hands descriptions of them and of the options for users
 * to the shared `docs`. The page at `/local` is built from `docs` on each request, so its lists
 * come from those descriptions instead of a second, handwritten copy.
 */
const workbench: Area = (app, service) => {
  const { docs } = service;

  docs.describeTestUserOption(
    'email, password, name, region: "sg" | "in"',
    'by default, a random address and password, and the region "sg"',
  );
  docs.describeTestUserOption(
    'confirmed: false, providers: ["google"], tokenLifetime',
    'whether the email address is confirmed, how the user signs in, and for how many seconds an access token is valid',
  );
  docs.describeTestUserOption(
    'workspace: true',
    'the sample data of the account that the service prints when it starts',
  );
  app.post('/local/users', async (request) => {
    const name = randomBytes(5).toString('hex');
    const options = { email: `${name}@example.test`, password: `tide-${name}`, ...readFields(request.body) };
    const { id, email, region } = service.memory.writeWithoutLag(() => service.createUser(options));
    // The password comes from `options`, not from the created user. A test that left it out learns
    // the random one here, and needs it to sign in.
    return { id, email, region, password: options.password };
  });

  docs.describeTestRoute(
    'GET /local/mails?to=',
    'the mails to this address, with their links; the service stores mails instead of sending them',
  );
  // Without `to`, the lookup is for an empty address.
  app.get<{ Querystring: { to?: string } }>('/local/mails', async (request) =>
    service.mails.to(request.query.to ?? ''),
  );

  docs.describeTestRoute(
    'POST /local/broadcasts',
    '{topic: "user:ID:notifications", event, payload}: sends a realtime message',
  );
  app.post('/local/broadcasts', async (request) => {
    const { topic, event, payload } = readFields(request.body);
    service.realtime.broadcast(readText(topic), readText(event), readFields(payload));
    return {};
  });

  app.get('/local', async (_request, reply) => reply.type('text/html').send(docsPage(docs)));
};

/**
 * For a chat, `!isAgent` is true, so the filter keeps every scene that `scenesFor` returns.
 */
const listScenes = (isAgent: boolean) =>
  scenesFor(isAgent)
    // The list for agent mode leaves out the scenes that every chat has.
    .filter(({ onlyIn }) => !isAgent || onlyIn === 'agent')
    .map(
      ({ triggerWords, description }) => html`<li><b>${triggerWords.join(', ')}</b> – ${description}</li>`,
    );

/**
 * This also renders the options for users, so both lists in `Docs` need entries with a `name` and
 * a `meaning`.
 */
const listEntries = (entries: Docs['routes']) =>
  entries.map(({ name, meaning }) => html`<dt><code>${name}</code></dt><dd>${meaning}</dd>`);

/**
 * The parts nested here are results of `html` themselves, so their tags become part of the page.
 */
const docsPage = ({ userOptions, routes }: Docs) =>
  page(
    'The local service',
    html`<p>It simulates Marrowtide's hosted service, for tests and development. All data is in memory, and is lost when the service stops.</p>
<h2>Users</h2>
<p><code>POST /local/users</code> creates a user, and returns <code>{id, email, password, region}</code>. The body can contain these options:</p>
<dl>${listEntries(userOptions)}</dl>
<h2>Other requests for tests</h2>
<p><code>for</code> says who is affected: a user's id or email address, or a lane. Without it, everybody is. Some requests only accept a user's id.</p>
<p>A lane is a name that a test gives to its signed-out requests, in the header <code>x-local-lane</code> or at the start of the address: <code>/lane/NAME/api/…</code></p>
<dl>${listEntries(routes)}</dl>
<h2>The assistant</h2>
<p>The simulated assistant uses no model. It has scripted replies, called scenes, and the first of these words in a message decides which one it plays. In a chat, “help” lists them. To add a scene, add an entry to a file in <code>local-service/assistant/scenes</code>.</p>
<ul>${listScenes(false)}</ul>
<p>Only in agent mode, in which the assistant works with connected apps:</p>
<ul>${listScenes(true)}</ul>`,
  );

export default workbench;
