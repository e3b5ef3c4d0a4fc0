/*
 * Spanish wording for the chat library: searching and listing chats, picking a folder, and setting
 * a folder's default contexts. Texts that contain a value are functions. Those with a singular and
 * a plural take the number twice, as count for the grammar and as shown for display.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  library: {
    loadMore: 'Cargar más',
    loadingMore: 'Cargando…',
    searchChats: 'Buscar chats…',
    searchFolder: 'Buscar en esta carpeta…',
    clearSearch: 'Borrar la búsqueda',
    noResults: (search) => `Sin resultados para “${search}”`,
    noChats: 'Aún no hay chats',
    startHint: 'Inicia una conversación abajo para verla aquí.',
    newChat: 'Nuevo chat',
    starred: 'Destacados',
    // Comparing count rather than shown keeps number formatting out of the plural choice: count
    // 1200 with shown '1.200' gives '1.200 resultados'.
    results: (count, shown) => `${shown} ${count === 1 ? 'resultado' : 'resultados'}`,
    contextCount: (count, shown) => `${shown} ${count === 1 ? 'contexto' : 'contextos'}`,
    dateGroups: { today: 'Hoy', yesterday: 'Ayer', previous7Days: 'Últimos 7 días', older: 'Anteriores' },
  },
  folderPicker: {
    moveTitle: 'Mover a una carpeta',
    noFolder: 'Sin carpeta',
    currentlyIn: (name) => `Ahora está en ${name}`,
    folders: 'Carpetas',
    folderCount: (count, shown) => `${shown} ${count === 1 ? 'carpeta' : 'carpetas'}`,
    // Zero takes the plural, so count 0 with shown '0' gives '0 chats', and count 1 with shown '1'
    // gives '1 chat'.
    chats: (count, shown) => `${shown} ${count === 1 ? 'chat' : 'chats'}`,
    noFolders: 'Aún no hay carpetas',
    namePlaceholder: 'Ideas de campaña',
    create: 'Crear',
    failedCreate: 'No se pudo crear la carpeta',
  },
  folderDefaults: {
    defaultContexts: 'Contextos predeterminados',
    addContext: 'Añadir contexto',
    failedLoad: 'No se pudieron cargar los contextos de la carpeta',
    failedSave: 'No se pudieron guardar los contextos de la carpeta',
    loadingContexts: 'Cargando contextos…',
    // The limit comes from the caller, while the noun is fixed in the plural: 5 gives 'hasta 5
    // contextos predeterminados'.
    limitReached: (limit) => `Puedes añadir hasta ${limit} contextos predeterminados por carpeta.`,
    folderFallback: 'carpeta',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
