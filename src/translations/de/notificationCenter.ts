/*
 * Provides German texts for a notification inbox and its settings, from filters and item actions
 * to delivery channels, quiet hours and digests. Nearly everything is a fixed string in nested
 * groups; two small functions add a time zone and a number of minutes.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';

/**
 * The snooze label states one hour outright, so it has to change together with the delay it
 * describes. The mode groups look alike but differ in options and wording: digest reads "Nur
 * Übersicht" for email and "Übersicht" for social activity. The inApp modes say "Posteingang", the
 * same word as the bell's inbox label, so renaming one calls for renaming the others.
 */
export default {
  bell: { inbox: 'Posteingang', settings: 'Mitteilungseinstellungen' },
  list: {
    loading: 'Lädt',
    allCaughtUp: 'Du bist auf dem Laufenden',
    allCaughtUpDescription:
      'Wichtige Aktivitäten in Kontexten, Meetings und erledigte Arbeit erscheinen hier.',
    markAllRead: 'Alle als gelesen markieren',
    tryAgain: 'Erneut versuchen',
    filterNotifications: 'Mitteilungen filtern',
    filters: {
      all: 'Alle',
      contexts: 'Kontexte',
      meetings: 'Meetings',
      automations: 'Automatisierungen',
      account: 'Konto',
      social: 'Soziales',
    },
    lanes: {
      needsYou: { title: 'Braucht dich' },
      upcoming: { title: 'Demnächst' },
      updates: { title: 'Neuigkeiten' },
    },
  },
  group: { markRead: 'Als gelesen markieren', snooze: 'In 1 Stunde erinnern', archive: 'Archivieren' },
  settings: {
    push: { title: 'Push-Mitteilungen', description: 'Eilige Neuigkeiten auf deinen registrierten Geräten' },
    delivery: { title: 'Zustellung' },
    email: { title: 'E-Mail' },
    emailModes: {
      off: 'Aus',
      important: 'Nur Wichtiges',
      digest: 'Nur Übersicht',
      all: 'Alle infrage kommenden Neuigkeiten',
    },
    quietHours: {
      title: 'Ruhezeiten',
      description: 'Nicht dringende Push-Mitteilungen zurückhalten, bis es dir passt.',
    },
    useQuietHours: 'Ruhezeiten verwenden',
    from: 'Von',
    until: 'Bis',
    // The zone is shown exactly as passed, so an identifier stays an identifier: "Europe/Berlin"
    // gives "Zeiten gelten für Europe/Berlin".
    timesUse: (zone) => `Zeiten gelten für ${zone}`,
    meetings: { title: 'Meetings' },
    remindBefore: 'Vor einem Meeting erinnern',
    // The abbreviation serves singular and plural alike, which avoids a case for 1: "1 Min." and
    // "15 Min." are both correct.
    minutes: (count) => `${count} Min.`,
    summaryPush: {
      title: 'Push bei fertiger Zusammenfassung',
      description: 'Bescheid geben, wenn die Auswertung eines Meetings fertig ist',
    },
    workspaces: { title: 'Arbeitsbereiche und Automatisierungen' },
    contextDigest: { title: 'Übersicht der Kontextaktivität' },
    digestModes: { off: 'Aus', daily: 'Täglich', weekly: 'Wöchentlich' },
    automations: { title: 'Abgeschlossene Automatisierungen' },
    automationModes: { off: 'Aus', inApp: 'Posteingang', push: 'Push', email: 'E-Mail' },
    social: { title: 'Soziale Aktivität' },
    socialModes: { off: 'Aus', inApp: 'Posteingang', digest: 'Übersicht' },
    saved: 'Einstellungen gespeichert',
    saveFailed: 'Die Einstellungen konnten nicht gespeichert werden',
  },
} satisfies Translation<typeof getNotificationCenterCopy>;
