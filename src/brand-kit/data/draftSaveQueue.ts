/*
 * Holds the newest draft beside the text that was last saved, and derives from their difference
 * whether something is left to do. A change starts a timer, the timer or a caller runs `flush`,
 * and its run goes on until both are equal, saving is no longer allowed or a commit fails. Editors
 * follow this through the store.
 */
import { createStore } from '@/services/createStore';

export type DraftSaveState = { dirty: boolean; saving: boolean; failed: boolean; invalid: boolean };
export type Commit<Draft> = (draft: Draft) => Promise<unknown>;

/** Saves a draft a moment after its last change, one save at a time. Drafts are compared as JSON. */
export function createDraftSaveQueue<Draft>(initial: Draft, firstCommit: Commit<Draft>, delay = 700) {
  const state = createStore<DraftSaveState>({ dirty: false, saving: false, failed: false, invalid: false });
  let commit = firstCommit;
  let options = { enabled: true, valid: true, delay };
  let latest = { draft: initial, text: JSON.stringify(initial) };
  let savedText = latest.text;
  let isActive = true;
  let failed = false;
  let run: Promise<boolean> | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const isSaved = () => latest.text === savedText;
  const maySave = () => isActive && options.enabled && options.valid;

  function publish() {
    const saving = run !== undefined;
    // A running save counts as dirty even if the draft is back at the saved text, because another
    // save must follow.
    const dirty = saving || !isSaved();
    const next = { dirty, saving, failed, invalid: dirty && !options.valid };
    if (isActive && JSON.stringify(next) !== JSON.stringify(state.snapshot())) state.set(next);
  }

  async function saveAll() {
    while (!isSaved()) {
      if (!maySave()) return false;
      // Kept for this round, since the draft may change during the commit. If "a" becomes "ab"
      // meanwhile, "a" is marked as saved and the loop sends "ab".
      const { draft, text } = latest;
      try {
        await commit(draft);
      } catch {
        failed = true;
        return false;
      }
      savedText = text;
    }
    return isActive;
  }

  function flush(): Promise<boolean> {
    clearTimeout(timer);
    if (run) return run;
    // Nothing to save counts as success; a draft that may not be saved gives false.
    if (isSaved() || !maySave()) return Promise.resolve(isActive && isSaved());
    failed = false;
    // Starting in a callback means `run` is set before the first commit is called, so a flush from
    // within it joins this run.
    const started = Promise.resolve()
      .then(saveAll)
      .finally(() => {
        run = undefined;
        publish();
      });
    run = started;
    publish();
    return started;
  }

  return {
    getSnapshot: state.snapshot,
    subscribe: state.subscribe,
    flush,
    configure(nextCommit: Commit<Draft>, nextOptions: typeof options) {
      commit = nextCommit;
      options = nextOptions;
      if (!maySave()) clearTimeout(timer);
      publish();
    },
    update(draft: Draft) {
      const before = latest.text;
      latest = { draft, text: JSON.stringify(draft) };
      // The same content in a new object neither restarts the delay nor clears a failure.
      if (latest.text === before) return;
      failed = false;
      clearTimeout(timer);
      // A running save goes on to the newest draft by itself.
      if (maySave() && !run && !isSaved()) timer = setTimeout(flush, options.delay);
      publish();
    },
    /** Forgets what isn't saved. False while a save runs. */
    discard() {
      if (run) return false;
      clearTimeout(timer);
      // The present draft becomes the new base, so only a different one is saved later.
      savedText = latest.text;
      failed = false;
      publish();
      return true;
    },
    activate() {
      isActive = true;
    },
    dispose() {
      isActive = false;
      clearTimeout(timer);
    },
  };
}
