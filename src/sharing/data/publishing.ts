import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import { haptics } from '@/services/device/system/haptics';
import { onUserChange, untilUserChange } from '@/services/session/userChange';
import { singleFlight } from '@/services/singleFlight';
import { createTaskQueue } from '@/services/taskQueue';
import { unsentForm } from '@/services/unsent';
import { trackUpload } from '@/services/unsentWork';
import { patch } from '@/services/watchStores';
import { getArtifactShareCopy } from '@/sharing/artifactShare.copy';
import { suggestArtifactCategory } from './artifactCategories';
import { type ArtifactPage, type PagesInCanvas, pagesOfArtifact } from './artifactPages';
import { changeEarlierPage, changePage, findPagesToChange } from './pageChanges';
import {
  addLostPage,
  type Publication,
  type PublishChoices,
  publishArtifact,
  type Visibility,
} from './publishArtifact';
import {
  applyResult,
  describeFailure,
  type Failure,
  initialPublishingState,
  type PublishingState,
  UPDATE_FAILURES,
} from './publishingState';

export const MAX_TAGS = 8;
export const MAX_TAG_LENGTH = 30;

export const normalizeArtifactTag = (text: string) => text.trim().toLowerCase().replaceAll(',', '');

/**
 * One opening of the sheet. `originalPages` are the earlier pages as they were before the user's first choice in it. No
 * later choice makes them visible to more people.
 */
type Opening = { originalPages: ArtifactPage[] };

export type Publishing = ReturnType<typeof createPublishing>;

const publishings = new Map<string, Publishing>();
onUserChange(() => publishings.clear());

/** Publishing continues while the sheet is closed. */
export function publishingOf(artifactId: string): Publishing {
  const publishing = publishings.get(artifactId) ?? createPublishing(artifactId);
  publishings.set(artifactId, publishing);
  return publishing;
}

/**
 * Manages the sheet that publishes an artifact as a web page: not published → `isPublishing` → `link`. After the user
 * has seen the link and closed the sheet, the link is forgotten, and the next publishing creates a new page. Earlier
 * pages are never visible to more people than the last choice allows.
 */
function createPublishing(artifactId: string) {
  const artifactPages = pagesOfArtifact(artifactId);
  const userChange = untilUserChange();
  const state = createStore(initialPublishingState);
  /**
   * The device stores the typed tags until they are published. They never count as unsent work, because nothing calls
   * `storedTags.show`.
   */
  const storedTags = unsentForm<Pick<PublishingState, 'tags' | 'tagInput'>>(artifactId, 'tags', {
    countsOnlyWhileShown: true,
  });
  void storedTags.whenRestored().then(() => patch(state, storedTags.store.snapshot().changes));
  let isShown = false;
  /** The text behind `link`. */
  let publishedCode: string | undefined;
  let opening: Opening = { originalPages: [] };
  // An earlier update must not arrive last: it would bring back the old visibility or tags.
  const runInOrder = createTaskQueue();
  /** Looks for a page that was created although publishing seemed to fail. */
  const lookForLostPage = singleFlight(() => addLostPage(artifactId, artifactPages));

  const alertIfHidden = (failure: Failure) => {
    if (!isShown && !userChange.aborted)
      showAlert(currentCopy(getArtifactShareCopy)[failure], undefined, undefined, { isUnexpected: true });
  };

  /** Keeps the choices for the next page. */
  const forgetLink = () => patch(state, { link: null, earlierPagesLimitedTo: null, failure: null });

  const forgetLinkIfHidden = () => {
    const { isPublishing, runningUpdates, failure } = state.snapshot();
    if (!isShown && !isPublishing && runningUpdates === 0 && !failure) forgetLink();
  };

  async function lookForOlderPages() {
    const openPages = await artifactPages.readOpen();
    const { link } = state.snapshot();
    // A site always shows its newest version at the same URL.
    const hasOlderPage = !link?.siteUrl && openPages.some(({ token }) => token !== link?.token);
    patch(state, { hasOlderPage });
  }

  async function update(token: string, change: Partial<PublishChoices>, failureIfRefused: Failure) {
    const result = await changePage(token, change, failureIfRefused);
    const { link } = state.snapshot();
    if (link?.token === token) await artifactPages.remember(result.applyToLink(link));
    state.set((before) => applyResult(before, token, result));
    if (result.failure) alertIfHidden(result.failure);
    else forgetLinkIfHidden();
  }

  async function changeEarlierPages(
    visibility: Visibility,
    visibilityBefore: Visibility,
    currentOpening: Opening,
  ) {
    // Counts as a running update until the choice applies to all earlier pages.
    patch(state, { runningUpdates: state.snapshot().runningUpdates + 1 });
    let failure = await lookForLostPage().then(
      () => null,
      (error) => describeFailure(error, 'look for a lost page', 'updateVisibilityFailed'),
    );
    await artifactPages.refresh();
    const openPages = await artifactPages.readOpen();
    const isNewlyFound = ({ token }: ArtifactPage) =>
      !currentOpening.originalPages.some((page) => page.token === token);
    currentOpening.originalPages = [...currentOpening.originalPages, ...openPages.filter(isNewlyFound)];
    const earlierPages = currentOpening.originalPages.filter(
      ({ token }) => token !== state.snapshot().link?.token,
    );
    const { pagesToChange, limitsEarlierPages } = findPagesToChange(earlierPages, openPages, visibility);

    for (const page of pagesToChange) {
      const outcome = await changeEarlierPage(page, artifactPages);
      if (outcome === 'deleted')
        currentOpening.originalPages = currentOpening.originalPages.filter(
          ({ token }) => token !== page.token,
        );
      else if (outcome !== 'changed') failure = outcome.failure;
    }
    await lookForOlderPages();
    state.set((before) => ({
      ...before,
      runningUpdates: before.runningUpdates - 1,
      ...(failure
        ? { failure, visibility: before.link?.visibility ?? visibilityBefore }
        : { earlierPagesLimitedTo: limitsEarlierPages && visibility !== 'public' ? visibility : null }),
    }));
    if (failure) alertIfHidden(failure);
    else forgetLinkIfHidden();
  }

  function choose<Name extends keyof PublishChoices>(name: Name, value: PublishChoices[Name]) {
    const { link, isPublishing, runningUpdates, visibility } = state.snapshot();
    if (isPublishing) return;
    const change = { [name]: value };
    patch(state, { ...change, earlierPagesLimitedTo: null, failure: null });
    if (link) {
      patch(state, { runningUpdates: runningUpdates + 1 });
      void runInOrder(() => update(link.token, change, UPDATE_FAILURES[name]));
    } else if (name === 'tags') storedTags.change(change, initialPublishingState);
    const currentOpening = opening;
    if (name === 'visibility')
      void runInOrder(() => changeEarlierPages(value as Visibility, visibility, currentOpening));
  }

  function typeTag(tagInput: string) {
    patch(state, { tagInput });
    if (!state.snapshot().link) storedTags.change({ tagInput }, initialPublishingState);
  }

  /** Empties the field first: Enter also blurs it, and the blur calls this again. */
  function addTag() {
    const { tagInput, tags, isPublishing } = state.snapshot();
    const tag = normalizeArtifactTag(tagInput);
    if (isPublishing || !tag.trim() || tag.length > MAX_TAG_LENGTH) return;
    typeTag('');
    if (tags.length < MAX_TAGS && !tags.includes(tag)) choose('tags', [...tags, tag]);
  }

  async function publish(publication: Publication) {
    if (state.snapshot().isPublishing) return;
    // On a phone, pressing the button doesn't blur the field, which would have added its text.
    addTag();
    const { type, title, code } = publication.artifact;
    const { visibility, tags, category } = state.snapshot();
    const choices = { visibility, tags, category: category ?? suggestArtifactCategory(type, title, code) };
    patch(state, { isPublishing: true, failure: null });
    try {
      // Must come first: the device remembers only the last attempt, which `publishArtifact` replaces.
      await lookForLostPage();
      const link = await trackUpload(publishArtifact(publication, choices));
      await artifactPages.remember(link);
      publishedCode = code;
      patch(state, { isPublishing: false, link, failure: null });
      storedTags.discard();
      haptics.success();
      await lookForOlderPages();
    } catch (error) {
      const failure = describeFailure(error, 'artifact publish', 'publishFailed', 'networkError');
      patch(state, { isPublishing: false, failure });
      alertIfHidden(failure);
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
      storedTags.discard();
    },
    toggleKnowledge: () => patch(state, { attachesKnowledge: !state.snapshot().attachesKnowledge }),

    /**
     * Call this when the sheet opens, and the returned function when it closes. `code` is the artifact's text as it
     * would be published now.
     */
    show(canvas?: PagesInCanvas, code = publishedCode) {
      const { link, runningUpdates } = state.snapshot();
      // The link arrived while the sheet was closed, and leads to an earlier text.
      if (link && runningUpdates === 0 && code !== publishedCode) forgetLink();
      if (canvas) artifactPages.connectCanvas(canvas);
      void artifactPages.refresh();
      // If this fails, `publish` or a choice of the visibility tries again.
      if (!state.snapshot().isPublishing) void lookForLostPage().catch(() => {});
      isShown = true;
      opening = { originalPages: [] };
      return () => {
        isShown = false;
        const { isPublishing, runningUpdates } = state.snapshot();
        // Keeps the state of running requests for when the sheet opens again.
        if (!isPublishing && runningUpdates === 0) forgetLink();
      };
    },
  };
}
