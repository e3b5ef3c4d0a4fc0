/*
 * Maps English texts for recording a meeting to German, from microphone permission through pausing
 * and saving to recordings that could not be finished. The English text is the key. Some entries
 * are halves of one sentence with a value shown between them, so they have to be translated as a
 * pair.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * "Nimmt bis zu" and "Minuten auf, …" surround a number: with 90 they read "Nimmt bis zu 90
 * Minuten auf, stoppt dann …". The German verb splits, so "auf" must stay in the second half. The
 * marker {{p0}} also changes meaning between two similar messages: it is a quoted title in the
 * singular one and a count in the plural one. The paused text quotes the button as „Fortsetzen“,
 * so it must follow the value of Resume.
 */
export default {
  'Microphone Permission': 'Mikrofonberechtigung',
  'Microphone access is required to record audio.': 'Für Audioaufnahmen ist Zugriff auf das Mikrofon nötig.',
  'Open Settings': 'Einstellungen öffnen',
  'Recording kept on this device': 'Aufnahme bleibt auf diesem Gerät',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    '„{{p0}}“ konnte nicht fertig gespeichert werden, weil es das Meeting nicht mehr gibt. Das Audio ist noch hier, weitere Versuche gibt es nicht.',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    '{{p0}} Aufnahmen konnten nicht fertig gespeichert werden, weil es ihre Meetings nicht mehr gibt. Das Audio ist noch hier, weitere Versuche gibt es nicht.',
  'Summary ready · tap to open': 'Zusammenfassung fertig · zum Öffnen tippen',
  'Device microphone': 'Gerätemikrofon',
  'Your level appears here once recording starts': 'Dein Pegel erscheint hier, sobald die Aufnahme läuft',
  'Records up to': 'Nimmt bis zu',
  'minutes, then stops and saves on its own.': 'Minuten auf, stoppt dann und speichert von selbst.',
  'WHEN YOU STOP': 'WENN DU STOPPST',
  'A transcript with every speaker separated': 'Ein Transkript, nach Sprechern getrennt',
  'A summary and the action items people agreed to': 'Eine Zusammenfassung und die vereinbarten Aufgaben',
  'Saved straight to Meetings — nothing to file': 'Direkt unter „Meetings“ gespeichert – nichts abzulegen',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'In Expo Go endet die Aufnahme, wenn du die App verlässt. Was bis dahin aufgenommen wurde, bleibt gespeichert.',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'Wird laufend auf diesem Telefon gespeichert. In Expo Go endet die Aufnahme, wenn du die App verlässt; das Aufgenommene bleibt erhalten.',
  Saving: 'Speichert',
  Paused: 'Pausiert',
  Recording: 'Aufnahme',
  'Started {{p0}}': 'Beginn: {{p0}}',
  'left of your': 'übrig von deinen',
  Pause: 'Pause',
  Resume: 'Fortsetzen',
  'Pause recording': 'Aufnahme pausieren',
  'Resume recording': 'Aufnahme fortsetzen',
  'Reopens the microphone and continues this meeting.':
    'Öffnet das Mikrofon wieder und setzt dieses Meeting fort.',
  'Closes and saves the current segment. Time paused is not counted.':
    'Schließt und speichert den aktuellen Abschnitt. Pausen zählen nicht mit.',
  'Saving final segments…': 'Letzte Abschnitte werden gespeichert…',
  'Stop & save': 'Stoppen und speichern',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'Pausiert – alles bis hierher ist schon gespeichert und wird hochgeladen. Bis du auf „Fortsetzen“ tippst, wird nichts aufgenommen.',
} satisfies Translation<typeof recordingTexts>;
