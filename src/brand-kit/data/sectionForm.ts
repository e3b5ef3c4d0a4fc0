import { currentCopy } from '@/i18n/copy';
import { createStore } from '@/services/createStore';
import type { ContextId } from '@/services/ids';
import { unsentForm } from '@/services/unsent';
import { getBrandSaveMobileCopy } from '../brandSave.copy';
import type { BrandKitChange, BrandKitFields } from './brandKit';

/** The record in which each section has a form of its own. */
export const kitRecordName = (contextId: ContextId) => `brand kit ${contextId}`;

type Sending = { send: (change: BrandKitChange) => Promise<unknown>; maySave: () => boolean };

/**
 * Manages what the user enters in a section's editor. The stored section is read only once, when the editor opens.
 * `clean` returns the draft as it is to be stored.
 */
export function openSection<Draft extends BrandKitFields>(
  contextId: ContextId,
  section: string,
  stored: Draft,
  clean = (draft: Draft) => draft,
) {
  const form = unsentForm<BrandKitFields>(kitRecordName(contextId), section);
  const unsaved = form.store.snapshot();
  const draft = createStore<Draft>({ ...stored, ...unsaved.changes });
  /**
   * The fields as the service last confirmed them to this editor. What other users have changed since isn't included.
   */
  let base: BrandKitFields = { ...stored, ...unsaved.before };

  async function send({ send }: Sending) {
    const sent = { ...form.store.snapshot() };
    const isSaved = await form.save(
      (changes) => send({ ...changes, before: sent.before }),
      () => currentCopy(getBrandSaveMobileCopy).failed,
    );
    if (isSaved) base = { ...base, ...sent.changes };
    return isSaved;
  }

  const whenSaveEnds = () =>
    new Promise<void>((resolve) => {
      const stop = form.store.subscribe(() => {
        if (form.store.snapshot().status === 'saving') return;
        stop();
        resolve();
      });
    });

  return {
    draft,
    edit(change: (draft: Draft) => Draft) {
      draft.set(change);
      form.change(clean(draft.snapshot()), base);
    },
    /**
     * Saves until the service has every change, with one request at a time. Returns false if something is left unsaved.
     */
    async flush(sending: Sending): Promise<boolean> {
      for (;;) {
        const { changes, status } = form.store.snapshot();
        if (status === 'saving') await whenSaveEnds();
        else if (Object.keys(changes).length === 0) return true;
        else if (!sending.maySave() || !(await send(sending))) return false;
      }
    },
    /** While a save is running, discards nothing and returns false. */
    discard() {
      const isIdle = form.store.snapshot().status !== 'saving';
      if (isIdle) form.discard();
      return isIdle;
    },
  };
}
