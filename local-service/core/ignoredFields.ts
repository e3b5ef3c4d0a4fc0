// Prints a warning if the app sends a field that the route doesn't read. Otherwise, a test could believe that it was
// saved.

import type { FastifyInstance, FastifyRequest } from 'fastify';
import { isFields } from './read';

/** Most routes don't need these fields. */
const ABOUT_THE_DEVICE = ['clientKind', 'languageCode', 'locale', 'mobile', 'timezone'];

/** The local service may ignore these fields, mostly because only the hosted one needs them. */
const NOT_NEEDED: Record<string, string[]> = {
  'POST /api/attachments/signed-url': ['chatId'],
  'POST /api/attachments/upload': ['chatId'],
  'POST /api/auth/password/forgot': ['password'],
  'POST /api/auth/password/signup': ['next'],
  'POST /api/canvas/ai': ['aspectRatio', 'contextIds', 'meetingIds', 'prompt', 'requestId', 'temperature'],
  'POST /api/canvas/artifacts': ['id', 'inheritAuthorRag', 'language'],
  'POST /api/chat/harness': [
    'closingNoteVersion',
    'communityContextIds',
    'conversationContext',
    'origin',
    'questionnaireVersion',
    'selectedMeetingPeople',
  ],
  'POST /api/chat/harness/answer': ['assistantMessageId', 'chatId', 'eventId', 'type'],
  'POST /api/chat/harness/cancel': ['chatId'],
  'POST /api/chat/plan/amend': ['attemptId'],
  'POST /api/chat/plan/recipe': ['chatId', 'messageId', 'planRunId'],
  'POST /api/chat/plan/variants': ['chatId'],
  'POST /api/contexts/:id/brand-kit/assets': ['removeBackground'],
  'POST /api/contexts/:id/live-sources': ['ingestion_mode'],
  'POST /api/contexts/:id/live-sources/discovery': ['source_type'],
  'POST /api/contexts/:id/live-sources/validate': ['source_type'],
  'POST /api/gemini-live/context': ['sessionMeetingIds'],
  'POST /api/gemini-live/save': ['responseTokens', 'sessionDurationSeconds', 'totalTokens'],
  'POST /api/gemini-live/token': [
    'attachments',
    'chatId',
    'customFunctionDeclarations',
    'searchEnabled',
    'suppressRetrievalTools',
    'thinkingLevel',
  ],
  'POST /api/gemini-live/tools/execute': ['conversationMessages'],
  'POST /api/gpt-live/delegate': ['taskContext'],
  // Not read if the copy already exists.
  'POST /api/library/projects/:id/copy': ['revision'],
  'POST /api/meetings': ['mime_type'],
  'POST /api/meetings/:id/chunks': ['mime_type'],
  'POST /api/meetings/:id/finalize': ['recording_stopped_at'],
  'POST /api/meetings/init': ['recording_started_at'],
  'POST /api/onboarding/chat': ['firstName'],
  'POST /api/projects/:id/comments': ['targetType'],
  'POST /api/projects/:id/documents': ['fileSize', 'fileType', 'mimeType'],
  'POST /api/recipes/optimize': ['isAgent'],
  'POST /api/recipes/share': ['platform'],
  'POST /backend/:region/auth/v1/sso': ['code_challenge_method', 'skip_http_redirect'],
  'POST /backend/:region/auth/v1/token': ['gotrue_meta_security', 'id', 'region'],
  'POST /backend/:region/functions/v1/chat-suggestions': ['lastMessage'],
  // Not read for the first draft.
  'PUT /api/chats/:chatId/canvas': ['version'],
};

/** Returns the same body, but calls `note` whenever a field of it is read. */
function trackReads(body: object, note: (field: string | symbol) => void) {
  // A form can't be wrapped in a proxy, as its built-in methods fail when they are called on
  // anything but a real `FormData`. So `get` is replaced on the form itself, and only reads
  // through `get` are noted.
  if (body instanceof FormData) {
    const get = body.get.bind(body);
    return Object.assign(body, {
      get(field: string) {
        note(field);
        return get(field);
      },
    });
  }
  // Only the outermost fields are tracked: nested objects are returned as they are, so reading one
  // counts as reading all of its contents.
  return new Proxy(body, {
    get(target, field) {
      note(field);
      return Reflect.get(target, field);
    },
    has(target, field) {
      note(field);
      return Reflect.has(target, field);
    },
    // Spreading the body, `Object.keys` and `JSON.stringify` all come through here. They mark
    // every field as read, since the caller may pass on any of them.
    ownKeys(target) {
      const fields = Reflect.ownKeys(target);
      fields.forEach(note);
      return fields;
    },
  });
}

/**
 * The first hook wraps the body before the route's handler reads it, and the second compares the
 * sent fields with the known ones once the response is out.
 */
export function warnAboutIgnoredFields(app: FastifyInstance, print: (line: string) => void) {
  // One set for each route, shared by all its requests. It holds the fields that needn't be
  // reported: those listed above, those that some request has read, and those already reported.
  const knownFields = new Map<string, Set<string | symbol>>();
  // Weak, so that an entry doesn't keep its finished request in memory.
  const sentFields = new WeakMap<FastifyRequest, string[]>();
  // Uses the route's pattern, not the requested address. So requests for different meetings share
  // the key "POST /api/meetings/:id/chunks", which is also how `NOT_NEEDED` is looked up.
  const routeOf = ({ method, routeOptions }: FastifyRequest) => `${method} ${routeOptions.url}`;

  app.addHook('preHandler', async (request) => {
    const { body } = request;
    if (!isFields(body) || Buffer.isBuffer(body)) return;
    const route = routeOf(request);
    const known =
      knownFields.get(route) ?? new Set<string | symbol>([...ABOUT_THE_DEVICE, ...(NOT_NEEDED[route] ?? [])]);
    knownFields.set(route, known);
    // Takes the names from the original body, because `Object.keys` on the proxy would mark them
    // all as read.
    sentFields.set(request, body instanceof FormData ? [...body.keys()] : Object.keys(body));
    request.body = trackReads(body, (field) => known.add(field));
  });

  app.addHook('onResponse', async (request, { statusCode }) => {
    const route = routeOf(request);
    const known = knownFields.get(route);
    // A refused request may have ended before the route read its fields, so it says nothing about
    // which ones are ignored. There is no set if no request to this route has had fields yet.
    if (!known || statusCode >= 400) return;
    // For example, `POST /boats` with `name`, `colour` and `timezone` reads `name`, and `timezone`
    // is known anyway, so only `colour` is printed.
    for (const field of sentFields.get(request) ?? []) {
      if (known.has(field)) continue;
      // Added at once, so that neither a later request nor a second form entry with the same name
      // repeats the warning.
      known.add(field);
      print(`⚠ The local service ignores "${field}" of ${route}: what the app saves there is gone.`);
    }
  });
}
