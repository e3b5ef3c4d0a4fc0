import { takeArmedPreset } from './armedPreset';
import { takeArmedSkills } from './armedSkills';
import { consumePendingGalleryAttachments } from './galleryHandOff';

/** These stores outlive the chat screen: what one user has chosen must not go with the next user's message. */
export function forgetNextTurn() {
  takeArmedPreset();
  takeArmedSkills();
  consumePendingGalleryAttachments();
}
