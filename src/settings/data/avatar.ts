/*
 * Gets a profile photo from the camera or the library and later uploads it. `showImageOptions`
 * checks the picked file and hands it to its caller, which keeps it until the form is saved and
 * then calls `uploadAvatar`. Failures of both steps become an `AvatarError`, so the user gets the
 * same kind of explanation for each.
 */
import { getUploadErrorAlert } from '@/attachments/data/uploadErrorAlert';
import { shownLocale } from '@/i18n/shownLocale';
import { currentIosUiText } from '@/i18n/uiText';
import { showAlert } from '@/services/alerts';
import { readFileBytes } from '@/services/device/files/localFiles';
import { pickPhotos, takePhoto } from '@/services/device/files/pickers';
import type { PickedPhoto } from '@/services/device/files/pickers.types';
import { supabase } from '@/services/session/supabase';
import { signedInUserId } from '@/services/session/userChange';
import { trackUpload } from '@/services/unsentWork';
import { settingsTexts } from '../settingsTexts.copy';
import {
  AVATAR_MAX_BYTES,
  AVATAR_MAX_SIZE,
  avatarMimeToExt,
  isPicture,
  resolveAvatarMimeType,
} from './avatarTypes';
import { settingsText, showMessage } from './settingsAlerts';

/**
 * `refusal` is the message for a `pick` that returns "refused", so each source names its own
 * permission.
 */
const SOURCES = [
  { label: 'profile.takePhoto', pick: takePhoto, refusal: 'profile.cameraPermission' },
  { label: 'profile.choosePhoto', pick: pickPhotos, refusal: 'profile.photoPermission' },
] as const;

/**
 * Carries texts that are ready to show, in the language shown when the error was created. The
 * original error stays available as `cause`.
 */
export class AvatarError extends Error {
  readonly alert: { title: string; message: string };

  constructor(cause: unknown) {
    super('Avatar upload failed', { cause });
    this.alert = getUploadErrorAlert(cause, undefined, shownLocale.snapshot());
  }
}

function showFailure(error: unknown) {
  const { title, message } = new AvatarError(error).alert;
  showAlert(title, message);
}

/** Lets the user take or pick a photo. It stays on the device until `uploadAvatar`. */
export function showImageOptions(onPicked: (photo: PickedPhoto) => void) {
  async function pickFrom({ pick, refusal }: (typeof SOURCES)[number]) {
    const picked = await pick({ crop: 'square', quality: 0.8 });
    if (picked === 'refused') return showMessage('profile.permissionRequired', refusal);
    const [photo] = picked;
    // Nothing was picked, so this ends without a message.
    if (!photo) return;
    // The limit is inclusive: 2,097,152 bytes pass, one more leads to the alert below.
    if ((photo.size ?? 0) <= AVATAR_MAX_BYTES) {
      // The beginning is enough for `isPicture`, which passes every byte as an argument and so
      // needs a short array.
      const beginning = await readFileBytes(photo.uri, 2048);
      // `getUploadErrorAlert` recognises this text.
      if (!isPicture(new Uint8Array(beginning))) throw new Error('It appears corrupted');
      return onPicked(photo);
    }
    showAlert(
      currentIosUiText(settingsTexts, 'Image too large'),
      currentIosUiText(
        settingsTexts,
        'Profile photos are limited to {{p0}}. Please choose a smaller image.',
        {
          p0: AVATAR_MAX_SIZE,
        },
      ),
    );
  }

  showAlert(settingsText('profile.changeAvatar'), settingsText('profile.changeAvatarDescription'), [
    ...SOURCES.map((source) => ({
      text: settingsText(source.label),
      // Nobody awaits the press, so errors are caught here, including the one for a file that
      // isn't a picture.
      onPress: () => void pickFrom(source).catch(showFailure),
    })),
    { text: settingsText('actions.cancel'), style: 'cancel' },
  ]);
}

/** Returns the public URL, or rejects with an `AvatarError`. */
export async function uploadAvatar(photo: PickedPhoto): Promise<string> {
  try {
    const userId = signedInUserId();
    // Thrown inside the `try`, so this too reaches the caller as an `AvatarError`.
    if (!userId) throw new Error('Not authenticated');
    const bytes = await readFileBytes(photo.uri);
    const contentType = resolveAvatarMimeType(photo);
    // A new name each time, so that no cache keeps showing the old photo.
    const path = `${userId}/avatar-${Date.now()}.${avatarMimeToExt(contentType)}`;
    const bucket = supabase.storage.from('avatars');
    // Supabase returns a storage error instead of rejecting, so it has to be checked and thrown by
    // hand.
    const { error } = await trackUpload(bucket.upload(path, bytes, { contentType, upsert: true }));
    if (!error) return bucket.getPublicUrl(path).data.publicUrl;
    console.error('Upload error:', error);
    throw error;
  } catch (error) {
    console.error('Avatar upload error:', error);
    throw new AvatarError(error);
  }
}
