import { showAlert } from '@/services/alerts';
import type { Store } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { haptics } from '@/services/device/system/haptics';
import { stopAll } from '@/services/watchStores';
import type { DraftPlace, LeftDraft } from '../data/draftPlaces';
import { editorText } from '../data/editorTexts';
import { isRewriting, type RecipeEditorState, startWith } from './editorState';

/**
 * Stores what the author writes in `place`, until it is saved or discarded. Before that, `ask` offers a draft that was
 * left there.
 */
export function keepDraft(state: Store<RecipeEditorState>, place: DraftPlace) {
  let scheduled = state.snapshot().fields;

  const startFresh = () => state.set((current) => ({ ...current, draftChecked: true }));

  function resume({ fields, otherPrompt }: LeftDraft) {
    const isNew = fields.variables.length === 0 && fields.title === '';
    state.set((current) => ({ ...current, ...startWith(fields, isNew), otherPrompt, draftChecked: true }));
    haptics.success();
  }

  function offer(draft: LeftDraft, until: AbortSignal) {
    const discard = () => {
      void place.clear();
      startFresh();
    };
    showAlert(
      editorText('editor.resumeDraftTitle'),
      editorText(draft.description),
      [
        { text: editorText('editor.startFresh'), style: 'destructive', onPress: discard },
        { text: editorText('editor.resumeDraft'), onPress: () => resume(draft) },
      ],
      { cancelable: false, isUnasked: true, until },
    );
  }

  function ask() {
    const asking = new AbortController();
    // An editor that is covered by another screen may not have stored its draft yet.
    place.flush();
    void place.load().then((draft) => {
      if (asking.signal.aborted || state.snapshot().draftChecked) return;
      if (draft) offer(draft, asking.signal);
      else startFresh();
    });
    return () => asking.abort();
  }

  const close = stopAll([
    state.subscribe(() => {
      const current = state.snapshot();
      const { fields } = current;
      if (!current.draftChecked || current.saved || isRewriting(current) || fields === scheduled) return;
      scheduled = fields;
      place.saveSoon(fields);
    }),
    // The system may quit an app in the background, before its timers run.
    onForegroundChange((isActive) => isActive || place.flush()),
    place.flush,
  ]);

  return {
    ask,
    close,
    flush: place.flush,
    async forget() {
      const cleared = place.clear();
      close();
      await cleared;
    },
  };
}
