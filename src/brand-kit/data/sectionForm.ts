import { currentCopy } from '@/i18n/copy';
import { createStore } from '@/services/createStore';
import type { ContextId } from '@/services/ids';
import { unsentForm } from '@/services/unsent';
import { getBrandSaveMobileCopy } from '../brandSave.copy';
import type { BrandKitChange, BrandKitFields } from './brandKit';

/** The record of which each section has a form. */
export const kitForms = (contextId: ContextId) => `brand kit ${contextId}`;

type Sending = { send: (change: BrandKitChange) => Promise<unknown>; maySave: () => boolean };

/** What is entered in a section's editor, which takes the section once as it opens. `clean` gives what is to be stored. */
export function openSection<Draft extends BrandKitFields>(
  contextId: ContextId,
  section: string,
  stored: Draft,
  clean = (draft: Draft) => draft,
) {
  const form = unsentForm<BrandKitFields>(kitForms(contextId), section);
  const waiting = form.store.snapshot();
  const draft = createStore<Draft>({ ...stored, ...waiting.changes });
  /** What the service is known to have of it, whatever others have made of the kit since. */
  let base: BrandKitFields = { ...stored, ...waiting.before };

  async function send({ send }: Sending) {
    const sent = { ...form.store.snapshot() };
    const isSaved = await form.save(
      (changes) => send({ ...changes, before: sent.before }),
      () => currentCopy(getBrandSaveMobileCopy).failed,
    );
    if (isSaved) base = { ...base, ...sent.changes };
    return isSaved;
  }

  const whenSettled = () =>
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
    /** One save at a time, until the service has all of it. False if something is left. */
    async flush(sending: Sending): Promise<boolean> {
      for (;;) {
        const { changes, status } = form.store.snapshot();
        if (status === 'saving') await whenSettled();
        else if (Object.keys(changes).length === 0) return true;
        else if (!sending.maySave() || !(await send(sending))) return false;
      }
    },
    /** False while a save runs. */
    discard() {
      const isIdle = form.store.snapshot().status !== 'saving';
      if (isIdle) form.discard();
      return isIdle;
    },
  };
}
