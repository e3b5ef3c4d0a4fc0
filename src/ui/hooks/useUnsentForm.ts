import { use, useEffect } from 'react';
import { useStore } from '@/services/createStore';
import { discardUnsentForms, hasUnsentForms, type UnsentOptions, unsentForm } from '@/services/unsent';
import { askToDiscard } from '../dialog/askToDiscard';
import { IsScreenOnTop } from '../overlay/layers';
import { useLeaveGuard } from './useLeaveGuard';

/**
 * Manages one of a record's forms. `stored` is what the service has. Changes are kept until they are saved or
 * discarded, even if the form closes. Pass `isShown` if the component stays mounted while its sheet is closed.
 */
export function useUnsentForm<Fields extends object>(
  record: string,
  formName: string,
  stored: Fields,
  { isShown = true, ...options }: UnsentOptions & { isShown?: boolean } = {},
) {
  const form = unsentForm<Fields>(record, formName, options);
  const { changes, before, status, error } = useStore(form.store);
  const isOnScreen = use(IsScreenOnTop) && isShown;
  // While the form is on screen, it shows a failed save itself.
  // biome-ignore lint/correctness/useExhaustiveDependencies: The form is told by its record and its name.
  useEffect(() => (isOnScreen ? form.show() : undefined), [isOnScreen, record, formName]);
  // Discards changes that the service already has, as after a restart between a save and its response.
  useEffect(() => form.discardIfSaved(stored));

  return {
    fields: { ...stored, ...changes } as Fields,
    /** The changed fields with their old values. */
    before,
    isChanged: Object.keys(changes).length > 0,
    isSaving: status === 'saving',
    hasFailed: status === 'failed',
    error,
    change: (fields: Partial<Fields>) => form.change(fields, stored),
    save: form.save,
    discard: form.discard,
  };
}

export const useAskBeforeLeaving = (record: string, recordName: string | undefined) =>
  useLeaveGuard(
    useStore(hasUnsentForms(record)),
    ({ leave, stay }) =>
      askToDiscard(
        () => {
          discardUnsentForms(record);
          leave();
        },
        { name: recordName, stay },
      ),
    { isStoredOnDevice: true },
  );
