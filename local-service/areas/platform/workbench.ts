// Routes with which tests and developers create users and prepare situations, and the page `/local`, which documents
// all such routes.

import { randomBytes } from 'node:crypto';
import { scenesFor } from '../../assistant/scenes';
import type { Docs } from '../../core/docs';
import { html, page } from '../../core/page';
import { readFields, readText } from '../../core/read';
import type { Area } from '../../core/service';

const workbench: Area = (app, service) => {
  const { docs } = service;

  docs.describeUserOption('email, password, name, region: "sg" | "in"', 'made up unless given');
  docs.describeUserOption(
    'confirmed: false, providers: ["google"], tokenLifetime',
    'how they sign in; the last in seconds',
  );
  docs.describeUserOption('workspace: true', 'with the contents of the ready account');
  app.post('/local/users', async (request) => {
    const name = randomBytes(5).toString('hex');
    const options = { email: `${name}@example.test`, password: `tide-${name}`, ...readFields(request.body) };
    const { id, email, region } = service.memory.writeWithoutLag(() => service.createUser(options));
    return { id, email, region, password: options.password };
  });

  docs.describeRoute('GET /local/mails?to=', 'the mails “sent” to an address, with their links');
  app.get<{ Querystring: { to?: string } }>('/local/mails', async (request) =>
    service.mails.to(request.query.to ?? ''),
  );

  docs.describeRoute('POST /local/broadcasts', '{topic: "user:ID:notifications", event, payload}');
  app.post('/local/broadcasts', async (request) => {
    const { topic, event, payload } = readFields(request.body);
    service.realtime.broadcast(readText(topic), readText(event), readFields(payload));
    return {};
  });

  app.get('/local', async (_request, reply) => reply.type('text/html').send(docsPage(docs)));
};

const listScenes = (isAgent: boolean) =>
  scenesFor(isAgent)
    .filter(({ onlyIn }) => !isAgent || onlyIn === 'agent')
    .map(
      ({ triggerWords, description }) => html`<li><b>${triggerWords.join(', ')}</b> – ${description}</li>`,
    );

const listEntries = (entries: Docs['routes']) =>
  entries.map(({ name, meaning }) => html`<dt><code>${name}</code></dt><dd>${meaning}</dd>`);

const docsPage = ({ userOptions, routes }: Docs) =>
  page(
    'The local service',
    html`<p>It stands in for Marrowtide's hosted service. Everything is kept in memory. These calls are for tests and for trying things out.</p>
<h2>Users</h2>
<p><code>POST /local/users</code> makes one and answers <code>{id, email, password, region}</code>. Its body may have these options:</p>
<dl>${listEntries(userOptions)}</dl>
<h2>Situations</h2>
<dl>${listEntries(routes)}</dl>
<p>A lane is a name that a test makes up for its signed-out requests. They carry it in the header <code>x-local-lane</code>, or their address begins with <code>/lane/NAME</code>.</p>
<h2>The assistant</h2>
<p>It plays scenes. The first of these words in a message picks one; “help” lists them in a chat. A new scene is an entry in a file of <code>assistant/scenes</code>, nothing else.</p>
<ul>${listScenes(false)}</ul>
<p>In agent mode there are also:</p>
<ul>${listScenes(true)}</ul>`,
  );

export default workbench;
