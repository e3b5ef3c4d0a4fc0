/*
 * Downloads an audio file under a generated name, tries to add it to the device's music and
 * otherwise offers to share it. `downloadAudio` owns the downloaded file and deletes it once
 * `saveAudioToDevice` has settled, whatever the result.
 */
import { deleteDownload, downloadFile, shareFile } from '@/services/device/files/downloads';
import type { DownloadedFile } from '@/services/device/files/downloads.types';
import { saveSound } from '@/services/device/media/mediaLibrary';
import { mediaDownloadSource } from '@/services/links/links';
import { audioExtension } from './audioTime';

export type AudioSaveResult =
  /** "downloaded": a browser has saved the file, and shows that itself. */
  { ok: true; kind: 'saved-to-music' | 'shared' | 'downloaded' } | { ok: false; reason: 'unavailable' };

/** Adds the file to the device's music. If that isn't possible, the user can share it. */
export async function saveAudioToDevice(file: DownloadedFile): Promise<AudioSaveResult> {
  try {
    const outcome = await saveSound(file);
    if (outcome === 'saved') return { ok: true, kind: 'saved-to-music' };
    if (outcome === 'downloaded') return { ok: true, kind: 'downloaded' };
  } catch (error) {
    console.warn('[Audio] Save to Music failed, falling back to share:', error);
  }
  // Reached when saving threw and also when `saveSound` returned another outcome. `||` replaces an
  // empty MIME type as well as a missing one.
  const isShared = await shareFile(file, { mimeType: file.mimeType || 'audio/mpeg' });
  return isShared ? { ok: true, kind: 'shared' } : { ok: false, reason: 'unavailable' };
}

export async function downloadAudio(link: string, kind: 'music' | 'speech'): Promise<AudioSaveResult> {
  const prefix = kind === 'music' ? 'music' : 'audio';
  const name = `${prefix}_${Date.now()}.${audioExtension(link)}`;
  const file = await downloadFile(await mediaDownloadSource(link), name);
  try {
    // Without `await`, `finally` would delete the file while it is still being saved or shared.
    return await saveAudioToDevice(file);
  } finally {
    deleteDownload(file);
  }
}
