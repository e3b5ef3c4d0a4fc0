/*
 * Brazilian Portuguese texts for the chat library, the dialog that moves chats into folders, and
 * the default contexts of a folder. Functions insert names and searches or choose between singular
 * and plural.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';

/**
 * In the functions taking count and shown, count just selects the word and shown is what gets
 * printed. This lets the number arrive already formatted for the locale.
 */
export default {
  library: {
    loadMore: 'Carregar mais',
    loadingMore: 'Carregando…',
    searchChats: 'Buscar chats…',
    searchFolder: 'Buscar nesta pasta…',
    clearSearch: 'Limpar a busca',
    // The search text is inserted unchanged between curly quotes.
    noResults: (search) => `Nenhum resultado para “${search}”`,
    noChats: 'Ainda não há chats',
    startHint: 'Inicie uma conversa abaixo para vê-la aqui.',
    newChat: 'Novo chat',
    starred: 'Destacados',
    // A count of 1200 with shown "1.200" gives "1.200 resultados"; a count of 0 also takes the
    // plural.
    results: (count, shown) => `${shown} ${count === 1 ? 'resultado' : 'resultados'}`,
    contextCount: (count, shown) => `${shown} ${count === 1 ? 'contexto' : 'contextos'}`,
    dateGroups: { today: 'Hoje', yesterday: 'Ontem', previous7Days: 'Últimos 7 dias', older: 'Mais antigos' },
  },
  folderPicker: {
    moveTitle: 'Mover para pasta',
    noFolder: 'Sem pasta',
    currentlyIn: (name) => `Atualmente em ${name}`,
    folders: 'Pastas',
    // Both arguments must describe the same number, or the noun will disagree with the printed
    // figure.
    folderCount: (count, shown) => `${shown} ${count === 1 ? 'pasta' : 'pastas'}`,
    chats: (count, shown) => `${shown} ${count === 1 ? 'chat' : 'chats'}`,
    noFolders: 'Ainda não há pastas',
    namePlaceholder: 'Ideias de campanha',
    create: 'Criar',
    failedCreate: 'Não foi possível criar a pasta',
  },
  folderDefaults: {
    defaultContexts: 'Contextos padrão',
    addContext: 'Adicionar contexto',
    failedLoad: 'Não foi possível carregar os padrões da pasta',
    failedSave: 'Não foi possível salvar os padrões da pasta',
    loadingContexts: 'Carregando contextos…',
    // The noun is fixed in the plural, so a limit of 5 gives "até 5 contextos padrão por pasta".
    limitReached: (limit) => `Você pode adicionar até ${limit} contextos padrão por pasta.`,
    folderFallback: 'pasta',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
