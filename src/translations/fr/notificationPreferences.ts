/*
 * French wording for editing notification preferences: device permission problems, muting by
 * category and the prompt about unsaved changes.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * The muting text works in reverse of a usual opt-in: muteDescription tells the user that ticking
 * a channel stops the category there. A control shown beside it must therefore treat checked as
 * muted, or the sentence would say the opposite of what happens.
 */
export default {
  unsaved: 'Modifications non enregistrées',
  pushFailed: 'Impossible de configurer les notifications push sur cet appareil',
  permissionDenied: 'Les notifications de Marrowtide sont désactivées dans les paramètres de votre appareil',
  openSettings: 'Ouvrir les paramètres de l’appareil',
  permissionFailed: 'Impossible de vérifier l’autorisation des notifications',
  unavailable: 'Impossible de charger vos paramètres de notification',
  muteTitle: 'Désactiver par catégorie',
  muteDescription: 'Cochez un canal pour ne plus y recevoir cette catégorie.',
  keepEditing: 'Continuer à modifier',
  discard: 'Abandonner les modifications',
  done: 'Terminé',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
