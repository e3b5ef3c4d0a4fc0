// Simulates the routes for the personas of voice calls. A persona is a voice with a character.

import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { allowsEmptyJson } from '../../core/bodies';
import { readFields, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { PERSONA_CATEGORIES, PERSONA_DEFAULTS, PERSONA_LIBRARY } from '../../voice/personaLibrary';

/**
 * Offers users a fixed library of personas together with their own, which are table rows that
 * carry the owner's id. Every route first takes the user from the session. Listing and choosing a
 * default consider both kinds, while changing and deleting find only own rows. The default is one
 * id per user, kept apart from the rows, so deleting a persona or a user has to clear it as well.
 */
type PersonaRoute = { Params: { id: string } };

const notFound = () => new ServiceError(404, 'PERSONA_NOT_FOUND', 'There is no such persona');

/**
 * Serves creation and change alike, and returns a full set of fields. A PATCH therefore replaces
 * the persona instead of merging into it: one without `searchEnabled` turns the search on again,
 * even if it was stored as off.
 */
function readPersona(body: unknown) {
  const fields = readFields(body);
  const name = readText(fields.name).trim();
  const instructions = readText(fields.instructions).trim();
  // Lengths count after trimming: 19 characters and a space are too short for instructions, while
  // exactly 20 or 8000 pass.
  if (!name || name.length > 80 || instructions.length < 20 || instructions.length > 8000)
    throw new ServiceError(
      400,
      'INVALID_PERSONA',
      'A persona needs a name, and instructions of 20 to 8000 characters',
    );
  // An unknown category is no error: `categoryId` becomes null, and `categorySlug` takes the
  // default.
  const category = PERSONA_CATEGORIES.find(({ slug }) => slug === fields.categoryId)?.slug;
  return {
    name,
    instructions,
    description: readText(fields.description) || null,
    defaultLanguage: readText(fields.defaultLanguage) || null,
    defaultVoice: readText(fields.defaultVoice, PERSONA_DEFAULTS.defaultVoice),
    thinkingLevel: readText(fields.thinkingLevel, PERSONA_DEFAULTS.thinkingLevel),
    searchEnabled: fields.searchEnabled !== false,
    categoryId: category ?? null,
    categorySlug: category ?? PERSONA_DEFAULTS.categorySlug,
    tags: readTexts(fields.tags).slice(0, 8),
    accentColor: readText(fields.accentColor, PERSONA_DEFAULTS.accentColor),
  };
}

const voicePersonas: Area = (app, service) => {
  const ownPersonas = service.tables.add({
    name: 'voice_personas',
    owner: 'ownerUserId',
    newRow: () => ({ ...PERSONA_DEFAULTS, id: randomUUID() as string, ownerUserId: '' }),
  });
  const defaultIds = service.memory.createMap<string>();
  const usersWithoutLibrary = new Set<string>();

  service.docs.describeTestUserOption(
    'personaLibrary: false',
    'there are no ready-made personas, so the first voice call asks for a voice',
  );
  // Only an explicit `false` removes the library; a user created without the option keeps it.
  service.onNewUser(({ id }, { personaLibrary }) => personaLibrary === false && usersWithoutLibrary.add(id));
  service.onDeletedUser(({ id }) => defaultIds.delete(id));

  const userIdOf = async (request: FastifyRequest) =>
    (await service.senders.requireSession(request)).account.id;
  const personasOf = (userId: string) => [
    ...(usersWithoutLibrary.has(userId) ? [] : PERSONA_LIBRARY),
    ...ownPersonas.rows(({ ownerUserId }) => ownerUserId === userId),
  ];
  // Answers with the same 404 for an unknown id, another user's persona and one from the library.
  // After this check, the routes can select the row by its id alone.
  async function requirePersona(request: FastifyRequest<PersonaRoute>) {
    const userId = await userIdOf(request);
    const persona = ownPersonas.find(
      ({ id, ownerUserId }) => id === request.params.id && ownerUserId === userId,
    );
    if (!persona) throw notFound();
    return persona;
  }

  app.get('/api/voice/personas', async (request) => {
    const userId = await userIdOf(request);
    return {
      personas: personasOf(userId),
      categories: PERSONA_CATEGORIES,
      defaultPersonaId: defaultIds.get(userId) ?? null,
    };
  });

  app.post('/api/voice/personas', async (request) => {
    const ownerUserId = await userIdOf(request);
    return { persona: ownPersonas.insert({ ...readPersona(request.body), ownerUserId }) };
  });

  // Fastify prefers a fixed path to one with a parameter, so "default" isn't taken for an `:id` by
  // the PATCH route below.
  app.patch('/api/voice/personas/default', async (request) => {
    const userId = await userIdOf(request);
    const personaId = readText(readFields(request.body).personaId);
    // An empty id clears the default. Any other must be in the list that this user sees, so a
    // library persona is refused for users without the library.
    if (!personaId) defaultIds.delete(userId);
    else if (personasOf(userId).some(({ id }) => id === personaId)) defaultIds.set(userId, personaId);
    else throw notFound();
    return { defaultPersonaId: personaId || null };
  });

  app.patch<PersonaRoute>('/api/voice/personas/:id', async (request) => {
    const persona = await requirePersona(request);
    // The owner is checked before the body is read: a persona of someone else gives 404, even if
    // the fields are invalid too.
    return { persona: ownPersonas.update(({ id }) => id === persona.id, readPersona(request.body))[0] };
  });

  app.delete<PersonaRoute>('/api/voice/personas/:id', allowsEmptyJson, async (request) => {
    const persona = await requirePersona(request);
    ownPersonas.remove(({ id }) => id === persona.id);
    // Without this, the list would go on naming a default that it no longer contains. The
    // comparison keeps the default when a different persona is deleted.
    if (defaultIds.get(persona.ownerUserId) === persona.id) defaultIds.delete(persona.ownerUserId);
    return { success: true, deletedPersonaId: persona.id };
  });
};

export default voicePersonas;
