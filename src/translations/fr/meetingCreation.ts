/*
 * French copy for creating a meeting by recording or by importing audio, from the first tab to the
 * finished summary. The dots in the keys only group them by name: 'alert.error' is a single
 * property, not a nested object. Accessibility labels, alerts, recording messages, actions and
 * progress steps each have their own prefix. Values are plain strings, and the size alert carries
 * two named markers.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingCreationCopy } from '@/meetings/recording/meetingCreation.copy';

/**
 * In the size alert, {{max}} is a bare number because "Mo" follows it, while {{size}} must bring
 * its own unit: "120 Mo" and 100 give "(120 Mo)" and "100 Mo". The two-minute silence and the
 * audio formats are written into the text, so they don't follow a change made elsewhere.
 * backgroundSupported and keepScreenOn give opposite advice about leaving the app, so only one can
 * apply at a time. "Enregistrer" can mean record or save, hence "Sauvegarder" on the save actions.
 * Some a11y texts repeat visible ones and should change with them.
 */
export default {
  'tab.record': 'Enregistrer',
  'tab.upload': 'Importer',
  'a11y.close': 'Fermer la nouvelle réunion',
  'a11y.record': 'Démarrer l’enregistrement',
  'a11y.title': 'Titre de la réunion',
  'a11y.preview': 'Écouter l’enregistrement',
  'a11y.discard': 'Abandonner l’enregistrement',
  'a11y.saveMeeting': 'Sauvegarder la réunion',
  'a11y.cancel': 'Annuler',
  'a11y.retry': 'Réessayer',
  'title.placeholder': 'Titre de la réunion',
  'upload.choose': 'Choisir un fichier audio',
  'upload.help':
    'Importez un enregistrement audio (m4a, mp3, wav ou aac) et nous en ferons un résumé de réunion.',
  'upload.audio': 'Fichier audio',
  'upload.defaultTitle': 'Enregistrement importé',
  'alert.error': 'Erreur',
  'alert.failedJoin': 'Impossible de rejoindre la réunion',
  'alert.failedPaste': 'Impossible d’importer la transcription. Veuillez réessayer.',
  'alert.invalidFile': 'Fichier non valide',
  'alert.audioOnly': 'Sélectionnez un fichier audio.',
  'alert.tooLarge': 'Fichier trop volumineux',
  'alert.tooLargeDescription':
    'Cet enregistrement est trop volumineux ({{size}}). La taille maximale est de {{max}} Mo.',
  'alert.failedPick': 'Impossible de choisir le fichier audio.',
  'alert.failedUpload': 'Impossible d’importer et de transcrire l’enregistrement.',
  'record.description': 'Nous le transcrivons et le résumons pour vous.',
  'record.backgroundSupported':
    'L’enregistrement continue en arrière-plan. Pour plus de fiabilité, laissez Marrowtide ouvert et désactivez ses restrictions de batterie.',
  'record.keepScreenOn':
    'Gardez Marrowtide à l’écran pendant l’enregistrement. Sur Android, verrouiller l’écran ou changer d’appli l’interrompt.',
  'record.noInput':
    'Nous n’entendons rien dans le micro. Vérifiez qu’il n’est pas coupé et que la bonne entrée est sélectionnée.',
  'record.noAudioCaptured':
    'Aucun son n’a été capté. Une autre appli, un appel par exemple, utilise-t-elle le micro ?',
  'record.discardTitle': 'Abandonner l’enregistrement ?',
  'record.discardDescription': 'Cet enregistrement sera définitivement supprimé.',
  'record.saveMeeting': 'Sauvegarder la réunion',
  'record.retrySave': 'Sauvegarder à nouveau',
  'record.fileTooLarge': 'Fichier trop volumineux',
  'record.error': 'Un problème est survenu',
  'record.noAudioAlertTitle': 'Votre micro n’enregistre pas',
  'record.noAudioAlertBody':
    'Aucun son depuis 2 minutes. Vérifiez que le micro n’est ni coupé ni utilisé par une autre appli.',
  'record.noAudioAlertChannel': 'Alertes d’enregistrement',
  'action.keep': 'Conserver',
  'action.discard': 'Abandonner',
  'action.pause': 'Pause',
  'action.preview': 'Écouter l’enregistrement',
  'action.cancel': 'Annuler',
  'action.retry': 'Réessayer',
  'full.recording': 'Enregistrement',
  'full.uploading': 'Importation et transcription de l’audio…',
  'full.generating': 'Génération du résumé et des tâches…',
  'full.transcribing': 'Transcription',
  'full.summarizing': 'Résumé en cours',
  'full.processing': 'Traitement',
  'full.almostThere': 'Presque fini',
  'full.saved': 'Enregistré',
} satisfies Translation<typeof getMeetingCreationCopy>;
