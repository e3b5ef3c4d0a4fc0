/*
 * Maps English meeting texts to Spanish, covering uploads, the notetaker, participants, action
 * items and transcript filters. The English text is the key, and {{p0}} and {{p1}} mark where
 * values go. Because nothing is substituted here, each translation has to carry the same markers
 * as its key.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

export default {
  'Room {{p0}}': 'Sala {{p0}}',
  'Meeting {{p0}}': 'Reunión {{p0}}',
  'Transcript – {{p0}}': 'Transcripción – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A, MP3, WAV o AAC  ·  hasta {{p0}}',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'Puedes cerrar esto: la subida continúa y la reunión aparecerá en Reuniones cuando esté lista.',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Escribe un enlace de reunión de Zoom, Google Meet o Microsoft Teams.',
  "Couldn't add the notetaker. Please try again.":
    'No se pudo añadir el asistente de notas. Inténtalo de nuevo.',
  "Couldn't remove the notetaker. Please try again.":
    'No se pudo quitar el asistente de notas. Inténtalo de nuevo.',
  'No speech was detected in this recording.': 'No se detectó voz en esta grabación.',
  'Auto-record is off for this organization': 'La grabación automática está desactivada en esta organización',
  '{{p0}} participant': '{{p0}} participante',
  '{{p0}} participants': '{{p0}} participantes',
  "Couldn't rename the meeting. Please try again.": 'No se pudo renombrar la reunión. Inténtalo de nuevo.',
  'Chat: {{p0}}': 'Chat: {{p0}}',
  'Show more': 'Mostrar más',
  'Show less': 'Mostrar menos',
  'View all {{p0}}': 'Ver todo ({{p0}})',
  '{{p0}} action: {{p1}}': '{{p0}}, tarea: {{p1}}',
  Completed: 'Completado',
  Incomplete: 'Sin completar',
  'Due {{p0}}': 'Vence: {{p0}}',
  'Jump to transcript at {{p0}}': 'Ir a la transcripción en {{p0}}',
  Transcript: 'Transcripción',
  'Evidence ·': 'Referencia ·',
  'Failed to update the action item.': 'No se pudo actualizar la tarea.',
  All: 'Todo',
  'All speakers': 'Todos los hablantes',
  Unknown: 'Desconocido',
  'Filter by speaker, currently {{p0}}': 'Filtrar por hablante, ahora {{p0}}',
  'No lines match this search.': 'Ninguna línea coincide con esta búsqueda.',
  'Clear filters': 'Borrar filtros',
  'Tap a speaker name to rename or identify them.':
    'Toca el nombre de un hablante para renombrarlo o identificarlo.',
} satisfies Translation<typeof meetingTexts>;
