import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { onUserChange, untilUserChange } from '@/services/session/userChange';
import { singleFlight } from '@/services/singleFlight';
import { createTaskQueue } from '@/services/taskQueue';
import { unsentForm } from '@/services/unsent';
import { whileUploading } from '@/services/unsentWork';
import { patch } from '@/services/watchStores';
import { getArtifactShareCopy } from '@/sharing/artifactShare.copy';
import { suggestArtifactCategory } from './artifactCategories';
import { type OpenPage, openPagesOf, type PagesInCanvas } from './openPages';
import { changePage, findLimits, limitPage } from './pageChanges';
import {
  noteLostPage,
  type Publication,
  type PublishChoices,
  publishArtifact,
  type Visibility,
} from './publishArtifact';
import {
  describeFailure,
  type Failure,
  type PublishingState,
  UPDATE_FAILURES,
  unpublished,
  withAnswer,
} from './publishingState';

export const MAX_TAGS = 8;
export const MAX_TAG_LENGTH = 30;

export const normalizeArtifactTag = (text: string) => text.trim().toLowerCase().replaceAll(',', '');

/** From when the sheet opens until it closes. `found` are the open pages as a choice in it first found them. */
type Opening = { found: OpenPage[] };

export type Publishing = ReturnType<typeof createPublishing>;

const publishings = new Map<string, Publishing>();
onUserChange(() => publishings.clear());

/** One for each artifact. Its text may change and its sheet may close while it is being published. */
export function publishingOf(artifactId: string): Publishing {
  const publishing = publishings.get(artifactId) ?? createPublishing(artifactId);
  publishings.set(artifactId, publishing);
  return publishing;
}

/** The choices for an artifact. Once it is published, each change goes to the service. */
function createPublishing(artifactId: string) {
  const openPages = openPagesOf(artifactId);
  const stay = untilUserChange();
  const state = createStore(unpublished);
  /** What its user has typed outlives the app, until it is published. */
  const typed = unsentForm<Pick<PublishingState, 'tags' | 'tagInput'>>(artifactId, 'tags', {
    asksWhileShown: true,
  });
  void typed.whenRestored().then(() => patch(state, typed.store.snapshot().changes));
  let isShown = false;
  let opening: Opening = { found: [] };
  // Each update holds the whole list of tags: an earlier one must not arrive last.
  const inTurn = createTaskQueue();
  const lookForLostPage = singleFlight(() => noteLostPage(artifactId, openPages));

  const tellIfHidden = (failure: Failure) => {
    if (!isShown && !stay.aborted)
      showAlert(currentCopy(getArtifactShareCopy)[failure], undefined, undefined, { isUnasked: true });
  };

  /** The choices stay for the next time, which publishes anew. */
  const forgetLink = () => patch(state, { link: null, earlierVisibility: null, failure: null });

  const forgetIfHidden = () => {
    const { isPublishing, runningUpdates, failure } = state.snapshot();
    if (!isShown && !isPublishing && runningUpdates === 0 && !failure) forgetLink();
  };

  async function lookForOlderPages() {
    const open = await openPages.read();
    const { link } = state.snapshot();
    // The address of a site shows its newest publishing.
    const hasOlderPage = !link?.siteUrl && open.some(({ token }) => token !== link?.token);
    patch(state, { hasOlderPage });
  }

  async function update(token: string, change: Partial<PublishChoices>, failed: Failure) {
    const answer = await changePage(token, change, failed);
    const { link } = state.snapshot();
    if (link?.token === token) await openPages.note(answer.settle(link));
    state.set((before) => withAnswer(before, token, answer));
    if (answer.failure) tellIfHidden(answer.failure);
    else forgetIfHidden();
  }

  async function limitEarlierPages(visibility: Visibility, visibilityBefore: Visibility, here: Opening) {
    // Until it is known which ones there are, nothing tells whether the choice holds for them.
    patch(state, { runningUpdates: state.snapshot().runningUpdates + 1 });
    let failure = await lookForLostPage().then(
      () => null,
      (error) => describeFailure(error, 'look for a lost page', 'updateVisibilityFailed'),
    );
    await openPages.refresh();
    const open = await openPages.read();
    const isNew = ({ token }: OpenPage) => !here.found.some((page) => page.token === token);
    here.found = [...here.found, ...open.filter(isNew)];
    const earlier = here.found.filter(({ token }) => token !== state.snapshot().link?.token);
    const { changed, isNarrowed } = findLimits(earlier, open, visibility);

    for (const page of changed) {
      const outcome = await limitPage(page, openPages);
      if (outcome === 'deleted') here.found = here.found.filter(({ token }) => token !== page.token);
      else if (outcome !== 'limited') failure = outcome.failure;
    }
    await lookForOlderPages();
    state.set((before) => ({
      ...before,
      runningUpdates: before.runningUpdates - 1,
      ...(failure
        ? { failure, visibility: before.link?.visibility ?? visibilityBefore }
        : { earlierVisibility: isNarrowed && visibility !== 'public' ? visibility : null }),
    }));
    if (failure) tellIfHidden(failure);
    else forgetIfHidden();
  }

  function choose<Name extends keyof PublishChoices>(name: Name, value: PublishChoices[Name]) {
    const { link, isPublishing, runningUpdates, visibility } = state.snapshot();
    if (isPublishing) return;
    const change = { [name]: value };
    patch(state, { ...change, earlierVisibility: null, failure: null });
    if (link) {
      patch(state, { runningUpdates: runningUpdates + 1 });
      void inTurn(() => update(link.token, change, UPDATE_FAILURES[name]));
    } else if (name === 'tags') typed.change(change, unpublished);
    const here = opening;
    if (name === 'visibility') void inTurn(() => limitEarlierPages(value as Visibility, visibility, here));
  }

  function typeTag(tagInput: string) {
    patch(state, { tagInput });
    if (!state.snapshot().link) typed.change({ tagInput }, unpublished);
  }

  /** Empties the field at once: submitting blurs it too, which adds again. */
  function addTag() {
    const { tagInput, tags, isPublishing } = state.snapshot();
    const tag = normalizeArtifactTag(tagInput);
    if (isPublishing || !tag.trim() || tag.length > MAX_TAG_LENGTH) return;
    typeTag('');
    if (tags.length < MAX_TAGS && !tags.includes(tag)) choose('tags', [...tags, tag]);
  }

  async function publish(publication: Publication) {
    if (state.snapshot().isPublishing) return;
    // On a phone the button leaves the focus in the field, and what stands there would be left out.
    addTag();
    const { type, title, code } = publication.artifact;
    const { visibility, tags, category } = state.snapshot();
    const choices = { visibility, tags, category: category ?? suggestArtifactCategory(type, title, code) };
    patch(state, { isPublishing: true, failure: null });
    try {
      // Only the last publishing is remembered.
      await lookForLostPage();
      const link = await whileUploading(publishArtifact(publication, choices));
      await openPages.note(link);
      patch(state, { isPublishing: false, link, failure: null });
      typed.discard();
      haptics.success();
      await lookForOlderPages();
    } catch (error) {
      const failure = describeFailure(error, 'artifact publish', 'publishFailed', 'networkError');
      patch(state, { isPublishing: false, failure });
      tellIfHidden(failure);
    }
  }

  return {
    state,
    choose,
    addTag,
    publish,
    typeTag,
    removeTag: (tag: string) =>
      choose(
        'tags',
        state.snapshot().tags.filter((other) => other !== tag),
      ),
    discardTags() {
      patch(state, { tags: [], tagInput: '' });
      typed.discard();
    },
    toggleKnowledge: () => patch(state, { attachesKnowledge: !state.snapshot().attachesKnowledge }),

    /** For as long as its sheet is open. Returns what to do when it closes. */
    show(canvas?: PagesInCanvas) {
      if (canvas) openPages.showIn(canvas);
      void openPages.refresh();
      // The next choice asks again.
      if (!state.snapshot().isPublishing) void lookForLostPage().catch(() => {});
      isShown = true;
      opening = { found: [] };
      return () => {
        isShown = false;
        const { isPublishing, runningUpdates } = state.snapshot();
        // What is still open is seen the next time.
        if (!isPublishing && runningUpdates === 0) forgetLink();
      };
    },
  };
}
