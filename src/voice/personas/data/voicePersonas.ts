/*
 * Reads and changes the personas on the service and keeps one cached list in step with it. Each
 * change sends its request first and patches the cache only after that succeeds, so a rejected
 * request leaves the list untouched. The hook at the end combines the cached list with its default
 * persona and the actions for a screen, while creating and updating are exported as plain
 * functions.
 */
import { queryOptions, useQuery } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import { JSON_CONTENT_TYPE } from '@/services/fetchAsUser';
import { deletion, makeSure } from '@/services/makeOnce';
import { makeOnceAcrossRestarts } from '@/services/makeOnceAcrossRestarts';
import { asRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import {
  defaultPersonaOf,
  parseVoicePersona,
  parseVoicePersonaList,
  type VoicePersona,
  type VoicePersonaInput,
  type VoicePersonaList,
  withoutPersona,
} from './voicePersona';

const fetchVoicePersonas = () => callApi(apiPath`voice/personas`, { parse: parseVoicePersonaList });

/**
 * For a minute after loading, the list counts as fresh and a newly mounted screen uses it without
 * fetching. Patching it with `setQueryData` restarts that minute.
 */
export const voicePersonasQuery = queryOptions({
  queryKey: queryKeys.voice.personas,
  queryFn: fetchVoicePersonas,
  staleTime: 60_000,
});

/** Changes the cached list, so that it isn't fetched again. */
const patchList = (change: (list: VoicePersonaList) => VoicePersonaList) =>
  queryClient.setQueryData(voicePersonasQuery.queryKey, (list) => list && change(list));

function parseSaved(response: unknown): VoicePersona {
  const persona = parseVoicePersona(asRecord(asRecord(response).persona));
  // The parser turns a missing id into '', so this check stops a reply without a persona from
  // entering the cache as an empty one.
  if (!persona.id) throw new Error('The service returned no persona');
  return persona;
}

export async function createVoicePersona(input: VoicePersonaInput) {
  // Must be read before the request, since these ids tell personas that already existed from the
  // one created here. It is undefined if the list was never loaded.
  const before = queryClient.getQueryData(voicePersonasQuery.queryKey);
  const persona = await makeOnceAcrossRestarts(
    `persona ${JSON.stringify([input.name, input.instructions])}`,
    () => callApi(apiPath`voice/personas`, { method: 'POST', body: input, parse: parseSaved }),
    // If an earlier try lost its response, looks for the persona that it created, which isn't in `idsBefore` (see
    // below).
    async (_, idsBefore) => {
      // Fetches directly instead of reading the cache, which can't know of a persona whose
      // response was lost. The ids keep an older persona with the same name and instructions from
      // being taken for the new one.
      const found = (await fetchVoicePersonas()).personas.find(
        ({ id, name, instructions }) =>
          !idsBefore.includes(id) && name === input.name && instructions === input.instructions,
      );
      // The user may have changed other fields before trying again.
      return found && updateVoicePersona({ personaId: found.id, input });
    },
    before?.personas.map(({ id }) => id),
  );
  // If the list was fetched meanwhile, it already contains the persona.
  patchList((list) => ({
    ...list,
    personas: [...list.personas.filter(({ id }) => id !== persona.id), persona],
  }));
  return persona;
}

export async function updateVoicePersona({
  personaId,
  input,
}: {
  personaId: string;
  input: VoicePersonaInput;
}) {
  const persona = await makeSure(() =>
    callApi(apiPath`voice/personas/${personaId}`, {
      method: 'PATCH',
      body: input,
      parse: parseSaved,
    }),
  );
  // Replaces the persona in its place, so the order stays. If the cached list doesn't contain the
  // id, nothing is added.
  patchList((list) => ({
    ...list,
    personas: list.personas.map((old) => (old.id === persona.id ? persona : old)),
  }));
  return persona;
}

async function deleteVoicePersona(personaId: string) {
  await deletion(() =>
    callApi(apiPath`voice/personas/${personaId}`, { method: 'DELETE', headers: JSON_CONTENT_TYPE }),
  );
  // Also moves the default on if the deleted persona was the chosen one, so that the cached id
  // doesn't point to a persona that is gone.
  patchList((list) => withoutPersona(list, personaId));
}

/**
 * Null removes the user's choice.
 */
export async function saveDefaultVoicePersona(personaId: string | null) {
  await makeSure(() => callApi(apiPath`voice/personas/default`, { method: 'PATCH', body: { personaId } }));
  patchList((list) => ({ ...list, defaultPersonaId: personaId }));
}

const NO_PERSONAS: VoicePersonaList = { personas: [], categories: [], defaultPersonaId: null };

export function useVoicePersonas(enabled = true) {
  // Until data arrives, the shared constant stands in, so callers can read the arrays without a
  // check and get the same ones on each render.
  const { data = NO_PERSONAS, isLoading, isError, refetch } = useQuery({ ...voicePersonasQuery, enabled });

  return {
    ...data,
    defaultPersona: defaultPersonaOf(data),
    isLoading,
    isError,
    refetch,
    setDefaultPersona: saveDefaultVoicePersona,
    deletePersona: deleteVoicePersona,
  };
}
