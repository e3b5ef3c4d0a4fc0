import { defineUiTexts } from '@/i18n/uiText';

/** Shown by the recorder, and by the screens that show its meeting. */
export const STILL_ON_DEVICE =
  'Part of this recording is still on this device. It is sent as soon as possible.';

/** The recorder's other texts. They are loaded with its engine, separately from the texts of the screens. */
export const recordingTexts = defineUiTexts('recordingTexts', [
  'Microphone Permission',
  'Microphone access is required to record audio.',
  'Open Settings',
  'Recording kept on this device',
  STILL_ON_DEVICE,
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.',
  '“{{p0}}” couldn’t finish saving because a part of its audio wasn’t accepted. That part is still here and nothing further will be retried.',
  '{{p0}} recordings couldn’t finish saving. What is missing is still here and nothing further will be retried.',
  'The recording was cut off',
  'The end of “{{p0}}” is missing: Marrowtide was closed while it was being recorded.',
  'Nothing was recorded from {{p0}} to {{p1}}: this device was asleep.',
  'Summary ready · tap to open',
  'Device microphone',
  'Your level appears here once recording starts',
  'Records up to',
  'minutes, then stops and saves on its own.',
  'WHEN YOU STOP',
  'A transcript with every speaker separated',
  'A summary and the action items people agreed to',
  'Saved straight to Meetings — nothing to file',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.',
  'Saving',
  'Preparing…',
  'Paused',
  'Recording',
  'No sound has been recorded since {{p0}}. Trying the microphone again…',
  'Started {{p0}}',
  'left of your',
  'Pause',
  'Resume',
  'Pause recording',
  'Resume recording',
  'Reopens the microphone and continues this meeting.',
  'Closes and saves the current segment. Time paused is not counted.',
  'Saving final segments…',
  'Stop & save',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.',
]);
