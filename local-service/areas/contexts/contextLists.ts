// Simulates the routes for a user's contexts. The database calls a context a "project".

import { readFields, readNumber, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { now } from '../../core/time';
import { contexts } from '../../records/contexts';
import { files } from '../../records/files';
import { access, type ContextRoute } from '../../records/knowledge/access';
import { documents } from '../../records/knowledge/documents';
import {
  FESTIVAL_TEXTS,
  numberedNotes,
  processedDaysAgo,
  samplePdf,
  samplePicture,
} from '../../records/knowledge/samples';

/** A request to delete a context removes at most this many documents. The app then repeats it. */
const DELETED_AT_ONCE = 500;

/**
 * The sample contexts made here are used elsewhere by name: `brandKits` looks for "Brand voice"
 * and `contextCollaboration` for "Harbour festival". Rename them in both places.
 */
const contextLists: Area = (app, service) => {
  const { projects, equipped } = contexts(service);
  const { requireContext, describe, accessOf, sharingOf } = access(service);
  const store = documents(service);

  service.docs.describeTestUserOption(
    // `communityContexts` adds the last one. To "equip" a context is to add another user's to one's own.
    'contexts: true',
    'three contexts of the user’s own, and one of the community that the user has equipped',
  );
  service.docs.describeTestUserOption('documents: 2000', 'a context "Logbooks" with 2000 documents');
  service.docs.describeTestUserOption('otherDocuments: 50', 'a context "Diaries" with 50 documents');
  service.onNewUser(({ id: user_id }, options) => {
    // This loop runs before the check for sample data, so the two large contexts can be asked for
    // on their own, without the other samples.
    for (const [name, documentCount] of Object.entries({
      Logbooks: options.documents,
      Diaries: options.otherDocuments,
    })) {
      // 0 is the fallback for a missing option, and a count of 0 creates no context at all.
      // `documents: 2000` alone gives "Logbooks" with 2000 notes and no "Diaries".
      const count = readNumber(documentCount, 0);
      if (count) store.add(projects.insert({ user_id, name }).id, ...numberedNotes(count));
    }
    // The option `workspace` asks for the sample data of the ready account.
    if (!(options.contexts ?? options.workspace)) return;

    // Stores the file for the new user and returns the values for a document that points to it.
    // Such a document is given no text of its own.
    const withFile = (name: string, mimeType: string, bytes: Buffer) => ({
      name,
      file: files(service).add(user_id, name, mimeType, bytes),
      ...processedDaysAgo(9),
    });
    const festival = projects.insert({ user_id, name: 'Harbour festival', icon: '🎪', color: '#f97316' });
    // The texts go in first. `contextCollaboration` takes the first document of this context as
    // the festival's programme, so the order matters.
    store.add(
      festival.id,
      ...FESTIVAL_TEXTS,
      withFile('Permit.pdf', 'application/pdf', samplePdf('Permit for the quay')),
      withFile('Flag colour.png', 'image/png', samplePicture()),
    );
    const papers = projects.insert({ user_id, name: 'Boat papers', icon: '⛵', color: '#0ea5e9' });
    store.add(papers.id, {
      // The word "broken" in the name gives the document the status "failed".
      name: 'Insurance, broken scan.txt',
      text: 'Insured until next May.',
      ...processedDaysAgo(4),
    });
    const voice = projects.insert({
      user_id,
      name: 'Brand voice',
      description: 'How we write to our guests',
    });
    // The option `contexts` stops here and leaves "Brand voice" without documents or instructions.
    // Only the ready account gets both.
    if (!options.workspace) return;
    store.add(voice.id, {
      name: 'Letter to a first guest.md',
      text: 'Dear guest, the first boat leaves at 07:20. Come ten minutes early, and bring a coat.',
      ...processedDaysAgo(12),
    });
    projects.update(({ id }) => id === voice.id, {
      instructions_list: ['Write short sentences, in British spelling.', 'Give times by the 24-hour clock.'],
    });
  });

  app.get('/api/projects', async (request) => {
    const { account } = await service.senders.requireSession(request);
    // `accessOf` gives null when the user has no access. The empty text then stands in for the
    // source, matches neither word, and the context is left out.
    const listed = projects.rows((project) =>
      // Only the user's own contexts, and those to which they were invited by email.
      ['owner', 'direct'].includes(accessOf(account, project)?.source ?? ''),
    );
    return { projects: listed.map((project) => describe(account, project)) };
  });

  app.post('/api/projects', async (request, reply) => {
    const { account } = await service.senders.requireSession(request);
    const { name, description, icon, color } = readFields(request.body);
    if (!readText(name).trim()) throw new ServiceError(400, 'INVALID_NAME', 'A context needs a name');
    // The name is trimmed only for the check above and is stored as sent. An empty description,
    // icon or colour is stored as null.
    const project = projects.insert({
      user_id: account.id,
      name: readText(name),
      description: readText(description) || null,
      icon: readText(icon) || null,
      color: readText(color) || null,
    });
    return reply.code(201).send({ project: describe(account, project) });
  });

  app.get<ContextRoute>('/api/projects/:id', async (request) => {
    const { account, project } = await requireContext(request);
    return { project: describe(account, project) };
  });

  app.patch<ContextRoute>('/api/projects/:id', async (request) => {
    const { project, log } = await requireContext(request, 'edit');
    // The sent list replaces the stored one as a whole, so the app has to send the instructions it
    // wants to keep too. Other fields in the body are ignored.
    const instructions_list = readTexts(readFields(request.body).instructions_list);
    log('instruction_updated');
    return {
      project: projects.update(({ id }) => id === project.id, { instructions_list, updated_at: now() })[0],
    };
  });

  app.delete<ContextRoute>('/api/projects/:id', async (request, reply) => {
    // Two checks in a row: the right to manage opens the route, but a member who has that right
    // without being the owner is still refused below.
    const { account, project } = await requireContext(request, 'manage');
    if (project.user_id !== account.id)
      throw new ServiceError(403, 'FORBIDDEN', 'Only its owner deletes a context');
    // Keeps what comes after the first 500 documents. With 2000 documents, three requests leave
    // 1500, 1000 and 500 and answer 202. The fourth leaves none and goes on to delete the context.
    // Exactly 500 documents take a single request.
    const remaining = store.documentsOf(project.id).slice(DELETED_AT_ONCE);
    store.replace(project.id, remaining);
    if (remaining.length > 0)
      return reply.code(202).header('retry-after', '0').send({ pending: true, deletedRows: DELETED_AT_ONCE });
    // Reached only when no documents are left. Until then the context keeps its row, because the
    // app's repeated request has to find it again and pass the same checks.
    sharingOf(project.id).collaborators = [];
    // Removes the context from the lists of users who had equipped it, so no row in `equipped`
    // points to a context that is gone.
    equipped.remove(({ project_id }) => project_id === project.id);
    projects.remove(({ id }) => id === project.id);
    return { success: true };
  });
};

export default contextLists;
