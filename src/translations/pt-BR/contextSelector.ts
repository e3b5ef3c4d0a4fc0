/*
 * Brazilian Portuguese texts for picking contexts and meetings to add to a chat.
 */
import type { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import type { Translation } from '@/i18n/copy';

export default {
  addContext: 'Adicionar contexto',
  addToChat: 'Adicionar ao chat',
  clearAll: 'Limpar tudo',
  contexts: 'Contextos',
  meetings: 'Reuniões',
  searchContexts: 'Buscar contextos…',
  searchMeetings: 'Buscar reuniões…',
  noContexts: 'Ainda não há contextos',
  noIndexedMeetings: 'Ainda não há reuniões indexadas',
  allMeetings: 'Todas as reuniões',
  searchAllMeetings: 'Busque em todas as suas reuniões',
  community: 'Comunidade',
  done: 'Pronto',
  // The label is lowercased because it lands in mid-sentence: "Reuniões" and "vendas" give "Não há
  // reuniões para “vendas”". The query keeps its own case.
  noResults: (label, query) => `Não há ${label.toLowerCase()} para “${query}”`,
  // Brackets around the number avoid a separate singular form.
  selectedCount: (count) => `Selecionados (${count})`,
  // The abbreviation still has a plural: 1 gives "doc.", other counts "docs.".
  documentCount: (count, shown) => `${shown} ${count === 1 ? 'doc.' : 'docs.'}`,
} satisfies Translation<typeof getContextSelectorCopy>;
