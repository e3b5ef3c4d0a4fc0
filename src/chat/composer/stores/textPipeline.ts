import type { AttachmentTray } from '@/attachments/data/attachmentTray';
import { photoPickerRecord } from '@/attachments/data/photoPickerRecord';
import {
  extractNativePastedImageAttachments,
  findLongPaste,
  isTooLong,
  looksLikeAndroidClipboardPaste,
  opensContexts,
  opensRecipes,
  wasInserted,
} from '@/chat/composer/data/textTriggers';
import { forgetPasted, rememberPasted, rememberPastedFile } from '@/chat/messages/data/pastedTexts';
import { isTemporaryFile } from '@/services/device/files/localFiles';
import type { PickedDocument, PickedPhoto } from '@/services/device/files/pickers.types';
import { hasPastedImage } from '@/services/device/input/pastedImages';
import { lazyModule } from '@/services/lazyModule';
import { onUserChange } from '@/services/session/userChange';
import { reportMissingCode } from '@/ui/newVersion';
import { insertedIn } from '../data/draft';
import type { ChatDraftStore } from './chatDraft';

export type TextHandlers = {
  /** Puts the text into the draft. */
  onInputChange: (text: string) => void;
  onAtTrigger: () => void;
  onSlashPress: () => void;
};

onUserChange(forgetPasted);

const sources = lazyModule(() => import('@/attachments/data/attachmentSources'));

/** Attaches the photos that the user was picking when Android closed the app. */
export async function attachInterruptedPick(tray: AttachmentTray) {
  const interruptedPick = photoPickerRecord();
  if (!(await interruptedPick.read())) return;
  await interruptedPick.remove();
  await (await sources.load()).attachRecoveredPhotos(tray);
}

/**
 * Handles each change of the field. Pasted images and long texts become files, "@" or "/" opens the tools, and the rest
 * reaches the draft.
 */
export function createTextPipeline(draft: ChatDraftStore, tray: AttachmentTray) {
  let lastKeyAt = -Infinity;
  let isChecking = false;

  const attach = (read: (code: Awaited<ReturnType<typeof sources.load>>) => Promise<unknown>) =>
    tray.whileReading(sources.loadQuietly().then(read).catch(reportMissingCode));

  async function lookForPastedImage(wasTextInserted: (text: string) => boolean) {
    const pasted = draft.text();
    const isCurrent = () => draft.text() === pasted;
    if (!(await hasPastedImage(wasTextInserted))) return;
    const { attachClipboardImage } = await sources.load();
    if (isCurrent()) await attachClipboardImage(tray, { isCurrent });
  }

  return {
    noteKeyPress() {
      lastKeyAt = Date.now();
    },

    change(typed: string, { onInputChange, onAtTrigger, onSlashPress }: TextHandlers, takesImages = true) {
      const previous = draft.text();
      const isDeletion = insertedIn(previous, typed) === '';
      if (!isDeletion && opensContexts(previous, typed)) {
        onInputChange(typed.slice(0, -1));
        return onAtTrigger();
      }
      if (!isDeletion && opensRecipes(previous, typed)) {
        onInputChange('');
        return onSlashPress();
      }

      const { text, attachments } = extractNativePastedImageAttachments(typed, isTemporaryFile);
      if (isTooLong(previous, text)) {
        const pasted = findLongPaste(previous, text);
        // Typed letters beyond the limit are refused.
        if (!pasted) return;
        rememberPastedFile(pasted);
        // If it has replaced selected text, the file also contains what was around that.
        const isInFile = insertedIn(text, previous) !== '';
        return void attach(async ({ attachPastedText }) => {
          const isAttached = await attachPastedText(tray, pasted);
          if (isAttached && isInFile && draft.text() === previous) onInputChange('');
          return isAttached;
        });
      }
      // The app trusts pasted text less, as somebody else may have written it.
      rememberPasted(insertedIn(previous, text));
      onInputChange(text);
      if (attachments.length > 0) return tray.set([...tray.snapshot(), ...attachments]);

      // Phones may not report a pasted image, so look for one in the clipboard.
      const mayBePaste = looksLikeAndroidClipboardPaste(
        text.length - previous.length,
        Date.now() - lastKeyAt,
      );
      if (!mayBePaste || !takesImages || isChecking) return;
      isChecking = true;
      void lookForPastedImage((copied) => wasInserted(copied, previous, text))
        .catch(() => {})
        .then(() => {
          isChecking = false;
        });
    },

    pasteImages: (images: PickedPhoto[]) =>
      attach(({ attachPastedFiles }) => attachPastedFiles(tray, images)),

    dropFiles: (files: PickedDocument[]) => attach(({ attachDocuments }) => attachDocuments(tray, files)),
  };
}
