// For a section of a brand kit, such as its colours: `edit` keeps changes on the device until `flush` has saved them.

import { currentCopy } from '@/i18n/copy';
import { createStore } from '@/services/createStore';
import type { ContextId } from '@/services/ids';
import { unsentForm } from '@/services/unsent';
import { getBrandSaveMobileCopy } from '../brandSave.copy';
import type { BrandKitChange, BrandKitFields } from './brandKit';

/** The device stores the kit's unsaved changes under this name. */
export const kitRecordName = (contextId: ContextId) => `brand kit ${contextId}`;

type SaveOptions = { send: (change: BrandKitChange) => Promise<unknown>; maySave: () => boolean };

/** `stored` is the section on the service. `clean` returns the draft as it is sent. */
export function openSectionForm<Draft extends BrandKitFields>(
  contextId: ContextId,
  section: string,
  stored: Draft,
  clean = (draft: Draft) => draft,
) {
  const form = unsentForm<BrandKitFields>(kitRecordName(contextId), section);
  const unsaved = form.store.snapshot();
  const draft = createStore<Draft>({ ...stored, ...unsaved.changes });
  /**
   * What the service had when the author began to edit, or after the last save. A save needs it to merge the changes of
   * others.
   */
  let storedBefore: BrandKitFields = { ...stored, ...unsaved.before };

  async function saveChanges({ send }: SaveOptions) {
    const sent = { ...form.store.snapshot() };
    const isSaved = await form.save(
      (changes) => send({ ...changes, before: sent.before }),
      () => currentCopy(getBrandSaveMobileCopy).failed,
    );
    if (isSaved) storedBefore = { ...storedBefore, ...sent.changes };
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
      form.change(clean(draft.snapshot()), storedBefore);
    },
    /** Saves until the service has every change. Returns false if that fails or isn't allowed. */
    async flush(options: SaveOptions): Promise<boolean> {
      for (;;) {
        const { changes, status } = form.store.snapshot();
        if (status === 'saving') await whenSaveEnds();
        else if (Object.keys(changes).length === 0) return true;
        else if (!options.maySave() || !(await saveChanges(options))) return false;
      }
    },
    /** During a save, does nothing and returns false. */
    discard() {
      const isIdle = form.store.snapshot().status !== 'saving';
      if (isIdle) form.discard();
      return isIdle;
    },
  };
}
