/*
 * Combines all uploads that overlap in time into one lock screen activity with a shared total.
 * `add` starts the activity or enlarges it, and the function it returns counts results until
 * accepted and failed ones reach the total, which ends it.
 */
import { getContextTexts } from '@/contexts/contexts.copy';
import { currentCopy } from '@/i18n/copy';
import type { ContextId } from '@/services/ids';
import { liveActivity } from '@/services/liveActivity/liveActivity';

/** Shows the progress of the uploads on the lock screen. Uploads that begin meanwhile are added to it. */
export function createUploadActivity(projectId: ContextId) {
  // Null while no activity is running. The object also identifies the activity: a callback that
  // holds an older object is ignored.
  let current: { total: number; accepted: number; failed: number } | null = null;

  function progressOf(finished: number, total: number) {
    const title = currentCopy(getContextTexts).text('upload.progress', { current: finished, total });
    return { status: 'active', title, progress: { current: finished, total } } as const;
  }

  function end({ total, accepted, failed }: NonNullable<typeof current>) {
    const { text } = currentCopy(getContextTexts);
    const progress = { current: total, total };
    // Cleared so that the next `add` begins a new activity instead of enlarging this one.
    current = null;
    if (accepted > 0) {
      liveActivity.complete('upload', {
        title: text('upload.uploaded'),
        glyph: 'checkmark.circle.fill',
        progress,
      });
      return;
    }
    const title = text('upload.failedProgress', { current: failed, total });
    liveActivity.report('upload', { status: 'failed', title, progress, errorText: text('upload.allFailed') });
    liveActivity.finish('upload');
  }

  return {
    /** Returns a function that counts the result of each upload. */
    add(count: number) {
      // With 2 of 3 finished, adding 4 files makes the total 7, which is shown with the next
      // result.
      if (!current) liveActivity.begin('upload', { chatId: projectId }, progressOf(0, count));
      const uploads = current ?? { total: 0, accepted: 0, failed: 0 };
      uploads.total += count;
      current = uploads;

      return (outcome: 'accepted' | 'failed') => {
        // The uploads were cancelled.
        if (current !== uploads) return;
        uploads[outcome] += 1;
        // Failures count as finished too, otherwise one failed file would keep the activity open.
        const finished = uploads.accepted + uploads.failed;
        if (finished < uploads.total) liveActivity.report('upload', progressOf(finished, uploads.total));
        else end(uploads);
      };
    },

    cancel() {
      if (current) liveActivity.finish('upload');
      current = null;
    },
  };
}
