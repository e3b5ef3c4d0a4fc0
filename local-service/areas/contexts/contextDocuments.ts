// Simulates the routes for a context's documents. The database calls a context a "project".

import type { FastifyRequest } from 'fastify';
import { readSentFile, readSentText } from '../../core/bodies';
import { html } from '../../core/page';
import { readFields, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { contexts } from '../../records/contexts';
import { conversations } from '../../records/conversations';
import { files, originOf, type StoredFile } from '../../records/files';
import { access, type ContextRoute } from '../../records/knowledge/access';
import { type Document, describeDocument, documents, statusOf } from '../../records/knowledge/documents';

/**
 * Limits how many bytes of a file are decoded to text. The stored file itself isn't shortened.
 */
const PREVIEW_BYTES = 100_000;

/**
 * Row 0 is falsy, so the first line becomes the header cells. For "a,b" followed by "1,2", the
 * first row has two `th` cells and the second two `td` cells. Lines are cut at each comma, with no
 * special meaning for quotes.
 */
const toHtmlTable = (csv: string) =>
  html`<table>${csv.split('\n').map((line, row) => html`<tr>${line.split(',').map((cell) => (row ? html`<td>${cell}</td>` : html`<th>${cell}</th>`))}</tr>`)}</table>`
    .text;

/** PDF, Word and Excel files stay without text. */
const fromFile = (name: string, file: StoredFile) => ({
  name,
  file,
  text: /\.(pdf|docx?|xlsx?)$/i.test(name) ? '' : (file.bytes?.toString('utf8', 0, PREVIEW_BYTES) ?? ''),
});

const contextDocuments: Area = (app, service) => {
  const { requireContext, hasRight } = access(service);
  const store = documents(service);

  // Searches one context only, so the id of a document elsewhere gives a 404. So does a request
  // without an id, since undefined equals no document's id.
  function requireDocument(projectId: string, documentId?: string) {
    const document = store.documentsOf(projectId).find(({ id }) => id === documentId);
    if (!document) throw new ServiceError(404, 'NOT_FOUND', 'There is no such document');
    return document;
  }

  // Accepts three kinds of body: a form with the file itself, fields with the `storagePath` of a
  // file that is stored already, or fields with plain `content`. In the first two cases `fromFile`
  // works out the text.
  async function readNewDocument(request: FastifyRequest, userId: string) {
    if (request.body instanceof FormData) {
      const { name, mimeType, bytes } = await readSentFile(request);
      // The document can take the form's `name`, while the file is stored under its own.
      return fromFile(readSentText(request, 'name', name), files(service).add(userId, name, mimeType, bytes));
    }
    const { name, storagePath, content } = readFields(request.body);
    // The user's id goes along with the path, so the lookup is made for this user and not by path
    // alone.
    if (storagePath) return fromFile(readText(name), files(service).require(userId, readText(storagePath)));
    return { name: readText(name), text: readText(content) };
  }

  app.get<ContextRoute<'limit' | 'q' | 'status' | 'cursor'>>(
    '/api/projects/:id/documents',
    async (request) => {
      const { project, seesDocuments } = await requireContext(request);
      // "rag_only": the assistant may use the documents, but the user can't see them.
      if (!seesDocuments) return { documents: [], rag_only: true };
      const { limit = 50, q = '', status, cursor = 0 } = request.query;
      const all = store.documentsOf(project.id);
      // Each word must occur in the name, in any order and any case: "tide may" finds "May
      // tides.csv". An empty search splits into one empty word, which occurs in every name, so
      // nothing is filtered out.
      const words = q.toLowerCase().split(' ');
      const matches = (document: Document) =>
        words.every((word) => document.name.toLowerCase().includes(word)) &&
        // The app's filter says "ready" for "completed".
        (!status || statusOf(document) === (status === 'ready' ? 'completed' : status));
      const found = all.filter(matches);
      // The cursor is an index into the matches, as text. With 120 matches and a limit of 50, the
      // pages return "50", then "100", then null. `total` and `hasProcessing` look at the whole
      // context, whatever the filter or the page.
      const end = Number(cursor) + Number(limit);
      return {
        documents: found.slice(Number(cursor), end).map(describeDocument),
        nextCursor: end < found.length ? String(end) : null,
        total: all.length,
        matching: found.length,
        hasProcessing: all.some((document) => statusOf(document) === 'processing'),
      };
    },
  );

  app.post<ContextRoute>('/api/projects/:id/documents', async (request, reply) => {
    const { account, project, log } = await requireContext(request, 'edit');
    // `add` returns the documents it added. One was passed in, so the first is the new one.
    const [document] = store
      .add(project.id, await readNewDocument(request, account.id))
      .map(describeDocument);
    log('document_added');
    return reply.code(201).send({ document });
  });

  app.delete<ContextRoute<'documentId'>>('/api/projects/:id/documents', async (request) => {
    const { project, log } = await requireContext(request, 'edit');
    const document = requireDocument(project.id, request.query.documentId);
    // The list is written back without the one document. The comparison is by object and not by
    // id, so it relies on `documentsOf` returning the same objects in both calls.
    store.replace(
      project.id,
      store.documentsOf(project.id).filter((other) => other !== document),
    );
    log('document_removed');
    return { success: true };
  });

  app.post<ContextRoute>('/api/projects/:id/documents/:part/reprocess', async (request) => {
    const { project, log } = await requireContext(request, 'edit');
    // The lookup comes first, so an unknown document ends in a 404 before anything is reprocessed
    // or logged.
    store.reprocess(requireDocument(project.id, request.params.part));
    log('document.reprocessed');
    return { success: true };
  });

  app.get<ContextRoute>('/api/projects/:id/documents/:part/content', async (request) => {
    const { project, seesDocuments } = await requireContext(request);
    // The list route answers with an empty list in this case. Here one certain document was asked
    // for, so the request is refused.
    if (!seesDocuments) throw new ServiceError(403, 'FORBIDDEN', 'RAG_PREVIEW_DENIED');
    const document = requireDocument(project.id, request.params.part);
    // Text is shown only once processing is complete. A document that is in progress or has failed
    // gives an empty text, and therefore no table either.
    const text = statusOf(document) === 'completed' ? document.text : '';
    // A document without a file has no `file_url`, because the `&&` stops before a link is made.
    // The table needs both some text and the type "csv".
    return {
      ...describeDocument(document),
      file_url: document.file && (await files(service).link(originOf(request), document.file)),
      grid_html: text && document.file_type === 'csv' ? toHtmlTable(text) : null,
      original_content: text,
    };
  });

  /**
   * Adds a document to each of the request's contexts, unless the user may not edit the context or it has this text
   * already.
   */
  async function saveToContexts(request: FastifyRequest, name: string, text: string) {
    const { account } = await service.senders.requireSession(request);
    // Gives one result for each id, in the order sent, so one refused context doesn't stop the
    // others. Documents are added as the list is walked, so an id sent twice is "saved" first and
    // then "duplicate".
    return readTexts(readFields(request.body).projectIds).map((projectId) => {
      const project = contexts(service).projects.find(({ id }) => id === projectId);
      // An unknown context and one that the user may not edit give the same result.
      if (!project || !hasRight(account, project, 'edit'))
        return { projectId, status: 'failed', message: 'No right to edit' };
      // Compares the whole text and ignores names, so the same text under another title is still a
      // duplicate.
      if (store.documentsOf(projectId).some((document) => document.text === text))
        return { projectId, status: 'duplicate' };
      store.add(projectId, { name: `${name}.md`, text });
      return { projectId, status: 'saved' };
    });
  }
  const count = (results: { status: string }[], wanted: string) =>
    results.filter(({ status }) => status === wanted).length;

  app.post('/api/context/save-output', async (request) => {
    const results = await saveToContexts(
      request,
      'Saved reply',
      readText(readFields(readFields(request.body).message).content),
    );
    // Each result has one of these three statuses, so the three counts add up to the number of
    // contexts in the request.
    return {
      results,
      summary: {
        saved: count(results, 'saved'),
        duplicates: count(results, 'duplicate'),
        failed: count(results, 'failed'),
      },
    };
  });

  app.post('/api/context/save-chat', async (request) => {
    // The chat lookup needs the account here, before `saveToContexts` asks for the session itself.
    const { account } = await service.senders.requireSession(request);
    const { chats, messages } = conversations(service);
    const chat = chats.find(
      ({ id, user_id }) => id === readFields(request.body).chatId && user_id === account.id,
    );
    if (!chat) throw new ServiceError(404, 'CHAT_NOT_FOUND', 'There is no such chat');
    // The messages become one text with a blank line between them. Saving an unchanged chat again
    // gives the same text, which the duplicate check then catches.
    const messageTexts = messages.rows(({ chat_id }) => chat_id === chat.id).map(({ content }) => content);
    const results = await saveToContexts(request, String(chat.title), messageTexts.join('\n\n'));
    // `skipped` covers duplicates and failures together. Of five contexts with three saved, one
    // duplicate and one failed, three are queued and two skipped.
    return { queued: count(results, 'saved'), skipped: results.length - count(results, 'saved') };
  });
};

export default contextDocuments;
