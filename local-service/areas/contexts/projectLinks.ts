/*
 * Tells the app which library projects are attached to a chat. A user created with the option
 * `attachedProjects: true` gets the same two fixed projects for whatever chat id is asked for, and
 * everybody else gets an empty list.
 */
import type { Area } from '../../core/service';

const ATTACHED = [
  {
    id: 'festival-site',
    title: 'Festival site',
    is_primary: true,
    site: { url: 'https://festival.example', status: 'live' },
  },
  { id: 'sketches', title: '', is_primary: false },
];

/** The library projects that are attached to a chat. */
const projectLinks: Area = (app, service) => {
  const usersWithProjects = new Set<string>();
  service.guide.userOption('attachedProjects: true', 'two library projects attached to each chat');
  service.onNewUser(({ id }, options) => options.attachedProjects === true && usersWithProjects.add(id));

  app.get('/api/chats/:id/project-links', async (request) => ({
    projects: usersWithProjects.has((await service.senders.signedIn(request)).account.id) ? ATTACHED : [],
  }));
};

export default projectLinks;
