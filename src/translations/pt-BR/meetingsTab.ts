/*
 * Brazilian Portuguese copy for a tab of upcoming and past meetings, covering deletion, repeated
 * transcription, calendar connection and empty states.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: 'Próximas',
  past: 'Anteriores',
  failedToLoad: 'Não foi possível carregar as reuniões.',
  deleteMeeting: 'Excluir reunião',
  // The title goes between curly quotes unchanged, so 'Planejamento' ends the question with
  // “Planejamento”?; an empty title would leave a bare pair of quotes.
  deleteMeetingDescription: (title) => `Tem certeza de que quer excluir “${title}”?`,
  cancel: 'Cancelar',
  delete: 'Excluir',
  error: 'Erro',
  failedToDelete: 'Não foi possível excluir a reunião.',
  retryTranscription: 'Refazer a transcrição?',
  // Repeats the question from retryTranscription but names the meeting, so a wording change should
  // be made to both.
  retryTranscriptionDescription: (title) => `Refazer a transcrição de “${title}”?`,
  retry: 'Tentar de novo',
  retryStarted: 'Nova tentativa iniciada',
  retryFailed: 'A nova tentativa falhou',
  failedToRetry: 'Não foi possível refazer a transcrição.',
  noUpcomingMeetings: 'Nenhuma reunião marcada',
  upcomingDescription: 'Os próximos eventos da sua agenda aparecerão aqui.',
  connectCalendar: 'Conectar agenda',
  disconnectedCalendarDescription:
    'Vincule o Google Calendar para ver as próximas reuniões e gravá-las automaticamente.',
  noMatchingMeetings: 'Nenhuma reunião encontrada',
  adjustSearch: 'Tente ajustar a busca ou os filtros.',
  creationDisabled: 'A política da sua empresa desativou a criação de reuniões.',
} satisfies Translation<typeof getMeetingsTabCopy>;
