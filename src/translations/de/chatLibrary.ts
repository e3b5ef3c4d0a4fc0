/*
 * German text for the chat list, the picker that moves a chat into a folder, and the default
 * contexts of a folder, with one nested group for each. Where a number is displayed, most
 * functions receive it twice: as a raw count that picks the word form and as a ready-made string
 * that is printed.
 */
import type { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import type { Translation } from '@/i18n/copy';

export default {
  library: {
    loadMore: 'Mehr laden',
    loadingMore: 'Lädt…',
    searchChats: 'Chats durchsuchen…',
    searchFolder: 'Diesen Ordner durchsuchen…',
    clearSearch: 'Suche leeren',
    // The search term is inserted as it was passed, between German quotation marks.
    noResults: (search) => `Keine Ergebnisse für „${search}“`,
    noChats: 'Noch keine Chats',
    startHint: 'Beginne unten eine Unterhaltung, dann erscheint sie hier.',
    newChat: 'Neuer Chat',
    starred: 'Markiert',
    // count decides the word and shown is what the user reads: 1200 with "1.200" gives "1.200
    // Ergebnisse".
    results: (count, shown) => `${shown} ${count === 1 ? 'Ergebnis' : 'Ergebnisse'}`,
    // Uses the same split as results: 1 with "1" gives "1 Kontext", and 0 with "0" gives "0
    // Kontexte".
    contextCount: (count, shown) => `${shown} ${count === 1 ? 'Kontext' : 'Kontexte'}`,
    dateGroups: { today: 'Heute', yesterday: 'Gestern', previous7Days: 'Letzte 7 Tage', older: 'Älter' },
  },
  folderPicker: {
    moveTitle: 'In Ordner verschieben',
    noFolder: 'Kein Ordner',
    // The name follows "in" without an article, so it needs no inflection.
    currentlyIn: (name) => `Derzeit in ${name}`,
    folders: 'Ordner',
    // "Ordner" is the same in singular and plural, so the count is ignored; the parameter stays to
    // keep shown in second place.
    folderCount: (_count, shown) => `${shown} Ordner`,
    // Compares the raw number with 1, because a formatted string could not be compared that way.
    chats: (count, shown) => `${shown} ${count === 1 ? 'Chat' : 'Chats'}`,
    noFolders: 'Noch keine Ordner',
    namePlaceholder: 'Kampagnenideen',
    create: 'Erstellen',
    failedCreate: 'Der Ordner konnte nicht erstellt werden',
  },
  folderDefaults: {
    defaultContexts: 'Standardkontexte',
    addContext: 'Kontext hinzufügen',
    failedLoad: 'Die Standardkontexte konnten nicht geladen werden',
    failedSave: 'Die Standardkontexte konnten nicht gespeichert werden',
    loadingContexts: 'Kontexte werden geladen…',
    // The limit comes from the caller, so the sentence follows a changed limit: 5 gives "bis zu 5
    // Standardkontexte".
    limitReached: (limit) => `Du kannst pro Ordner bis zu ${limit} Standardkontexte hinzufügen.`,
    folderFallback: 'Ordner',
  },
} satisfies Translation<typeof getChatLibraryCopy>;
