import { createAttachmentTray } from '@/attachments/data/attachmentTray';
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { uploadAttachments } from '@/attachments/data/uploadAttachments';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import { showAlert } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import { watch } from '@/services/watchStores';
import { isCallActive, type LiveVoiceController } from '@/voice/engine/liveVoice';

type Upload = { status: 'uploading' | 'error' } | { status: 'done'; uploaded: MessageAttachment };

export type CallAttachments = ReturnType<typeof createCallAttachments>;

/** The files for the next call. Each is uploaded when it is picked, and then added to the call's settings. */
export function createCallAttachments(
  call: Pick<LiveVoiceController, 'snapshot' | 'subscribe' | 'updateSettings'>,
) {
  const picked = createStore<PendingAttachment[]>([]);
  const uploads = new Map<string, Upload>();
  let isOverlayClosed = false;
  const isPicked = (id: string) => picked.snapshot().some((file) => file.id === id);

  const finishedUploads = () =>
    picked.snapshot().flatMap(({ id }) => {
      const upload = uploads.get(id);
      return upload?.status === 'done' ? [upload.uploaded] : [];
    });
  const updateSettings = () => call.updateSettings({ attachments: finishedUploads() });

  async function upload(file: PendingAttachment) {
    uploads.set(file.id, { status: 'uploading' });
    try {
      const [uploaded] = await uploadAttachments([file]);
      if (!uploaded) throw new Error('The upload gave no file');
      const name = uploaded.name || file.name;
      const mimeType = uploaded.mimeType || file.mimeType || 'application/octet-stream';
      uploads.set(file.id, { status: 'done', uploaded: { ...uploaded, name, mimeType } });
      if (isPicked(file.id)) updateSettings();
    } catch (error) {
      console.error('[GeminiLiveOverlay] Attachment upload failed', error);
      uploads.set(file.id, { status: 'error' });
      const { text } = currentCopy(getChatSecondaryCopy);
      if (isPicked(file.id)) showAlert(text('action.error'), text('attachment.documentFailed'));
    }
  }

  function set(files: PendingAttachment[]) {
    // A file that is added after the overlay has closed would be part of the next call unseen.
    if (isOverlayClosed) return;
    picked.set(files);
    updateSettings();
    for (const file of files) if (!uploads.has(file.id)) upload(file);
  }

  const tray = createAttachmentTray({ ...picked, set });

  return {
    tray,
    isUploading: () => picked.snapshot().some(({ id }) => uploads.get(id)?.status === 'uploading'),
    remove(id: string) {
      // An open call has received its files already.
      if (call.snapshot().connectionState !== 'connected')
        set(picked.snapshot().filter((file) => file.id !== id));
    },

    /**
     * The end of a call removes the files from its settings, so this adds them again while the overlay is open. The
     * returned function removes all files.
     */
    syncSettings() {
      function reconcile() {
        const state = call.snapshot();
        // Comparing the numbers is enough, as a call removes either none or all of its files.
        const areSettingsOutdated = (state.settings.attachments?.length ?? 0) !== finishedUploads().length;
        if (!isCallActive(state) && areSettingsOutdated) updateSettings();
      }
      const stop = watch([call], reconcile);
      return () => {
        stop();
        isOverlayClosed = true;
        picked.set([]);
        reconcile();
      };
    },
  };
}
