/*
 * French wording for recording a meeting, keyed by the complete English sentence. It covers
 * microphone permission, the screen before recording starts, the running and paused states, and
 * recordings whose meeting has disappeared. Some entries are fragments meant to stand around a
 * number, so they make sense only together with what is shown next to them.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * Keys must match the English text character for character, including curly quotes, the middle
 * dot, long dashes and the ellipsis. {{p0}} changes meaning between entries: a recording's name in
 * the singular "couldn’t finish saving" message, a number in the plural one. "Enregistre jusqu’à"
 * and "minutes, puis s’arrête…" surround a figure, giving for 60 "Enregistre jusqu’à 60 minutes,
 * puis s’arrête…". "restantes" is feminine plural to agree with minutes. The paused message tells
 * the user to touch "Reprendre", so it has to follow any change to the Resume label.
 */
export default {
  'Microphone Permission': 'Autorisation du micro',
  'Microphone access is required to record audio.':
    'L’accès au micro est requis pour enregistrer de l’audio.',
  'Open Settings': 'Ouvrir les paramètres',
  'Recording kept on this device': 'Enregistrement conservé sur cet appareil',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    'La sauvegarde de « {{p0}} » n’a pas abouti, car sa réunion n’existe plus. L’audio est toujours ici et aucun nouvel essai ne sera fait.',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    'La sauvegarde de {{p0}} enregistrements n’a pas abouti, car leurs réunions n’existent plus. L’audio est toujours ici et aucun nouvel essai ne sera fait.',
  'Summary ready · tap to open': 'Résumé prêt · touchez pour l’ouvrir',
  'Device microphone': 'Micro de l’appareil',
  'Your level appears here once recording starts':
    'Votre niveau s’affiche ici dès le début de l’enregistrement',
  'Records up to': 'Enregistre jusqu’à',
  'minutes, then stops and saves on its own.': 'minutes, puis s’arrête et sauvegarde tout seul.',
  'WHEN YOU STOP': 'À L’ARRÊT',
  'A transcript with every speaker separated': 'Une transcription qui distingue chaque intervenant',
  'A summary and the action items people agreed to': 'Un résumé et les actions convenues',
  'Saved straight to Meetings — nothing to file': 'Sauvegardé directement dans Réunions, rien à classer',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'Dans Expo Go, quitter l’appli arrête l’enregistrement. Ce qui a été capté jusque-là est conservé.',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'Sauvegardé sur ce téléphone au fur et à mesure. Dans Expo Go, l’enregistrement s’arrête quand vous quittez l’appli ; ce qui a été capté est conservé.',
  Saving: 'Sauvegarde',
  Paused: 'En pause',
  Recording: 'Enregistrement',
  'Started {{p0}}': 'Début : {{p0}}',
  'left of your': 'restantes sur',
  Pause: 'Pause',
  Resume: 'Reprendre',
  'Pause recording': 'Mettre l’enregistrement en pause',
  'Resume recording': 'Reprendre l’enregistrement',
  'Reopens the microphone and continues this meeting.': 'Rouvre le micro et poursuit cette réunion.',
  'Closes and saves the current segment. Time paused is not counted.':
    'Clôt et sauvegarde le segment en cours. Le temps de pause n’est pas compté.',
  'Saving final segments…': 'Sauvegarde des derniers segments…',
  'Stop & save': 'Arrêter et sauvegarder',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'En pause : tout ce qui précède est déjà sauvegardé et en cours d’envoi. Rien n’est enregistré tant que vous ne touchez pas Reprendre.',
} satisfies Translation<typeof recordingTexts>;
