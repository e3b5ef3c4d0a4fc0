// Routes with which tests and developers create users and prepare situations, and the page `/local`, which documents
// all such routes.

import { randomBytes } from 'node:crypto';
import { scenesFor } from '../../assistant/scenes';
import type { Guide } from '../../core/guide';
import { html, page } from '../../core/page';
import { readFields, readText } from '../../core/read';
import type { Area } from '../../core/service';

const workbench: Area = (app, service) => {
  const { guide } = service;

  guide.userOption('email, password, name, region: "sg" | "in"', 'made up unless given');
  guide.userOption(
    'confirmed: false, providers: ["google"], tokenLifetime',
    'how they sign in; the last in seconds',
  );
  guide.userOption('workspace: true', 'with the contents of the ready account');
  app.post('/local/users', async (request) => {
    const name = randomBytes(5).toString('hex');
    const options = { email: `${name}@example.test`, password: `tide-${name}`, ...readFields(request.body) };
    const { id, email, region } = service.past.writeOldData(() => service.createUser(options));
    return { id, email, region, password: options.password };
  });

  guide.call('GET /local/mails?to=', 'the mails “sent” to an address, with their links');
  app.get<{ Querystring: { to?: string } }>('/local/mails', async (request) =>
    service.mails.to(request.query.to ?? ''),
  );

  guide.call('POST /local/broadcasts', '{topic: "user:ID:notifications", event, payload}');
  app.post('/local/broadcasts', async (request) => {
    const { topic, event, payload } = readFields(request.body);
    service.realtime.broadcast(readText(topic), readText(event), readFields(payload));
    return {};
  });

  app.get('/local', async (_request, reply) => reply.type('text/html').send(guidePage(guide)));
};

const listScenes = (isAgent: boolean) =>
  scenesFor(isAgent)
    .filter(({ only }) => !isAgent || only === 'agent')
    .map(({ words, shows }) => html`<li><b>${words.join(', ')}</b> – ${shows}</li>`);

const listEntries = (entries: Guide['calls']) =>
  entries.map(({ name, meaning }) => html`<dt><code>${name}</code></dt><dd>${meaning}</dd>`);

const guidePage = ({ userOptions, calls }: Guide) =>
  page(
    'The local service',
    html`<p>It stands in for Marrowtide's hosted service. Everything is kept in memory. These calls are for tests and for trying things out.</p>
<h2>Users</h2>
<p><code>POST /local/users</code> makes one and answers <code>{id, email, password, region}</code>. Its body may have these options:</p>
<dl>${listEntries(userOptions)}</dl>
<h2>Situations</h2>
<dl>${listEntries(calls)}</dl>
<p>A lane is a name that a test makes up for its signed-out requests. They carry it in the header <code>x-local-lane</code>, or their address begins with <code>/lane/NAME</code>.</p>
<h2>The assistant</h2>
<p>It plays scenes. The first of these words in a message picks one; “help” lists them in a chat. A new scene is an entry in a file of <code>assistant/scenes</code>, nothing else.</p>
<ul>${listScenes(false)}</ul>
<p>In agent mode there are also:</p>
<ul>${listScenes(true)}</ul>`,
  );

export default workbench;
