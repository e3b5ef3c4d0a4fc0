/*
 * German text for choosing how much effort goes into an answer: the four levels, a hint for each,
 * and notices for an active level. Labels, hints and notices use the same level ids, which is how
 * a caller can pair them.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

/**
 * Notices exist for quality and balanced, not for savings or custom. Their titles quote the labels
 * "Qualität" and "Ausgewogen", so renaming a level means changing its notice title too.
 */
export default {
  title: 'Aufwand',
  subtitle: 'Wie viel Arbeit soll in jeder Antwort stecken?',
  labels: { savings: 'Sparsam', balanced: 'Ausgewogen', quality: 'Qualität', custom: 'Eigene' },
  hints: {
    savings: 'Leichte, schnelle Modelle, die am wenigsten verbrauchen',
    balanced: 'Fähige Modelle für den Alltag',
    quality: 'Die stärksten Modelle, für die schwersten Aufgaben',
    custom: 'Die Modelle, die du selbst wählst',
  },
  notice: {
    quality: {
      title: 'Der Aufwand „Qualität“ ist aktiv',
      body: 'Die Antworten kommen von den stärksten Modellen. Sie dauern länger und verbrauchen mehr von deinem Kontingent.',
    },
    balanced: {
      title: 'Der Aufwand „Ausgewogen“ ist aktiv',
      body: 'Alltagsmodelle antworten, und ein stärkeres springt ein, wenn eine Aufgabe es braucht.',
    },
    gotIt: 'Verstanden',
    dismiss: 'Hinweis schließen',
  },
  routes: { count: (count) => `${count} Modelle` },
} satisfies Translation<typeof getEffortCopy>;
