/*
 * French wording for the notification inbox and its settings. The list part covers loading, empty
 * and filter states along with the lane titles, and the settings part pairs titles with
 * descriptions for each kind of delivery. The objects whose names end in Modes map a stored-style
 * choice key to the label shown for it.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';

/**
 * Mode keys are shared in spelling but not in wording: digest is "Récapitulatif uniquement" for
 * e-mail and plain "Récapitulatif" for social activity, so each group is translated on its own.
 * "Marquer comme lue" is feminine because it refers to one notification, while "Tout marquer comme
 * lu" agrees with "tout". The snooze label states 1 hour as fixed text, so it has to change
 * whenever the delay of that action does.
 */
export default {
  bell: { inbox: 'Boîte de réception', settings: 'Paramètres de notification' },
  list: {
    loading: 'Chargement',
    allCaughtUp: 'Vous êtes à jour',
    allCaughtUpDescription:
      'L’activité importante des contextes, les réunions et les travaux terminés apparaîtront ici.',
    markAllRead: 'Tout marquer comme lu',
    tryAgain: 'Réessayer',
    filterNotifications: 'Filtrer les notifications',
    filters: {
      all: 'Tout',
      contexts: 'Contextes',
      meetings: 'Réunions',
      automations: 'Automatisations',
      account: 'Compte',
      social: 'Social',
    },
    lanes: {
      needsYou: { title: 'À traiter' },
      upcoming: { title: 'À venir' },
      updates: { title: 'Nouveautés' },
    },
  },
  group: { markRead: 'Marquer comme lue', snooze: 'Me le rappeler dans 1 heure', archive: 'Archiver' },
  settings: {
    push: {
      title: 'Notifications push',
      description: 'Les informations urgentes sur vos appareils enregistrés',
    },
    delivery: { title: 'Réception' },
    email: { title: 'E-mail' },
    emailModes: {
      off: 'Désactivé',
      important: 'L’essentiel uniquement',
      digest: 'Récapitulatif uniquement',
      all: 'Toutes les nouveautés concernées',
    },
    quietHours: {
      title: 'Heures calmes',
      description: 'Mettez en attente les notifications push non urgentes jusqu’au bon moment.',
    },
    useQuietHours: 'Utiliser les heures calmes',
    from: 'De',
    until: 'À',
    // zone goes in unchanged, so an identifier gives, for example, "Heures du fuseau
    // Europe/Paris".
    timesUse: (zone) => `Heures du fuseau ${zone}`,
    meetings: { title: 'Réunions' },
    remindBefore: 'Me prévenir avant une réunion',
    // The abbreviation "min" is the same in singular and plural, so 1 and 15 need no separate
    // forms.
    minutes: (count) => `${count} min`,
    summaryPush: {
      title: 'Notification de résumé prêt',
      description: 'Me prévenir quand l’analyse de la réunion est prête',
    },
    workspaces: { title: 'Espaces de travail et automatisations' },
    contextDigest: { title: 'Récapitulatif de l’activité des contextes' },
    digestModes: { off: 'Désactivé', daily: 'Quotidien', weekly: 'Hebdomadaire' },
    automations: { title: 'Automatisations terminées' },
    automationModes: { off: 'Désactivé', inApp: 'Boîte de réception', push: 'Push', email: 'E-mail' },
    social: { title: 'Activité sociale' },
    socialModes: { off: 'Désactivé', inApp: 'Boîte de réception', digest: 'Récapitulatif' },
    saved: 'Préférences enregistrées',
    saveFailed: 'Impossible d’enregistrer les préférences',
  },
} satisfies Translation<typeof getNotificationCenterCopy>;
