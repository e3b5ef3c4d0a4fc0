/*
 * Provides German texts for two areas, a canvas for links, diagrams and code, and a recipe editor
 * with ready-made templates. Apart from one function that counts lines, it is fixed data.
 */
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * Template keys such as 'blog-writer' contain hyphens, hence the quotes, and stay English while
 * name and description are translated. Under recipe, the keys preview, selection and value hold
 * "Form", "Format" and "Anzahl", so the German text cannot be inferred from the key.
 */
export default {
  canvas: {
    add: 'Hinzufügen',
    addLink: 'Link hinzufügen',
    removeLink: 'Link entfernen',
    cancel: 'Abbrechen',
    closeTab: 'Tab schließen',
    diagramError: 'Dieses Diagramm konnte nicht gezeichnet werden',
    renderingDiagram: 'Diagramm wird gezeichnet…',
    writeCode: 'Code schreiben…',
    writeMarkdown: 'In Markdown schreiben…',
    // Chooses the singular for exactly 1: 1 gives "1 Zeile", and an empty text counted as 0 gives
    // "0 Zeilen".
    lineCount: (count) => `${count} ${count === 1 ? 'Zeile' : 'Zeilen'}`,
  },
  recipe: {
    chooseIcon: 'Symbol wählen',
    selectedIcon: 'Gewähltes Symbol',
    chooseTemplate: 'Wähle eine Vorlage',
    templateSubtitle: 'Nimm einen fertigen Prompt und mach ihn zu deinem',
    optimizePrompt: 'Prompt optimieren',
    perfectPrompt: 'Prompt ausfeilen',
    preview: 'Form',
    selection: 'Format',
    value: 'Anzahl',
    templates: {
      'blog-writer': { name: 'Blogtexte', description: 'Suchmaschinenfreundliche Artikel in deinem Ton' },
      'code-reviewer': { name: 'Code-Review', description: 'Fehler finden und saubereren Code schreiben' },
      'market-analyst': { name: 'Marktanalyse', description: 'Wettbewerb, Trends und Chancen' },
      'brand-namer': { name: 'Markennamen', description: 'Einprägsame Namen mit Slogans' },
      'slack-email-agent': {
        name: 'Von Slack zur E-Mail',
        description: 'Die wichtigen Nachrichten als E-Mail-Übersicht',
      },
      'meeting-summarizer': {
        name: 'Meeting-Zusammenfassung',
        description: 'Beschlüsse und Aufgaben aus deinen Notizen',
      },
    },
  },
} satisfies SecondarySurfacesCopy;
