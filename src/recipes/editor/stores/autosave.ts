import { showAlert } from '@/services/alerts';
import type { Store } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { haptics } from '@/services/device/system/haptics';
import { clearDraft, loadDraft, saveDraftSoon } from '../data/draftStore';
import { editorText } from '../data/editorTexts';
import type { RecipeDraft } from '../data/recipeDraft';
import { isRewriting, type RecipeEditorState, startWith } from './editorState';

/** Offers the stored draft, and from then on keeps the new recipe as one: until it is left, or discarded. */
export function keepDraft(state: Store<RecipeEditorState>, userId: string) {
  let isOpen = true;
  let scheduled: RecipeDraft | undefined;

  const startFresh = () => state.set((current) => ({ ...current, draftChecked: true }));

  function resume(fields: RecipeDraft) {
    const isNew = fields.variables.length === 0 && fields.title === '';
    state.set((current) => ({ ...current, ...startWith(fields, isNew), draftChecked: true }));
    haptics.success();
  }

  function offer(draft: RecipeDraft) {
    const discard = () => {
      void clearDraft();
      startFresh();
    };
    showAlert(
      editorText('editor.resumeDraftTitle'),
      editorText('editor.resumeDraftDescription'),
      [
        { text: editorText('editor.startFresh'), style: 'destructive', onPress: discard },
        { text: editorText('editor.resumeDraft'), onPress: () => resume(draft) },
      ],
      { cancelable: false },
    );
  }

  // An editor that another screen covers may not have saved yet.
  saveDraftSoon.flush();
  void loadDraft(userId).then((draft) => {
    if (!isOpen || state.snapshot().draftChecked) return;
    if (draft) offer(draft);
    else startFresh();
  });

  const stopWatching = state.subscribe(() => {
    const current = state.snapshot();
    const { fields } = current;
    if (current.saved) return saveDraftSoon.cancel();
    if (!current.draftChecked || isRewriting(current) || fields === scheduled) return;
    if (!fields.prompt.trim() && !fields.title.trim()) return;
    scheduled = fields;
    saveDraftSoon(fields, userId);
  });
  // The system may end an app in the background, and its timers with it.
  const stopListening = onForegroundChange((isActive) => isActive || saveDraftSoon.flush());

  function close() {
    isOpen = false;
    stopWatching();
    stopListening();
    saveDraftSoon.flush();
  }

  return {
    close,
    discard() {
      saveDraftSoon.cancel();
      close();
      void clearDraft();
    },
  };
}
