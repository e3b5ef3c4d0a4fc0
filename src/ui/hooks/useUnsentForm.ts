import { use, useEffect } from 'react';
import { useStore } from '@/services/createStore';
import { discardUnsentOf, type UnsentOptions, unsentForm, unsentOf } from '@/services/unsent';
import { askToDiscard } from '../dialog/askToDiscard';
import { ScreenOnTop } from '../overlay/layers';
import { useLeaveGuard } from './useLeaveGuard';

/**
 * A form over `stored`, the record as the service has it. What the user changes outlives the form, until
 * the service has it or the user discards it.
 */
export function useUnsentForm<Fields extends object>(
  record: string,
  name: string,
  stored: Fields,
  options?: UnsentOptions,
) {
  const form = unsentForm<Fields>(record, name, options);
  const { changes, before, status, error } = useStore(form.store);
  const isOnTop = use(ScreenOnTop);
  // biome-ignore lint/correctness/useExhaustiveDependencies: The form is told by its record and its name.
  useEffect(() => (isOnTop ? form.show() : undefined), [isOnTop, record, name]);
  useEffect(() => form.settle(stored));

  return {
    fields: { ...stored, ...changes } as Fields,
    /** What stood in the changed fields when the user began. */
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

/** Asks before the screen is left while a form of the record holds something unsent. `name` is the record's. */
export const useUnsentGuard = (record: string, name: string | undefined) =>
  useLeaveGuard(
    useStore(unsentOf(record)),
    ({ leave, stay }) =>
      askToDiscard(
        () => {
          discardUnsentOf(record);
          leave();
        },
        { name, stay },
      ),
    { isKept: true },
  );
