import type { FastifyRequest } from 'fastify';
import { html, page } from '../../core/page';
import { readFields, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { type PublishedArtifact, publishedArtifacts } from '../../records/publishedArtifacts';
import { memberships } from '../account/organisations';

type ArtifactRoute = { Params: { token: string } };

/** Made up: the app shares no address on a private network. */
const SITES_DOMAIN = 'sites.marrowtide.example';

/** A page is its author's code, and this is the app's origin too: it runs in an origin of its own. */
const SANDBOX = 'sandbox allow-scripts';

function render({ title, type, code }: PublishedArtifact) {
  if (type === 'html') return code;
  return page(
    title,
    type === 'svg'
      ? html`<img alt="" src="data:image/svg+xml,${encodeURIComponent(code)}">`
      : html`<pre>${code}</pre>`,
  );
}

/** Publishing an artifact, changing who sees it, and its page. */
const publishing: Area = (app, service) => {
  const artifacts = publishedArtifacts(service);
  const userOf = async (request: FastifyRequest) => (await service.senders.signedIn(request)).account.id;

  function readChoices(userId: string, body: unknown): Partial<PublishedArtifact> {
    const { visibility, category, tags } = readFields(body);
    if (visibility !== undefined && !['unlisted', 'public', 'private'].includes(readText(visibility)))
      throw new ServiceError(400, 'INVALID_VISIBILITY', 'There is no such visibility');
    if (visibility === 'public' && memberships(service).get(userId)?.restrict_public_sharing)
      throw new ServiceError(403, 'PUBLIC_SHARING_ENTERPRISE_BLOCKED', 'Public sharing is turned off');
    return {
      ...(visibility !== undefined && { visibility: readText(visibility) }),
      ...(category !== undefined && { category: readText(category, 'other') }),
      ...(tags !== undefined && { tags: readTexts(tags) }),
    };
  }

  app.post('/api/canvas/artifacts', async (request, reply) => {
    const user_id = await userOf(request);
    const { title, type, code, workspaceProjectId } = readFields(request.body);
    const { token } = artifacts.insert({
      ...readChoices(user_id, request.body),
      user_id,
      title: readText(title),
      type: readText(type, 'code'),
      code: readText(code),
    });
    const slug = `site-${token.slice(0, 6)}`;
    const site = workspaceProjectId ? { slug, url: `https://${slug}.${SITES_DOMAIN}/` } : undefined;
    return reply.code(201).send({ token, url: `${request.protocol}://${request.host}/a/${token}`, site });
  });

  app.patch<ArtifactRoute>('/api/canvas/artifacts/:token', async (request) => {
    const userId = await userOf(request);
    const [changed] = artifacts.update(
      ({ token, user_id }) => token === request.params.token && user_id === userId,
      readChoices(userId, request.body),
    );
    if (!changed) throw new ServiceError(404, 'ARTIFACT_NOT_FOUND', 'There is no such artifact');
    return { token: changed.token };
  });

  app.get<ArtifactRoute>('/a/:token', async (request, reply) => {
    const artifact = artifacts.find(({ token }) => token === request.params.token);
    const visitorId = (await service.senders.find(request))?.account.id ?? '';
    const isOpen =
      artifact?.visibility === 'enterprise'
        ? memberships(service).has(visitorId)
        : artifact?.visibility !== 'private';
    reply.type('text/html; charset=utf-8').header('content-security-policy', SANDBOX);
    if (!artifact || !(isOpen || artifact.user_id === visitorId))
      return reply
        .code(404)
        .send(page('Not available', html`<p>This page is private, or there is none.</p>`));

    artifacts.update(({ token }) => token === artifact.token, { view_count: artifact.view_count + 1 });
    return render(artifact);
  });
};

export default publishing;
