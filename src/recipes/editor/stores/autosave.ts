import { showAlert } from '@/services/alerts';
import type { Store } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { haptics } from '@/services/device/system/haptics';
import { stopAll } from '@/services/watchStores';
import { editorText } from '../data/editorTexts';
import type { DraftStorage, UnsavedDraft } from '../data/unsavedDrafts';
import { beforeAnalysis, isRewriting, type RecipeEditorState } from './editorState';

/**
 * Keeps a recipe editor's draft in `storage`. Stores nothing until the author has decided whether to resume an earlier
 * draft.
 */
export function autosaveDraft(state: Store<RecipeEditorState>, storage: DraftStorage) {
  let lastScheduled = state.snapshot().fields;

  const startFresh = () => state.set((current) => ({ ...current, draftChecked: true }));

  function resume({ fields, promptSavedElsewhere }: UnsavedDraft) {
    // A draft without variables and a title hasn't been analysed yet.
    const isNew = fields.variables.length === 0 && fields.title === '';
    state.set((current) => ({
      ...current,
      ...beforeAnalysis(fields, isNew),
      promptSavedElsewhere,
      draftChecked: true,
    }));
    haptics.success();
  }

  function askToResume(draft: UnsavedDraft, until: AbortSignal) {
    const discard = () => {
      void storage.clear();
      startFresh();
    };
    showAlert(
      editorText('editor.resumeDraftTitle'),
      editorText(draft.description),
      [
        { text: editorText('editor.startFresh'), style: 'destructive', onPress: discard },
        { text: editorText('editor.resumeDraft'), onPress: () => resume(draft) },
      ],
      { cancelable: false, isUnexpected: true, until },
    );
  }

  function offerStoredDraft() {
    const question = new AbortController();
    // Another editor, open below this one, may not have stored the shared draft of new recipes yet.
    storage.flush();
    void storage.load().then((draft) => {
      if (question.signal.aborted || state.snapshot().draftChecked) return;
      if (draft) askToResume(draft, question.signal);
      else startFresh();
    });
    return () => question.abort();
  }

  const close = stopAll([
    state.subscribe(() => {
      const current = state.snapshot();
      const { fields } = current;
      if (!current.draftChecked || current.saved || isRewriting(current) || fields === lastScheduled) return;
      lastScheduled = fields;
      storage.saveSoon(fields);
    }),
    // The system may quit an app in the background, before its timers run.
    onForegroundChange((isActive) => isActive || storage.flush()),
    // Runs on closing.
    storage.flush,
  ]);

  return {
    offerStoredDraft,
    close,
    flush: storage.flush,
    async discard() {
      // Also cancels a delayed save.
      const cleared = storage.clear();
      close();
      await cleared;
    },
  };
}
