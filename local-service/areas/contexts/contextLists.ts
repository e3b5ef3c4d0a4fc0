import type { Area } from '../../core/service';
import { community } from '../../records/community';
import { contexts } from '../../records/contexts';

const OWN = [
  { name: 'Harbour festival', icon: '🎪', color: '#f97316', document_count: 4 },
  { name: 'Boat papers', icon: '⛵', color: '#0ea5e9', document_count: 1 },
  { name: 'Brand voice', description: 'How we write to our guests' },
];

/** The contexts that a user can choose for a chat. */
const contextLists: Area = (app, service) => {
  const { projects, equipped } = contexts(service);
  const { publisher } = community(service);
  const published = projects.insert({
    user_id: publisher.id,
    creator_username: publisher.username,
    name: 'Coastal navigation',
    icon: '🧭',
    visibility: 'public',
    document_count: 12,
  });

  service.guide.wish('contexts: true', 'three contexts, and one of the community equipped');
  service.onNewUser(({ id: user_id }, wishes) => {
    if (!(wishes.contexts ?? wishes.workspace)) return;
    for (const context of OWN) projects.insert({ user_id, ...context });
    equipped.insert({ user_id, project_id: published.id });
  });

  app.get('/api/projects', async (request) => {
    const { account } = await service.senders.signedIn(request);
    const own = projects.rows(({ user_id }) => user_id === account.id);
    return { projects: own.map((project) => ({ ...project, access_source: 'owner' })) };
  });

  app.get('/api/contexts/equipped', async (request) => {
    const { account } = await service.senders.signedIn(request);
    const entries = equipped
      .rows(({ user_id }) => user_id === account.id)
      .flatMap(({ project_id }) => {
        const project = projects.find(({ id, visibility }) => id === project_id && visibility !== 'private');
        return project ? [{ project_id, project }] : [];
      });
    return { equipped: entries };
  });
};

export default contextLists;
