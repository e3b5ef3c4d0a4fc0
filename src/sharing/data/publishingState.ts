import { ApiError } from '@/services/apiErrors';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import type { ArtifactCategory } from './artifactCategories';
import type { PublishChoices, PublishedArtifactLink, Visibility } from './publishArtifact';

// The state of the sheet that publishes an artifact as a web page. Once the page exists (`link`), each choice changes
// it at once.

export const UPDATE_FAILURES = {
  visibility: 'updateVisibilityFailed',
  category: 'updateCategoryFailed',
  tags: 'updateFailed',
} as const;

export type Failure =
  'notAuthenticated' | 'publishFailed' | 'networkError' | (typeof UPDATE_FAILURES)[keyof PublishChoices];

type LimitedVisibility = Exclude<Visibility, 'public'>;

export type PublishingState = Omit<PublishChoices, 'category'> & {
  /** While this is null, the suggested one is used. */
  category: ArtifactCategory | null;
  tagInput: string;
  /** Whether the page's visitors can use the contexts and meetings of the chat. */
  attachesKnowledge: boolean;
  link: PublishedArtifactLink | null;
  /** Whether others can still open the page of an older version. */
  hasOlderPage: boolean;
  isPublishing: boolean;
  runningUpdates: number;
  /** Set if the last choice has made earlier pages visible to fewer people. */
  earlierPagesLimitedTo: LimitedVisibility | null;
  failure: Failure | null;
};

export const initialPublishingState: PublishingState = {
  visibility: 'unlisted',
  category: null,
  tags: [],
  tagInput: '',
  attachesKnowledge: false,
  link: null,
  hasOlderPage: false,
  isPublishing: false,
  runningUpdates: 0,
  earlierPagesLimitedTo: null,
  failure: null,
};

/** `applyToLink` returns the link with the choices that apply after the change, as far as the app knows. */
export type ChangeResult = {
  failure: Failure | null;
  applyToLink: (link: PublishedArtifactLink) => PublishedArtifactLink;
};

export function applyResult(
  before: PublishingState,
  token: string,
  { failure, applyToLink }: ChangeResult,
): PublishingState {
  const next = { ...before, runningUpdates: before.runningUpdates - 1 };
  if (before.link?.token !== token) return next;
  const link = applyToLink(before.link);
  const { visibility, tags } = link;
  // Keeps null, for the suggested category.
  const category = before.category && link.category;
  // The sheet must not say "Private" if the page is still public.
  const confirmed = next.runningUpdates === 0 && { visibility, tags, category };
  return { ...next, ...confirmed, link, failure: failure ?? before.failure };
}

/**
 * Returns 'notAuthenticated' if the session has ended, `rejected` if the service has refused, and otherwise
 * `withoutResponse`.
 */
export function describeFailure(
  error: unknown,
  step: string,
  rejected: Failure,
  withoutResponse = rejected,
): Failure {
  if (error instanceof NotAuthenticatedError) return 'notAuthenticated';
  if (error instanceof ApiError && error.status >= 300) {
    console.warn(`[canvas] ${step} rejected`, error.status, error.body.error);
    return rejected;
  }
  console.warn(`[canvas] ${step} failed`, error);
  return withoutResponse;
}
