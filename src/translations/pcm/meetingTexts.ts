/*
 * Translates meeting screens from English to Pidgin: uploads, the notetaker, transcripts, action
 * items and speaker filters. Every entry is a static string keyed by its English sentence, and
 * {{p0}} or {{p1}} marks where a value goes.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * Singular and plural participants are separate keys, so the choice between "person" and "people"
 * is made before lookup, not here. Keep each placeholder's number when reordering words: in
 * "{{p0}} action: {{p1}}" the two are not interchangeable. The double spaces around the dot in the
 * file-format key belong to the key, as does the trailing dot in "Evidence ·".
 */
export default {
  'Room {{p0}}': 'Room {{p0}}',
  'Meeting {{p0}}': 'Meeting {{p0}}',
  'Transcript – {{p0}}': 'Transcript – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A, MP3, WAV or AAC  ·  reach {{p0}}',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'You fit close this one — the upload go continue and the meeting go show for Meetings when e ready.',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Put Zoom, Google Meet or Microsoft Teams meeting link.',
  "Couldn't add the notetaker. Please try again.": 'We no fit add the notetaker. Abeg try again.',
  "Couldn't remove the notetaker. Please try again.": 'We no fit comot the notetaker. Abeg try again.',
  'No speech was detected in this recording.': 'We no hear anybody talk for this recording.',
  'Auto-record is off for this organization': 'Auto-record dey off for this organization',
  '{{p0}} participant': '{{p0}} person',
  '{{p0}} participants': '{{p0}} people',
  "Couldn't rename the meeting. Please try again.": 'We no fit change the meeting name. Abeg try again.',
  'Chat: {{p0}}': 'Chat: {{p0}}',
  'Show more': 'Show more',
  'Show less': 'Show small',
  'View all {{p0}}': 'See all {{p0}}',
  '{{p0}} action: {{p1}}': '{{p0}} action: {{p1}}',
  Completed: 'E don finish',
  Incomplete: 'E never finish',
  'Due {{p0}}': 'E due {{p0}}',
  'Jump to transcript at {{p0}}': 'Jump go {{p0}} for the transcript',
  Transcript: 'Transcript',
  'Evidence ·': 'Evidence ·',
  'Failed to update the action item.': 'We no fit update the thing to do.',
  All: 'All',
  'All speakers': 'All speakers',
  Unknown: 'We no know',
  'Filter by speaker, currently {{p0}}': 'Filter by speaker, na {{p0}} now',
  'No lines match this search.': 'No line match this search.',
  'Clear filters': 'Clear filters',
  'Tap a speaker name to rename or identify them.': 'Tap speaker name make you change am or talk who e be.',
} satisfies Translation<typeof meetingTexts>;
