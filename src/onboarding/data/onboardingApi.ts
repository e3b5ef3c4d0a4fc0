import { hasStatus } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { fetchAsUser } from '@/services/fetchAsUser';
import { makeOnce, makeSure } from '@/services/makeOnce';
import { asAnyText, asRecord, asRecords, asText, asTexts, parseJson } from '@/services/parse';
import { type ApiPath, apiPath } from '@/services/requests';
import { untilUserChange } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { LAG_MS } from '@/services/writeMemory';
import type { ConnectionResult } from './connectableApps';
import type { TranscriptLine } from './conversation';
import { readConnections, readProjects, readRecipes } from './reveal';

/** Not for generation: one that was given up would still make its workspace, and the next try a second. */
const deadlineMs = 15_000;

const nothing = (): Record<string, unknown> => ({});

/** What the screen starts with. Fails when the status can't be read; without a profile it does. */
export async function fetchOnboardingStart() {
  const [status, profile] = await Promise.all([
    callApi(apiPath`user/onboarding`, {
      deadlineMs,
      toError: () => new Error('Could not verify onboarding status'),
    }),
    callApi(apiPath`user/onboarding/profile`, { deadlineMs }).catch(nothing),
  ]);
  return {
    isNeeded: status.onboarding_enabled === true && status.completed !== true && status.skipped !== true,
    hasWorkspace: status.completed === true,
    firstName: asAnyText(profile.display_name)?.split(' ')[0] ?? null,
    language: asText(profile.preferred_language) ?? asText(status.preferred_language),
  };
}

export async function saveOnboardingLanguage(preferred_language: string) {
  const answer = await makeSure(() =>
    callApi(apiPath`user/profile`, {
      method: 'PATCH',
      body: { preferred_language },
      deadlineMs,
      fallbackMessage: 'Could not save language',
    }),
  );
  const profile = asRecord(answer.profile);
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
  const answer = await makeSure(() =>
    callApi(apiPath`onboarding/voice/start`, {
      body: { languageCode },
      deadlineMs,
      fallbackMessage,
    }),
  );
  const sessionId = asText(answer.sessionId);
  if (!sessionId) throw new Error(asText(answer.error) ?? fallbackMessage);
  return { sessionId, firstName: asText(answer.firstName) };
}

type Session = { sessionId: string; languageCode: string };

/** The whole answer: one event a line. */
export async function sendOnboardingChat(
  request: Session & { firstName: string | null; messages: TranscriptLine[] },
  signal: AbortSignal,
) {
  return makeSure(async () => {
    const response = await fetchAsUser(apiPath`onboarding/chat`, {
      body: { ...request, mobile: true },
      signal,
    });
    const body = await response.text();
    if (response.ok) return body;
    const message = asText(asRecord(parseJson(body)).error) ?? 'Chat failed';
    throw Object.assign(new Error(message), { httpStatus: response.status });
  });
}

const readGenerated = (answer: Record<string, unknown>) => ({
  languageCode: asText(answer.languageCode),
  projectIds: asTexts(answer.projectIds),
  recipeIds: asTexts(answer.recipeIds),
  connections: Array.isArray(answer.connectedApps) ? readConnections(answer.connectedApps) : null,
});

type Generated = ReturnType<typeof readGenerated>;

/** For so long after its answer was lost, a workspace may still be in the making. */
const LATE_MS = 60_000;

/**
 * Each request makes a workspace of its own, also one that nobody hears the end of, or that another tab has sent.
 * `resumedAt` tells when the app began anew that may have sent one before.
 */
export async function requestGeneration(
  body: Session & { transcript: TranscriptLine[] },
  resumedAt?: number,
): Promise<Generated> {
  const signal = untilUserChange();
  let mayComeUntil = resumedAt ? resumedAt + LATE_MS : 0;

  async function find(): Promise<Generated | undefined> {
    const isLast = Date.now() > mayComeUntil;
    const made = await findGenerated().catch((error) => {
      if (isLast) throw error;
      return undefined;
    });
    if (made || isLast) return made;
    await wait(2000, signal);
    return find();
  }

  const earlier = await find().catch((error) => {
    if (resumedAt) throw error;
  });
  if (earlier) return earlier;
  return makeOnce(
    `workspace ${body.sessionId}`,
    async () => {
      try {
        return readGenerated(
          await callApi(apiPath`onboarding/generate`, { body, fallbackMessage: 'Generation failed' }),
        );
      } catch (error) {
        // These two say at once that there will be none.
        if (!hasStatus(error, 500, 503)) mayComeUntil = Date.now() + LATE_MS;
        throw error;
      }
    },
    find,
  );
}

async function findGenerated() {
  const { completed } = await callApi(apiPath`user/onboarding`, { deadlineMs });
  if (completed !== true) return undefined;
  // A new account has nothing else.
  const [{ projects }, { recipes }] = await fetchWorkspace();
  const idsOf = (records: unknown) => asRecords(records, ({ id }) => asText(id));
  return readGenerated({ projectIds: idsOf(projects), recipeIds: idsOf(recipes) });
}

const fetchWorkspace = () =>
  Promise.all([
    callApi(apiPath`projects`, { deadlineMs }),
    callApi(apiPath`recipes`, { query: { owner: 'me', limit: 20 }, deadlineMs }),
  ]);

/** The workspace exists by now, if not yet in every list. One that can't be read only leaves the reveal shorter. */
export async function fetchGenerated({
  projectIds,
  recipeIds,
}: Record<'projectIds' | 'recipeIds', string[]>) {
  const end = Date.now() + LAG_MS;
  for (;;) {
    const [{ projects }, { recipes }] = await Promise.all([
      callApi(apiPath`projects`, { deadlineMs }).catch(nothing),
      callApi(apiPath`recipes`, { query: { owner: 'me', limit: 20 }, deadlineMs }).catch(nothing),
    ]);
    const made = {
      projects: readProjects(projects).filter(({ id }) => projectIds.includes(id)),
      recipes: readRecipes(recipes).filter(({ id }) => recipeIds.includes(id)),
    };
    const isWhole = made.projects.length === projectIds.length && made.recipes.length === recipeIds.length;
    if (isWhole || Date.now() > end) return made;
    await wait(1000, untilUserChange());
  }
}

/** Each says how something is to be, and is the same said twice. */
const callTools = (path: ApiPath, body: object) =>
  makeSure(() =>
    callApi(path, { body, deadlineMs, fallbackMessage: (status) => `Onboarding request failed (${status})` }),
  );

export const executeOnboardingTool = (call: {
  sessionId: string;
  languageCode?: string;
  toolName: string;
  toolArgs: object;
}) => callTools(apiPath`onboarding/tools/execute`, { ...call, mobile: true });

export const reportOnboardingConnectionResult = (report: {
  sessionId: string;
  app: string;
  status: ConnectionResult;
}) => callTools(apiPath`onboarding/tools/connection-result`, report);

export async function authorizeOnboardingConnection(request: { sessionId: string; app: string }) {
  const answer = await callTools(apiPath`onboarding/connections/authorize`, { ...request, mobile: true });
  return { redirectUrl: asText(answer.redirectUrl) ?? undefined };
}
