/*
 * Offers routes under `/local` that make users, show their mails and send realtime events, and a
 * page that explains these and other calls. The handlers keep no state of their own: they turn the
 * fields of a request into a call on the shared `service` and return what the caller needs next.
 * The page doesn't depend on the request. It is put together once, when the module loads, from
 * fixed text and the lists of scenes.
 */
import { randomBytes } from 'node:crypto';
import { scenesFor } from '../../assistant/scenes';
import { html, page } from '../../core/page';
import { readFields, readText } from '../../core/read';
import type { Area } from '../../core/service';

/** What tests and people use to prepare a situation and to look behind the scenes. */
const workbench: Area = (app, service) => {
  app.post('/local/users', async (request) => {
    const name = randomBytes(5).toString('hex');
    // The request's fields come last, so they replace the generated email and password, and all
    // others reach `createUser` as options. An empty request is enough for a user with a random
    // name of ten hex digits.
    const wishes = { email: `${name}@example.test`, password: `tide-${name}`, ...readFields(request.body) };
    const { id, email, region } = service.createUser(wishes);
    // The password is taken from `wishes`, so that a test can sign in even if it was generated
    // here.
    return { id, email, region, password: wishes.password };
  });

  app.get<{ Querystring: { to?: string } }>('/local/mails', async (request) =>
    service.mails.to(request.query.to ?? ''),
  );

  app.post('/local/broadcasts', async (request) => {
    const { topic, event, payload } = readFields(request.body);
    service.realtime.broadcast(readText(topic), readText(event), readFields(payload));
    return {};
  });

  app.get('/local', async (_request, reply) => reply.type('text/html').send(guide));
};

/**
 * Agent mode lists just the scenes that are marked for it, because the page shows this list as an
 * addition to the first one. `guide` calls this function while the module loads, so it has to be
 * defined above it.
 */
const listScenes = (isAgent: boolean) =>
  scenesFor(isAgent)
    .filter(({ only }) => !isAgent || only === 'agent')
    .map(({ words, shows }) => html`<li><b>${words.join(', ')}</b> – ${shows}</li>`);

/**
 * The description of the calls is written by hand and has to be kept in step with the routes and
 * user options. The lists of scenes follow `scenesFor` by themselves.
 */
const guide = page(
  'The local service',
  html`<p>It stands in for Marrowtide's hosted service. Everything is kept in memory. These calls are for tests and for trying things out:</p>
<pre>${`POST /local/users          makes a user and answers {id, email, password, region}
  email, password, region "sg" | "in", name, profile {columns}, models [...]
  enterprise {name, policies, restrict_public_sharing}
  devices {limit, others: ["Pixel 9"]}     others are signed in already
  confirmed false, providers ["google"], tokenLifetime (seconds)
  consent false, onboarding "completed" | "skipped" | "needed"
  workspace true                           with the contents of the ready account
  history {chats: 1000, messages: 500}     so many chats, the newest with so many messages
  pace 0                                   the assistant talks without pauses

POST /local/faults         lets coming requests fail
  for            a user's id or address, or a lane; without it everybody
  method, path   the start of the address: "/backend/sg/auth/v1/token?grant_type=refresh"
  times          1 unless told otherwise
  delay          milliseconds before the answer
  cut            milliseconds until the connection breaks, 0 for no answer at all
  expireToken    true: the request's access token is no longer accepted
  status         with code and message, instead of the real answer
DELETE /local/faults?for=  lifts what is left of them

GET  /local/mails?to=      the mails "sent" to an address, with their links
PUT  /local/health         {for, affectedFeatures: [{feature, status: "outage"}]}
PUT  /local/mobile-config  {for, androidStoreUrl, androidMinVersionCode, ...}
POST /local/broadcasts     {topic: "user:ID:notifications", event, payload}

A lane is a name that a test makes up for its signed-out requests. They carry it in the
header x-local-lane, or their address begins with /lane/NAME.`}</pre>
<h2>The assistant</h2>
<p>It plays scenes. The first of these words in a message picks one; “help” lists them in a chat. A new scene is an entry in <code>assistant/scenes</code>, nothing else.</p>
<ul>${listScenes(false)}</ul>
<p>In agent mode there are also:</p>
<ul>${listScenes(true)}</ul>`,
);

export default workbench;
