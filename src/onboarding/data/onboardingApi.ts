import { hasStatus } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { fetchAsUser } from '@/services/fetchAsUser';
import { makeOnce, makeSure } from '@/services/makeOnce';
import { asAnyText, asRecord, asRecords, asText, asTexts, parseJson } from '@/services/parse';
import { type ApiPath, apiPath, WRITING_DEADLINE_MS, withRequestDeadline } from '@/services/requests';
import { untilUserChange } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { STALE_FOR_MS } from '@/services/writeMemory';
import type { ConnectionResult } from './connectableApps';
import type { TranscriptLine } from './conversation';
import { readConnections, readProjects, readRecipes } from './reveal';

/** The request that makes a workspace doesn't use this: after a timeout, a retry would make a second one. */
const deadlineMs = 15_000;

const emptyResponse = (): Record<string, unknown> => ({});

/** Rejects if the status can't be loaded. The profile may be missing. */
export async function fetchOnboardingStart() {
  const [status, profile] = await Promise.all([
    makeSure(() =>
      callApi(apiPath`user/onboarding`, {
        deadlineMs,
        toError: () => new Error('Could not verify onboarding status'),
      }),
    ),
    callApi(apiPath`user/onboarding/profile`, { deadlineMs }).catch(emptyResponse),
  ]);
  return {
    isNeeded: status.onboarding_enabled === true && status.completed !== true && status.skipped !== true,
    hasWorkspace: status.completed === true,
    firstName: asAnyText(profile.display_name)?.split(' ')[0] ?? null,
    language: asText(profile.preferred_language) ?? asText(status.preferred_language),
  };
}

export async function saveOnboardingLanguage(preferred_language: string) {
  const response = await makeSure(() =>
    callApi(apiPath`user/profile`, {
      method: 'PATCH',
      body: { preferred_language },
      deadlineMs,
      fallbackMessage: 'Could not save language',
    }),
  );
  const profile = asRecord(response.profile);
  return {
    language: asText(profile.preferred_language) ?? preferred_language,
    changedAt: asText(profile.language_updated_at),
  };
}

export const recordSkip = (preferred_language: string) =>
  makeSure(() =>
    callApi(apiPath`user/onboarding`, {
      body: { skipped: true, preferred_language },
      deadlineMs,
      toError: () => new Error('Could not save language'),
    }),
  );

export async function startOnboardingSession(languageCode: string) {
  const fallbackMessage = 'Could not start onboarding';
  const response = await makeSure(() =>
    callApi(apiPath`onboarding/voice/start`, {
      body: { languageCode },
      deadlineMs,
      fallbackMessage,
    }),
  );
  const sessionId = asText(response.sessionId);
  if (!sessionId) throw new Error(asText(response.error) ?? fallbackMessage);
  return { sessionId, firstName: asText(response.firstName) };
}

type Session = { sessionId: string; languageCode: string };

/** Resolves to the whole response, which has one event per line. */
export const sendOnboardingChat = (
  request: Session & { firstName: string | null; messages: TranscriptLine[] },
  signal: AbortSignal,
) =>
  withRequestDeadline(
    (deadline) =>
      makeSure(async () => {
        const response = await fetchAsUser(apiPath`onboarding/chat`, {
          body: { ...request, mobile: true },
          signal: deadline,
        });
        const body = await response.text();
        if (response.ok) return body;
        const message = asText(asRecord(parseJson(body)).error) ?? 'Chat failed';
        throw Object.assign(new Error(message), { httpStatus: response.status });
      }),
    WRITING_DEADLINE_MS,
    signal,
  );

const readWorkspaceIds = (response: Record<string, unknown>) => ({
  languageCode: asText(response.languageCode),
  projectIds: asTexts(response.projectIds),
  recipeIds: asTexts(response.recipeIds),
  connections: Array.isArray(response.connectedApps) ? readConnections(response.connectedApps) : null,
});

type WorkspaceIds = ReturnType<typeof readWorkspaceIds>;

/** How long the service may still be making a workspace after its response was lost. */
const LATE_MS = 60_000;

/**
 * Has the service make a workspace: projects and recipes that suit the conversation. Each request makes another one,
 * even if its response is lost, so this first looks for an existing one. If the app has restarted after a request,
 * `resumedAt` is when: that workspace may still appear within `LATE_MS`.
 */
export async function requestGeneration(
  body: Session & { transcript: TranscriptLine[] },
  resumedAt?: number,
): Promise<WorkspaceIds> {
  const signal = untilUserChange();
  let mayAppearUntil = resumedAt ? resumedAt + LATE_MS : 0;

  /** Looks every two seconds until `mayAppearUntil`. Only the last failure counts. */
  async function findEarlierWorkspace(): Promise<WorkspaceIds | undefined> {
    const isLastTry = Date.now() > mayAppearUntil;
    const found = await findWorkspace().catch((error) => {
      if (isLastTry) throw error;
      return undefined;
    });
    if (found || isLastTry) return found;
    await wait(2000, signal);
    return findEarlierWorkspace();
  }

  // Unless the app has restarted after a request, there is probably nothing to find, so a failure doesn't matter.
  const earlierWorkspace = await findEarlierWorkspace().catch((error) => {
    if (resumedAt) throw error;
  });
  if (earlierWorkspace) return earlierWorkspace;
  // After a lost response, `makeOnce` calls `findEarlierWorkspace`.
  return makeOnce(
    `workspace ${body.sessionId}`,
    async () => {
      try {
        return readWorkspaceIds(
          await callApi(apiPath`onboarding/generate`, { body, fallbackMessage: 'Generation failed' }),
        );
      } catch (error) {
        // These two statuses mean that the service makes no workspace.
        if (!hasStatus(error, 500, 503)) mayAppearUntil = Date.now() + LATE_MS;
        throw error;
      }
    },
    findEarlierWorkspace,
  );
}

async function findWorkspace() {
  const { completed } = await callApi(apiPath`user/onboarding`, { deadlineMs });
  if (completed !== true) return undefined;
  // A new account has no other projects and recipes.
  const [{ projects }, { recipes }] = await fetchProjectsAndRecipes();
  const idsOf = (records: unknown) => asRecords(records, ({ id }) => asText(id));
  return readWorkspaceIds({ projectIds: idsOf(projects), recipeIds: idsOf(recipes) });
}

const fetchProjectsAndRecipes = () =>
  Promise.all([
    callApi(apiPath`projects`, { deadlineMs }),
    callApi(apiPath`recipes`, { query: { owner: 'me', limit: 20 }, deadlineMs }),
  ]);

/** The service may take some seconds to list all projects and recipes. After a failure, the user just sees fewer. */
export async function fetchNewWorkspace({
  projectIds,
  recipeIds,
}: Record<'projectIds' | 'recipeIds', string[]>) {
  // For this long, the service may send old lists.
  const end = Date.now() + STALE_FOR_MS;
  for (;;) {
    const [{ projects }, { recipes }] = await Promise.all([
      callApi(apiPath`projects`, { deadlineMs }).catch(emptyResponse),
      callApi(apiPath`recipes`, { query: { owner: 'me', limit: 20 }, deadlineMs }).catch(emptyResponse),
    ]);
    const listed = {
      projects: readProjects(projects).filter(({ id }) => projectIds.includes(id)),
      recipes: readRecipes(recipes).filter(({ id }) => recipeIds.includes(id)),
    };
    const isComplete =
      listed.projects.length === projectIds.length && listed.recipes.length === recipeIds.length;
    if (isComplete || Date.now() > end) return listed;
    await wait(1000, untilUserChange());
  }
}

/** Sends a request that only sets a value, so that it may be repeated. */
const postRepeatable = (path: ApiPath, body: object) =>
  makeSure(() =>
    callApi(path, { body, deadlineMs, fallbackMessage: (status) => `Onboarding request failed (${status})` }),
  );

export const executeOnboardingTool = (call: {
  sessionId: string;
  languageCode?: string;
  toolName: string;
  toolArgs: object;
}) => postRepeatable(apiPath`onboarding/tools/execute`, { ...call, mobile: true });

export const reportOnboardingConnectionResult = (report: {
  sessionId: string;
  app: string;
  status: ConnectionResult;
}) => postRepeatable(apiPath`onboarding/tools/connection-result`, report);

export async function authorizeOnboardingConnection(request: { sessionId: string; app: string }) {
  const response = await postRepeatable(apiPath`onboarding/connections/authorize`, {
    ...request,
    mobile: true,
  });
  return { redirectUrl: asText(response.redirectUrl) ?? undefined };
}
