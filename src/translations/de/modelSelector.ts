/*
 * Supplies the German texts for choosing an AI model: search, sections, filters, attachment notes,
 * badges and the detail view. Fixed wording is plain strings, while texts with a name or a number
 * are functions that take their parameter types from the satisfies check. Each function returns a
 * finished phrase and reads nothing outside its arguments.
 */
import type { Translation } from '@/i18n/copy';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * Group names such as complexAnalysis, and snake_case ones such as image_gen, are keys and stay
 * untranslated; only the strings below them are German.
 */
export default {
  selector: {
    title: 'Modellübersicht',
    close: 'Modellübersicht schließen',
    search: 'Modelle durchsuchen…',
    // Uses a fixed plural, so 40 gives "Alle 40 Modelle durchsuchen".
    searchAll: (count) => `Alle ${count} Modelle durchsuchen`,
    noFilterResults: 'Kein Modell passt zu den gewählten Filtern',
    noMatches: 'Kein Modell passt zu deinen Filtern',
    noModels: 'Keine Modelle verfügbar',
    info: 'Info',
  },
  sections: {
    best: 'AM BESTEN FÜR DIESEN CHAT',
    favorites: 'Favoriten',
    recent: 'Zuletzt verwendet',
    other: 'Weitere',
  },
  categories: {
    chat: 'Chat',
    image: 'Bild',
    video: 'Video',
    audio: 'Audio',
    music: 'Musik',
  },
  menus: {
    category: (name) => `Modellkategorie: ${name}`,
    // Only exactly 1 takes the singular: 1 gives "1 Modell", while 0 gives "0 Modelle" and 5 gives
    // "5 Modelle".
    modelCount: (count) => `${count} ${count === 1 ? 'Modell' : 'Modelle'}`,
    filters: 'Funktionsfilter',
    // "aktiv" does not change with number, so no singular case is needed: 1 and 3 both read
    // correctly.
    activeFilters: (count) => `Funktionsfilter, ${count} aktiv`,
    noProviders: 'Keine Anbieter in dieser Kategorie',
  },
  attachments: {
    unnamed: 'Anhang',
    // The plural is fixed, so this wording suits counts from two upwards, such as "3 Anhänge"; the
    // neighbouring unnamed entry holds the singular noun.
    several: (count) => `${count} Anhänge`,
    // "ihn" stands for a single attachment whatever the count is, so count does not number the
    // attachments. Placing it after the colon keeps it out of the grammar: 4 gives "Können ihn
    // nicht lesen: 4".
    cannotReadIt: (count) => `Können ihn nicht lesen: ${count}`,
    // Differs from cannotReadIt only in the pronoun, "sie" for several attachments; the caller has
    // to choose between the two, as count cannot decide it.
    cannotReadThem: (count) => `Können sie nicht lesen: ${count}`,
    cannotReadNote: 'Liest keine Anhänge – nur Text',
  },
  badges: { default: 'Standard', active: 'Aktiv' },
  actions: {
    // The name comes first because the German verb closes the phrase, so the word order differs
    // from English "Add … to favorites".
    addFavorite: (name) => `${name} zu Favoriten hinzufügen`,
    removeFavorite: (name) => `${name} aus Favoriten entfernen`,
    chooseModel: (name) => `${name} wählen`,
  },
  detail: {
    back: 'Zurück',
    more: 'mehr',
    less: 'weniger',
    bestFor: 'Ideal für',
    capabilities: 'Funktionen',
    technicalDetails: 'Technische Details',
    contextWindow: 'Kontextfenster',
    maxOutput: 'Max. Ausgabe',
    inputTypes: 'Eingabearten',
    outputTypes: 'Ausgabearten',
    // Size is inserted unchanged, so any shortening or digit grouping has to happen before the
    // call: "128K" gives "128K Tokens".
    tokenCount: (size) => `${size} Tokens`,
    selectModel: (name) => `${name} auswählen`,
    defaultModel: 'Standardmodell',
  },
  modalities: {
    text: 'Text',
    image: 'Bild',
    audio: 'Audio',
    video: 'Video',
    file: 'Datei',
  },
  useCases: {
    complexAnalysis: {
      label: 'Komplexe Analysen',
      description: 'Mehrstufige Probleme, Recherche und tiefes Schlussfolgern',
    },
    imageUnderstanding: {
      label: 'Bildverständnis',
      description: 'Fotos, Diagramme, Screenshots und visuelle Dokumente analysieren',
    },
    creativeImagery: {
      label: 'Kreative Bilder',
      description: 'Kunstwerke, Illustrationen und visuelle Konzepte erzeugen',
    },
    research: {
      label: 'Live-Recherche',
      description: 'Auf Echtzeitinformationen und aktuelle Ereignisse zugreifen',
    },
    longDocuments: {
      label: 'Lange Dokumente',
      description: 'Umfangreiche Dokumente, Code-Reviews und Fachartikel verarbeiten',
    },
    coding: {
      label: 'Programmieren',
      description: 'Code erzeugen, Fehler suchen und technische Probleme lösen',
    },
    generalChat: { label: 'Allgemeiner Chat', description: 'Alltagsgespräche und schnelle Fragen' },
    writing: { label: 'Schreiben', description: 'Kreatives Schreiben, Lektorat und Inhalte' },
    toolUse: {
      label: 'Tool-Anbindung',
      description: 'Funktionen ausführen, APIs und strukturierte Abläufe nutzen',
    },
  },
  capabilityDetails: {
    vision: {
      label: 'Bilderkennung',
      supported: 'Versteht und analysiert Bilder, Screenshots, Diagramme und Dokumente',
    },
    reasoning: {
      label: 'Erweitertes Nachdenken',
      supported: 'Löst komplexe Probleme, indem es Schritt für Schritt schlussfolgert',
    },
    image_gen: {
      label: 'Bilderzeugung',
      supported: 'Erzeugt Bilder, Kunstwerke und visuelle Inhalte aus Beschreibungen',
    },
    video_gen: { label: 'Video', supported: 'Videoerzeugung' },
    audio_output: { label: 'Audio', supported: 'Audioausgabe – kann Sprache erzeugen' },
    web_search: { label: 'Websuche', supported: 'Kann auf Echtzeitinformationen aus dem Internet zugreifen' },
    function_calling: {
      label: 'Tools und Funktionen',
      supported: 'Kann externe Tools, APIs und strukturierte Abläufe nutzen',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
