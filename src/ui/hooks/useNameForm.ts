import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { haptics } from '@/services/device/system/haptics';
import { useUnsentForm } from './useUnsentForm';

/** Told in an alert, or by a function's text in the form itself. */
export type NameFailure = string | { title: string; message: string } | ((error: unknown) => string);

/**
 * A new name for what has this id, or is yet to be made. What was typed stands there the next time too, until it is
 * saved or discarded.
 */
export function useNameForm(id: string, name: string) {
  const { text } = useCopy(getChatSecondaryCopy);
  const form = useUnsentForm(id, 'name', { name });
  return {
    typed: form.fields.name,
    isSaving: form.isSaving,
    error: form.error,
    type: (typed: string) => form.change({ name: typed }),
    discard: form.discard,
    /** Tells of a failure, and returns whether it is saved. */
    async save(send: Parameters<typeof form.save>[0], failure: NameFailure) {
      const told = typeof failure === 'string' ? { title: text('action.error'), message: failure } : failure;
      const isShownInForm = typeof told === 'function';
      const isSaved = await form.save(send, isShownInForm ? told : () => told, { isShownInForm });
      haptics[isSaved ? 'success' : 'error']();
      return isSaved;
    },
  };
}

export type NameForm = ReturnType<typeof useNameForm>;
