import { getContextTexts } from '@/contexts/contexts.copy';
import { currentCopy } from '@/i18n/copy';
import type { ContextId } from '@/services/ids';
import { liveActivity } from '@/services/liveActivity/liveActivity';

/**
 * Shows the progress of the uploads on the lock screen. Uploads that begin while others are running are added to them.
 */
export function createUploadActivity(projectId: ContextId) {
  let run: { total: number; accepted: number; failed: number } | null = null;

  function progressOf(current: number, total: number) {
    const title = currentCopy(getContextTexts).text('upload.progress', { current, total });
    return { status: 'active', title, progress: { current, total } } as const;
  }

  function end({ total, accepted, failed }: NonNullable<typeof run>) {
    const { text } = currentCopy(getContextTexts);
    const progress = { current: total, total };
    run = null;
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
    /** Adds uploads. Returns a function that counts the result of each. */
    add(count: number) {
      if (!run) liveActivity.begin('upload', { chatId: projectId }, progressOf(0, count));
      const joined = run ?? { total: 0, accepted: 0, failed: 0 };
      joined.total += count;
      run = joined;

      return (outcome: 'accepted' | 'failed') => {
        if (run !== joined) return;
        joined[outcome] += 1;
        const settled = joined.accepted + joined.failed;
        if (settled < joined.total) liveActivity.report('upload', progressOf(settled, joined.total));
        else end(joined);
      };
    },

    cancel() {
      if (run) liveActivity.finish('upload');
      run = null;
    },
  };
}
