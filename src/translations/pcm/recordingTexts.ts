/*
 * Translates the meeting recorder's English text to Pidgin, from the microphone permission request
 * through recording, pausing and saving to the finished summary. It also covers recordings kept on
 * the device after their meeting has gone, and the limits of recording in Expo Go. Keys are whole
 * English sentences or fragments, and {{p0}} marks an inserted value.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * Some entries are fragments that read as one sentence around a number: with 60 between them,
 * "Records up to" and "minutes, then stops…" give "E dey record reach 60 minutes, then e go stop
 * and save by itself." Translate such pairs together. The paused message tells people to tap
 * Continue, so it must match the value of Resume. In the kept-recording messages, {{p0}} is a
 * quoted name in the singular and a count in the plural.
 */
export default {
  'Microphone Permission': 'Microphone permission',
  'Microphone access is required to record audio.': 'We need microphone access to record audio.',
  'Open Settings': 'Open Settings',
  'Recording kept on this device': 'The recording still dey this device',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    '“{{p0}}” no fit save finish because the meeting no dey again. The audio still dey here and we no go try again.',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    '{{p0}} recordings no fit save finish because their meetings no dey again. The audio still dey here and we no go try again.',
  'Summary ready · tap to open': 'Summary don ready · tap to open am',
  'Device microphone': 'Device microphone',
  'Your level appears here once recording starts': 'Your sound level go show here when recording start',
  'Records up to': 'E dey record reach',
  'minutes, then stops and saves on its own.': 'minutes, then e go stop and save by itself.',
  'WHEN YOU STOP': 'WHEN YOU STOP AM',
  'A transcript with every speaker separated': 'Transcript wey separate every speaker',
  'A summary and the action items people agreed to': 'Summary and the things wey people gree to do',
  'Saved straight to Meetings — nothing to file':
    'E go save straight to Meetings — you no need arrange anything',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'For Expo Go, if you leave the app, the recording go stop. Wetin don record before then go still dey.',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'E dey save for this phone as you dey go. For Expo Go, recording go stop when you leave the app; wetin don record go still dey.',
  Saving: 'E dey save',
  Paused: 'E don pause',
  Recording: 'E dey record',
  'Started {{p0}}': 'E start {{p0}}',
  'left of your': 'remain from your',
  Pause: 'Pause',
  Resume: 'Continue',
  'Pause recording': 'Pause recording',
  'Resume recording': 'Continue recording',
  'Reopens the microphone and continues this meeting.':
    'E go open the microphone again and continue this meeting.',
  'Closes and saves the current segment. Time paused is not counted.':
    'E go close and save this part. The time wey you pause no dey count.',
  'Saving final segments…': 'We dey save the last parts…',
  'Stop & save': 'Stop and save',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'E don pause — everything reach here don save and e dey upload. Nothing go record until you tap Continue.',
} satisfies Translation<typeof recordingTexts>;
