/*
 * Spanish wording for choosing contexts and meetings to add to a chat.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';

export default {
  addContext: 'Añadir contexto',
  addToChat: 'Añadir al chat',
  clearAll: 'Borrar todo',
  contexts: 'Contextos',
  meetings: 'Reuniones',
  searchContexts: 'Buscar contextos…',
  searchMeetings: 'Buscar reuniones…',
  noContexts: 'Aún no hay contextos',
  noIndexedMeetings: 'Aún no hay reuniones indexadas',
  allMeetings: 'Todas las reuniones',
  searchAllMeetings: 'Busca en todas tus reuniones',
  community: 'Comunidad',
  done: 'Listo',
  // Lower-casing lets a heading sit mid-sentence: 'Reuniones' and 'ventas' give 'No se encontraron
  // reuniones para “ventas”'. The verb is plural, so label has to be a plural noun.
  noResults: (label, query) => `No se encontraron ${label.toLowerCase()} para “${query}”`,
  selectedCount: (count) => `Seleccionados (${count})`,
  // 1 takes 'doc.' and other counts take 'docs.', with shown printed in front.
  documentCount: (count, shown) => `${shown} ${count === 1 ? 'doc.' : 'docs.'}`,
} satisfies Translation<typeof getContextSelectorCopy>;
