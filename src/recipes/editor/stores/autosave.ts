import { showAlert } from '@/services/alerts';
import type { Store } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { haptics } from '@/services/device/system/haptics';
import type { DraftPlace, LeftDraft } from '../data/draftPlaces';
import { editorText } from '../data/editorTexts';
import type { RecipeDraft } from '../data/recipeDraft';
import { isRewriting, type RecipeEditorState, startWith } from './editorState';

/** Offers what was left in `place`, and from then on keeps there what is written: until it is saved, or discarded. */
export function keepDraft(state: Store<RecipeEditorState>, place: DraftPlace) {
  const closing = new AbortController();
  let scheduled = state.snapshot().fields;

  const startFresh = () => state.set((current) => ({ ...current, draftChecked: true }));

  function resume(fields: RecipeDraft) {
    const isNew = fields.variables.length === 0 && fields.title === '';
    state.set((current) => ({ ...current, ...startWith(fields, isNew), draftChecked: true }));
    haptics.success();
  }

  function offer({ fields, description }: LeftDraft) {
    const discard = () => {
      void place.clear();
      startFresh();
    };
    showAlert(
      editorText('editor.resumeDraftTitle'),
      editorText(description),
      [
        { text: editorText('editor.startFresh'), style: 'destructive', onPress: discard },
        { text: editorText('editor.resumeDraft'), onPress: () => resume(fields) },
      ],
      { cancelable: false, isUnasked: true, until: closing.signal },
    );
  }

  // An editor that another screen covers may not have saved yet.
  place.flush();
  void place.load().then((draft) => {
    if (closing.signal.aborted || state.snapshot().draftChecked) return;
    if (draft) offer(draft);
    else startFresh();
  });

  const stopWatching = state.subscribe(() => {
    const current = state.snapshot();
    const { fields } = current;
    if (!current.draftChecked || current.saved || isRewriting(current) || fields === scheduled) return;
    scheduled = fields;
    place.saveSoon(fields);
  });
  // The system may end an app in the background, and its timers with it.
  const stopListening = onForegroundChange((isActive) => isActive || place.flush());

  function close() {
    closing.abort();
    stopWatching();
    stopListening();
    place.flush();
  }

  return {
    close,
    flush: place.flush,
    async forget() {
      const cleared = place.clear();
      close();
      await cleared;
    },
  };
}
