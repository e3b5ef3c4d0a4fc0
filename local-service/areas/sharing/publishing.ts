// Simulates publishing a document or page of the canvas ("artifact"), and its public address.

import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { html, Markup, page } from '../../core/page';
import { readFields, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { canvasDrafts } from '../../records/canvasDrafts';
import { conversations } from '../../records/conversations';
import { originOf } from '../../records/files';
import { pageStorages } from '../../records/pageStorages';
import { type PublishedArtifact, publishedArtifacts } from '../../records/publishedArtifacts';
import { memberships } from '../account/organisations';

type ArtifactRoute = { Params: { token: string } };

/** The app refuses to share addresses on a private network, such as this service's. */
const SITES_DOMAIN = 'sites.marrowtide.example';

/** Without the sandbox, the code of a published page could read the app's data. */
const SANDBOX = 'sandbox allow-scripts';

/**
 * Accepts undefined, so callers can pass the result of a lookup that found nothing and get null.
 */
function siteOf(artifact?: PublishedArtifact) {
  // Only an artifact from a project of several files (`workspace_id`) has a website of its own.
  if (!artifact?.workspace_id) return null;
  // A token starting with `a1b2c3d4` gives the slug `site-a1b2c3`, so the same artifact has the
  // same address in every response.
  const slug = `site-${artifact.token.slice(0, 6)}`;
  return { slug, url: `https://${slug}.${SITES_DOMAIN}/`, status: 'live' };
}

/**
 * The code of an `html` artifact goes out unchanged and relies on the sandbox header that the page
 * route sets. Types other than `html`, `svg` and `markdown` are shown as plain source text.
 */
async function render({ title, type, code }: PublishedArtifact) {
  if (type === 'html') return code;
  // Inside an `img`, a browser doesn't run an SVG's scripts. The encoding also keeps a `#` in the
  // code from cutting the address short and a double quote from ending the attribute.
  if (type === 'svg')
    return page(title, html`<img alt="" src="data:image/svg+xml,${encodeURIComponent(code)}">`);
  if (type !== 'markdown') return page(title, html`<pre>${code}</pre>`);
  // Loaded when the first Markdown page is shown; later imports get the same module from the
  // cache.
  const { default: MarkdownIt } = await import('markdown-it');
  // HTML in the Markdown is shown as text.
  return page(title, new Markup(new MarkdownIt().render(code)));
}

const publishing: Area = (app, service) => {
  const artifacts = publishedArtifacts(service);
  /** Cookies by artifact token. The browser that published a page can open it even if it is private. */
  const ownerCookies = new Map<string, string>();
  const userIdOf = async (request: FastifyRequest) =>
    (await service.senders.requireSession(request)).account.id;

  // Serves both publishing and changing. It returns just the fields that the body contains, so an
  // update leaves the others as they were.
  function readChoices(userId: string, body: unknown): Partial<PublishedArtifact> {
    const { visibility, category, tags } = readFields(body);
    // The value `enterprise` is refused here, although the page route knows how to handle it.
    if (visibility !== undefined && !['unlisted', 'public', 'private'].includes(readText(visibility)))
      throw new ServiceError(400, 'INVALID_VISIBILITY', 'There is no such visibility');
    // Only `public` is blocked for a restricted member; `unlisted` and `private` still pass.
    if (visibility === 'public' && memberships(service).get(userId)?.restrict_public_sharing)
      throw new ServiceError(403, 'PUBLIC_SHARING_ENTERPRISE_BLOCKED', 'Public sharing is turned off');
    // Spreading `false` adds no key, so a missing field is left out instead of being set to
    // undefined.
    return {
      ...(visibility !== undefined && { visibility: readText(visibility) }),
      ...(category !== undefined && { category: readText(category, 'other') }),
      ...(tags !== undefined && { tags: readTexts(tags) }),
    };
  }

  app.post('/api/canvas/artifacts', async (request, reply) => {
    const user_id = await userIdOf(request);
    const { title, type, code, chatId, workspaceProjectId } = readFields(request.body);
    // `readChoices` runs before the insertion, so an invalid or forbidden visibility throws while
    // nothing has been stored yet.
    const artifact = artifacts.insert({
      ...readChoices(user_id, request.body),
      user_id,
      title: readText(title),
      type: readText(type, 'code'),
      code: readText(code),
      workspace_id: readText(workspaceProjectId),
    });
    const { token } = artifact;
    // Each artifact starts with an empty storage under its own token, ready before the page's
    // address is sent.
    pageStorages(service).set(token, new Map());
    // The owner is compared too, so the id of another user's chat causes no snapshot there.
    // Publishing succeeds even when no chat matches.
    const chat = conversations(service).chats.find((row) => row.id === chatId && row.user_id === user_id);
    if (chat) canvasDrafts(service).takeSnapshot(chat.id, 'artifact_published');
    // The whole `name=value` pair is kept, because the page route compares it with whole pairs
    // from the request. All these cookies are named `owner`, but each has the path of its page, so
    // publishing a second page doesn't overwrite the first one's cookie.
    const cookie = `owner=${randomUUID()}`;
    ownerCookies.set(token, cookie);
    reply.header('set-cookie', `${cookie}; Path=/a/${token}; HttpOnly; SameSite=Lax`);
    return reply.code(201).send({ token, url: `${originOf(request)}/a/${token}`, site: siteOf(artifact) });
  });

  app.get<{ Params: { id: string } }>('/api/workspaces/:id/publish', async (request) => {
    const userId = await userIdOf(request);
    // A project can be published repeatedly, each time as a new artifact. The last row decides the
    // site, and a project without any gives null.
    const published = artifacts.rows(
      ({ workspace_id, user_id }) => workspace_id === request.params.id && user_id === userId,
    );
    return { site: siteOf(published.at(-1)) };
  });

  app.patch<ArtifactRoute>('/api/canvas/artifacts/:token', async (request) => {
    const userId = await userIdOf(request);
    // The filter includes the owner, so another user's artifact is answered with the same 404 as
    // an unknown token. The choices are checked first, so a bad visibility fails with its own
    // error even for an unknown token.
    const [changed] = artifacts.update(
      ({ token, user_id }) => token === request.params.token && user_id === userId,
      readChoices(userId, request.body),
    );
    if (!changed) throw new ServiceError(404, 'ARTIFACT_NOT_FOUND', 'There is no such artifact');
    return { token: changed.token };
  });

  app.get<ArtifactRoute>('/a/:token', async (request, reply) => {
    const artifact = artifacts.find(({ token }) => token === request.params.token);
    // Visitors may be signed out, so this looks for a session without demanding one.
    const visitorId = (await service.senders.findSession(request))?.account.id ?? '';
    // Only a sample can have the visibility "enterprise".
    const isOpenToVisitor =
      artifact?.visibility === 'enterprise'
        ? memberships(service).has(visitorId)
        : artifact?.visibility !== 'private';
    // Either the publisher's session or the cookie from publishing is enough. For an unknown token
    // there is no stored cookie, and no pair from the header equals undefined.
    const isOwner =
      artifact?.user_id === visitorId ||
      request.headers.cookie?.split('; ').some((cookie) => cookie === ownerCookies.get(request.params.token));
    // Set before the access check, so the 404 page carries the same headers as a published one.
    reply.type('text/html; charset=utf-8').header('content-security-policy', SANDBOX);
    if (!artifact || !(isOpenToVisitor || isOwner))
      return reply
        .code(404)
        .send(page('Not available', html`<p>This page is private, or there is none.</p>`));

    // Every page that is shown counts, including the owner's own visits; refused ones don't.
    artifacts.update(({ token }) => token === artifact.token, { view_count: artifact.view_count + 1 });
    return render(artifact);
  });
};

export default publishing;
