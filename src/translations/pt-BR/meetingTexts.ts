/*
 * Brazilian Portuguese texts for uploading meetings, managing the notetaker, and reading
 * transcripts and action items, stored under their English sentences. Numbered tokens such as
 * {{p0}} mark where the reader of the map puts names, counts or times.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * A translation may move or repunctuate the tokens but has to keep the same ones as its key. 'View
 * all {{p0}}' puts the number in parentheses, so 12 reads "Ver tudo (12)", and the two-token
 * action entry keeps p0 before p1. Participants have one entry for the singular and one for the
 * plural: "1 participante", "4 participantes". Keys with a straight apostrophe are in double
 * quotes, and the apostrophe is part of the property name.
 */
export default {
  'Room {{p0}}': 'Sala {{p0}}',
  'Meeting {{p0}}': 'Reunião {{p0}}',
  'Transcript – {{p0}}': 'Transcrição – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A, MP3, WAV ou AAC  ·  até {{p0}}',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'Você pode fechar: o envio continua e a reunião aparece em Reuniões quando estiver pronta.',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Digite um link de reunião do Zoom, Google Meet ou Microsoft Teams.',
  "Couldn't add the notetaker. Please try again.": 'Não foi possível adicionar o anotador. Tente novamente.',
  "Couldn't remove the notetaker. Please try again.": 'Não foi possível remover o anotador. Tente novamente.',
  'No speech was detected in this recording.': 'Nenhuma fala foi detectada nesta gravação.',
  'Auto-record is off for this organization': 'A gravação automática está desativada nesta organização',
  '{{p0}} participant': '{{p0}} participante',
  '{{p0}} participants': '{{p0}} participantes',
  "Couldn't rename the meeting. Please try again.": 'Não foi possível renomear a reunião. Tente novamente.',
  'Chat: {{p0}}': 'Chat: {{p0}}',
  'Show more': 'Mostrar mais',
  'Show less': 'Mostrar menos',
  'View all {{p0}}': 'Ver tudo ({{p0}})',
  '{{p0}} action: {{p1}}': '{{p0}}, tarefa: {{p1}}',
  Completed: 'Concluído',
  Incomplete: 'Não concluído',
  'Due {{p0}}': 'Prazo: {{p0}}',
  'Jump to transcript at {{p0}}': 'Ir para a transcrição em {{p0}}',
  Transcript: 'Transcrição',
  'Evidence ·': 'Referência ·',
  'Failed to update the action item.': 'Não foi possível atualizar a tarefa.',
  All: 'Tudo',
  'All speakers': 'Todos os falantes',
  Unknown: 'Desconhecido',
  'Filter by speaker, currently {{p0}}': 'Filtrar por falante, agora {{p0}}',
  'No lines match this search.': 'Nenhuma linha corresponde a esta busca.',
  'Clear filters': 'Limpar filtros',
  'Tap a speaker name to rename or identify them.':
    'Toque no nome de um falante para renomeá-lo ou identificá-lo.',
} satisfies Translation<typeof meetingTexts>;
