/*
 * Brazilian Portuguese copy for a notification list and its delivery settings. One part names the
 * bell, filters, lanes and group actions; the other covers push, e-mail, quiet hours, meeting
 * reminders and activity digests. Choices for a setting sit in objects whose property names are
 * the option identifiers, so translating a value changes the display and leaves the stored
 * choice's name alone.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';

/**
 * The option sets differ by setting even where wording repeats: automationModes has push and
 * email, whereas socialModes has digest instead. The inApp options use the same "Caixa de entrada"
 * as bell.inbox, so renaming the inbox means changing them together.
 */
export default {
  bell: { inbox: 'Caixa de entrada', settings: 'Configurações de notificações' },
  list: {
    loading: 'Carregando',
    allCaughtUp: 'Você está em dia',
    allCaughtUpDescription:
      'Atividades importantes dos contextos, reuniões e trabalhos concluídos aparecerão aqui.',
    markAllRead: 'Marcar tudo como lido',
    tryAgain: 'Tentar de novo',
    filterNotifications: 'Filtrar notificações',
    filters: {
      all: 'Tudo',
      contexts: 'Contextos',
      meetings: 'Reuniões',
      automations: 'Automações',
      account: 'Conta',
      social: 'Social',
    },
    lanes: {
      needsYou: { title: 'Precisa de você' },
      upcoming: { title: 'Em breve' },
      updates: { title: 'Novidades' },
    },
  },
  group: { markRead: 'Marcar como lida', snooze: 'Lembrar em 1 hora', archive: 'Arquivar' },
  settings: {
    push: { title: 'Notificações push', description: 'Avisos urgentes nos seus dispositivos registrados' },
    delivery: { title: 'Entrega' },
    email: { title: 'E-mail' },
    emailModes: {
      off: 'Desativado',
      important: 'Só o importante',
      digest: 'Só o resumo',
      all: 'Todas as novidades possíveis',
    },
    quietHours: {
      title: 'Horário de silêncio',
      description: 'Segure as notificações push não urgentes até a hora certa.',
    },
    useQuietHours: 'Usar horário de silêncio',
    from: 'De',
    until: 'Até',
    // The zone is shown exactly as passed: 'America/Sao_Paulo' gives "Os horários usam o fuso
    // America/Sao_Paulo".
    timesUse: (zone) => `Os horários usam o fuso ${zone}`,
    meetings: { title: 'Reuniões' },
    remindBefore: 'Lembrar antes de uma reunião',
    // The abbreviation is the same for singular and plural, so 1 and 15 need no branch: "1 min",
    // "15 min".
    minutes: (count) => `${count} min`,
    summaryPush: {
      title: 'Aviso de resumo pronto',
      description: 'Avisar quando a análise da reunião estiver pronta',
    },
    workspaces: { title: 'Espaços de trabalho e automações' },
    contextDigest: { title: 'Resumo da atividade dos contextos' },
    digestModes: { off: 'Desativado', daily: 'Diário', weekly: 'Semanal' },
    automations: { title: 'Automações concluídas' },
    automationModes: { off: 'Desativado', inApp: 'Caixa de entrada', push: 'Push', email: 'E-mail' },
    social: { title: 'Atividade social' },
    socialModes: { off: 'Desativado', inApp: 'Caixa de entrada', digest: 'Resumo' },
    saved: 'Preferências salvas',
    saveFailed: 'Não foi possível salvar as preferências',
  },
} satisfies Translation<typeof getNotificationCenterCopy>;
