import { ApiError } from '@/services/apiErrors';
import { createStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import { createTaskQueue } from '@/services/taskQueue';
import { patch } from '@/services/watchStores';
import type { ArtifactCategory } from './artifactCategories';
import {
  type Publication,
  type PublishChoices,
  type PublishedArtifactLink,
  publishArtifact,
  updatePublishedArtifact,
} from './publishArtifact';

export const MAX_TAGS = 8;
const MAX_TAG_LENGTH = 30;

export const normalizeArtifactTag = (text: string) => text.trim().toLowerCase().replaceAll(',', '');

const UPDATE_FAILURES = {
  visibility: 'updateVisibilityFailed',
  category: 'updateCategoryFailed',
  tags: 'updateFailed',
} as const;

type Failure =
  'notAuthenticated' | 'publishFailed' | 'networkError' | (typeof UPDATE_FAILURES)[keyof PublishChoices];

type PublishingState = PublishChoices & {
  tagInput: string;
  attachesKnowledge: boolean;
  link: PublishedArtifactLink | null;
  isPublishing: boolean;
  runningUpdates: number;
  failure: Failure | null;
};

function describeFailure(error: unknown, step: string, rejected: Failure, unanswered = rejected): Failure {
  if (error instanceof NotAuthenticatedError) return 'notAuthenticated';
  if (error instanceof ApiError && error.status >= 300) {
    console.warn(`[canvas] ${step} rejected`, error.status, error.body.error);
    return rejected;
  }
  console.warn(`[canvas] ${step} failed`, error);
  return unanswered;
}

const choicesOf = ({ visibility, category, tags }: PublishChoices) => ({ visibility, category, tags });

export type Publishing = ReturnType<typeof createPublishing>;

/** The choices for one artifact. Once it is published, each change goes to the service. */
export function createPublishing(category: ArtifactCategory) {
  const state = createStore<PublishingState>({
    visibility: 'unlisted',
    category,
    tags: [],
    tagInput: '',
    attachesKnowledge: false,
    link: null,
    isPublishing: false,
    runningUpdates: 0,
    failure: null,
  });
  // Each update holds the whole list of tags: an earlier one must not arrive last.
  const inTurn = createTaskQueue();

  async function update(token: string, change: Partial<PublishChoices>, failed: Failure) {
    const failure = await updatePublishedArtifact(token, change).then(
      () => null,
      (error) => describeFailure(error, 'published artifact update', failed),
    );
    state.set((before) => {
      const next = { ...before, runningUpdates: before.runningUpdates - 1 };
      if (before.link?.token !== token) return next;
      const link = failure ? before.link : { ...before.link, ...change };
      // The sheet must not say "Private" over a page that has stayed public.
      const confirmed = next.runningUpdates === 0 && choicesOf(link);
      return { ...next, ...confirmed, link, failure: failure ?? before.failure };
    });
  }

  function choose<Name extends keyof PublishChoices>(name: Name, value: PublishChoices[Name]) {
    const { link, isPublishing, runningUpdates } = state.snapshot();
    if (isPublishing) return;
    const change = { [name]: value };
    patch(state, change);
    if (!link) return;
    patch(state, { runningUpdates: runningUpdates + 1, failure: null });
    void inTurn(() => update(link.token, change, UPDATE_FAILURES[name]));
  }

  /** Empties the field at once: submitting blurs it too, which adds again. */
  function addTag() {
    const { tagInput, tags, isPublishing } = state.snapshot();
    const tag = normalizeArtifactTag(tagInput);
    if (isPublishing || !tag.trim() || tag.length > MAX_TAG_LENGTH) return;
    patch(state, { tagInput: '' });
    if (tags.length < MAX_TAGS && !tags.includes(tag)) choose('tags', [...tags, tag]);
  }

  return {
    state,
    choose,
    addTag,
    typeTag: (tagInput: string) => patch(state, { tagInput }),
    removeTag: (tag: string) =>
      choose(
        'tags',
        state.snapshot().tags.filter((other) => other !== tag),
      ),
    toggleKnowledge: () => patch(state, { attachesKnowledge: !state.snapshot().attachesKnowledge }),

    async publish(publication: Publication) {
      if (state.snapshot().isPublishing) return;
      // On a phone the button leaves the focus in the field, and what stands there would be left out.
      addTag();
      patch(state, { isPublishing: true, failure: null });
      try {
        const link = await publishArtifact(publication, choicesOf(state.snapshot()));
        patch(state, { isPublishing: false, link });
        haptics.success();
      } catch (error) {
        const failure = describeFailure(error, 'artifact publish', 'publishFailed', 'networkError');
        patch(state, { isPublishing: false, failure });
      }
    },

    /** The choices stay for the next time, which publishes anew. */
    forgetLink: () => patch(state, { link: null, failure: null }),
  };
}
