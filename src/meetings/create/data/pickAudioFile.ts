/*
 * Opens the document picker for an audio file and checks the type and size of the choice before
 * returning it.
 */
import { currentCopy } from '@/i18n/copy';
import { getMeetingCreationCopy } from '@/meetings/recording/meetingCreation.copy';
import { showAlert } from '@/services/alerts';
import { pickDocuments } from '@/services/device/files/pickers';
import {
  MAX_RECORDING_UPLOAD_SIZE_BYTES,
  MAX_RECORDING_UPLOAD_SIZE_MB,
} from '@/services/device/media/speech';
import { formatFileSize } from '@/services/formatFileSize';

/** Returns null if the user cancels or, after an alert, if the file can't be used. */
export async function pickAudioFile() {
  const { text } = currentCopy(getMeetingCreationCopy);
  const refuse = (title: string, message: string) => {
    showAlert(title, message);
    return null;
  };

  try {
    // A result without files leaves `file` undefined, which skips both checks and returns null
    // without an alert.
    const [file] = await pickDocuments({ types: ['audio/*'] });
    // A file whose type isn't reported passes; "video/mp4" is refused.
    if (file?.mimeType && !file.mimeType.startsWith('audio/'))
      return refuse(text('alert.invalidFile'), text('alert.audioOnly'));
    // An unreported size passes too, and so does a file of exactly the maximum size.
    if (file?.size && file.size > MAX_RECORDING_UPLOAD_SIZE_BYTES) {
      const sizes = { size: formatFileSize(file.size), max: MAX_RECORDING_UPLOAD_SIZE_MB };
      return refuse(text('alert.tooLarge'), text('alert.tooLargeDescription', sizes));
    }
    return file ?? null;
  } catch (error) {
    console.warn('[NewMeeting] Failed to pick audio file:', error);
    return refuse(text('alert.error'), text('alert.failedPick'));
  }
}
