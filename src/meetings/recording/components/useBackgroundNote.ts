import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { recorder } from '@/services/device/media/recorder';
import { getMeetingCreationCopy } from '../meetingCreation.copy';

const NOTES = {
  stops: 'record.keepScreenOn',
  goesOn: 'record.backgroundUnrestricted',
  unlessRestricted: 'record.backgroundSupported',
} as const;

/** Returns a text that says what happens to a recording when the user leaves the app. */
export function useBackgroundNote() {
  const { text } = useCopy(getMeetingCreationCopy);
  return text(NOTES[useStore(recorder.whenAway)]);
}
