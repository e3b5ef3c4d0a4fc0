import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { haptics } from '@/services/device/system/haptics';
import { useUnsentForm } from './useUnsentForm';

/** What to show if saving fails: an alert with these texts, or in the form, what this function returns. */
export type NameFailure = string | { title: string; message: string } | ((error: unknown) => string);

/** A form for a record's name. The typed text is kept until it is saved or discarded, even if the form is closed. */
export function useNameForm(recordId: string, name: string) {
  const { text } = useCopy(getChatSecondaryCopy);
  const form = useUnsentForm(recordId, 'name', { name });
  return {
    typed: form.fields.name,
    isSaving: form.isSaving,
    error: form.error,
    change: (typed: string) => form.change({ name: typed }),
    discard: form.discard,
    /** `send` saves the name. Resolves to whether that has worked. If not, the user is told. */
    async save(send: Parameters<typeof form.save>[0], failure: NameFailure) {
      const alertOrFunction =
        typeof failure === 'string' ? { title: text('action.error'), message: failure } : failure;
      const isFailureShownInForm = typeof alertOrFunction === 'function';
      const toTexts = isFailureShownInForm ? alertOrFunction : () => alertOrFunction;
      const isSaved = await form.save(send, toTexts, {
        isFailureShownInForm,
      });
      haptics[isSaved ? 'success' : 'error']();
      return isSaved;
    },
  };
}

export type NameForm = ReturnType<typeof useNameForm>;
