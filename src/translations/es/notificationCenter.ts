/*
 * Provides the Spanish texts for a notification centre, from the bell and the inbox list to
 * delivery preferences. The list part has filters and lanes, the group part has actions, and the
 * settings part pairs titles with option labels for each kind of notice. Two settings texts are
 * functions because they include a time zone or a number of minutes; the rest are fixed strings.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';

/**
 * Option names repeat with different wording, so they must be read through their group: "digest"
 * is "Solo el resumen" under emailModes but "Resumen" under socialModes. The snooze text states 1
 * hour as fixed wording, so a different delay would need a new text.
 */
export default {
  bell: { inbox: 'Bandeja de entrada', settings: 'Ajustes de notificaciones' },
  list: {
    loading: 'Cargando',
    allCaughtUp: 'Estás al día',
    allCaughtUpDescription:
      'Aquí aparecerán la actividad importante de los contextos, las reuniones y el trabajo terminado.',
    markAllRead: 'Marcar todo como leído',
    tryAgain: 'Reintentar',
    filterNotifications: 'Filtrar notificaciones',
    filters: {
      all: 'Todo',
      contexts: 'Contextos',
      meetings: 'Reuniones',
      automations: 'Automatizaciones',
      account: 'Cuenta',
      social: 'Social',
    },
    lanes: {
      needsYou: { title: 'Requiere tu atención' },
      upcoming: { title: 'Próximamente' },
      updates: { title: 'Novedades' },
    },
  },
  group: { markRead: 'Marcar como leída', snooze: 'Recordármelo en 1 hora', archive: 'Archivar' },
  settings: {
    push: { title: 'Notificaciones push', description: 'Avisos urgentes en tus dispositivos registrados' },
    delivery: { title: 'Envío' },
    email: { title: 'Correo' },
    emailModes: {
      off: 'Desactivado',
      important: 'Solo lo importante',
      digest: 'Solo el resumen',
      all: 'Todas las novedades posibles',
    },
    quietHours: {
      title: 'Horas de silencio',
      description: 'Retén las notificaciones push no urgentes hasta que te venga bien.',
    },
    useQuietHours: 'Usar horas de silencio',
    from: 'Desde',
    until: 'Hasta',
    // Tells the user which zone the quiet hours refer to. The zone is shown as passed, so
    // "Europe/Madrid" gives "Las horas son de la zona Europe/Madrid".
    timesUse: (zone) => `Las horas son de la zona ${zone}`,
    meetings: { title: 'Reuniones' },
    remindBefore: 'Avisarme antes de una reunión',
    // The abbreviation "min" serves singular and plural alike, so no branch is needed: 1 gives "1
    // min" and 15 gives "15 min".
    minutes: (count) => `${count} min`,
    summaryPush: {
      title: 'Aviso de resumen listo',
      description: 'Avisarme cuando el análisis de la reunión esté listo',
    },
    workspaces: { title: 'Espacios de trabajo y automatizaciones' },
    contextDigest: { title: 'Resumen de la actividad de los contextos' },
    digestModes: { off: 'Desactivado', daily: 'Diario', weekly: 'Semanal' },
    automations: { title: 'Automatizaciones completadas' },
    automationModes: { off: 'Desactivado', inApp: 'Bandeja de entrada', push: 'Push', email: 'Correo' },
    social: { title: 'Actividad social' },
    socialModes: { off: 'Desactivado', inApp: 'Bandeja de entrada', digest: 'Resumen' },
    saved: 'Preferencias guardadas',
    saveFailed: 'No se pudieron guardar las preferencias',
  },
} satisfies Translation<typeof getNotificationCenterCopy>;
