/*
 * Turns stored or received data of unknown shape into a typed workspace, and decides whether a
 * stored one may still be shown. The list readers repair single fields with defaults, while the
 * parser rejects a record as a whole if its version, ids, time or lists are wrong. Owner and age
 * are checked separately, after parsing.
 */
import { asAnyText, asNumber, asRecord, asRecords, asText, parseJson } from '@/services/parse';

/** Checks the fields of a project or recipe that the app uses, and keeps all others. */
const withBasics = (record: Record<string, unknown>) => ({
  ...record,
  id: asText(record.id) ?? '',
  description: asText(record.description),
  icon: asText(record.icon),
});

export const readProjects = (list: unknown) =>
  asRecords(list, (project) => ({ ...withBasics(project), name: asText(project.name) ?? '' }));

export const readRecipes = (list: unknown) =>
  asRecords(list, (recipe) => ({ ...withBasics(recipe), title: asText(recipe.title) ?? '' }));

/**
 * Unlike projects and recipes, a connection keeps only these two fields, and one without an app is
 * dropped.
 */
export const readConnections = (list: unknown) =>
  asRecords(list, ({ app, status }) => ({
    app: asText(app) ?? '',
    status: asText(status) ?? 'pending',
  })).filter(({ app }) => app);

/** The new workspace, as it is first shown ("revealed") to the user. */
export type WorkspaceReveal = {
  projects: ReturnType<typeof readProjects>;
  recipes: ReturnType<typeof readRecipes>;
  connections: ReturnType<typeof readConnections>;
};

/** The new workspace as the device stores it. */
export type OnboardingReveal = {
  version: 1;
  userId: string;
  sessionId: string;
  firstName: string | null;
  languageCode: string;
  createdAt: number;
  reveal: WorkspaceReveal;
};

/** Two hours. */
const REVEAL_LIFETIME_MS = 7_200_000;

export function parsePersistedOnboardingReveal(text: string | null): OnboardingReveal | null {
  const stored = asRecord(parseJson(text));
  const { version, userId, sessionId } = stored;
  const createdAt = asNumber(stored.createdAt);
  const { projects, recipes, connections } = asRecord(stored.reveal);
  // `createdAt` is compared with null because 0 is a valid time. The checks also narrow the types
  // for the object returned below.
  if (version !== 1 || typeof userId !== 'string' || typeof sessionId !== 'string' || createdAt === null)
    return null;
  // One list that isn't an array rejects the whole record, but empty lists pass.
  if (![projects, recipes, connections].every(Array.isArray)) return null;
  return {
    version,
    userId,
    sessionId,
    firstName: asAnyText(stored.firstName) ?? null,
    languageCode: asText(stored.languageCode) ?? 'en',
    createdAt,
    reveal: {
      projects: readProjects(projects),
      recipes: readRecipes(recipes),
      connections: readConnections(connections),
    },
  };
}

/**
 * A missing `userId` matches no record, as the stored one is always a string.
 */
export const isRevealFor = (stored: OnboardingReveal, userId: string | undefined, now: number) =>
  stored.userId === userId && now - stored.createdAt < REVEAL_LIFETIME_MS;
