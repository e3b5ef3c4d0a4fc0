/*
 * Supplies the editor's texts in the current language, to components through a hook and to other
 * code through `editorText`. The hook also turns ids stored in recipes into labels, falling back
 * to the id or a given text, so a value that the app doesn't know still shows something.
 */
import { currentCopy } from '@/i18n/copy';
import { useCopy } from '@/i18n/useCopy';
import { getMarketplaceCardTexts } from '@/marketplace/marketplaceCards.copy';
import { categoryIdOf } from '@/recipes/data/recipeLabels';
import { lookUp } from '@/services/parse';
import { getPromptFirstEditorCopy } from '../promptFirstEditor.copy';

export type EditorTextKey = Parameters<ReturnType<typeof getPromptFirstEditorCopy>['text']>[0];

export const editorText = (key: EditorTextKey) => currentCopy(getPromptFirstEditorCopy).text(key);

/** Texts with a count, each with the key of its plural ending, such as "s". */
const COUNTED = {
  'variables.detectedCount': 'variables.pluralSuffix',
  'components.tipCount': 'components.pluralSuffix',
  'success.variables': 'success.pluralSuffix',
} as const;

/** The editor's texts, and labels for stored ids. An unknown id is its own label. */
export function useEditorTexts() {
  const { text, formatNumber } = useCopy(getPromptFirstEditorCopy);
  const { recipeCategories } = useCopy(getMarketplaceCardTexts);
  // The cast lets a stored id form a key that may not exist, hence the possible undefined.
  const find = (group: string, id: string): string | undefined => text(`${group}.${id}` as EditorTextKey);

  return {
    text,
    formatNumber,
    // A count of 1 gets an empty suffix, and any other, including 0, gets the plural ending.
    counted: (key: keyof typeof COUNTED, count: number) =>
      text(key, { count: formatNumber(count), suffix: count === 1 ? '' : text(COUNTED[key]) }),
    // Tries the editor's own texts, then the marketplace's, and at last returns the category as it
    // was stored.
    category(stored: string) {
      const id = categoryIdOf(stored);
      if (id === 'other') return text('ios.review.other');
      return find('category', id) ?? lookUp(recipeCategories, id) ?? stored;
    },
    variableType: (type: string) => find('variableType', type) ?? type,
    color: (name: string) => find('color', name) ?? name,
    agentModelDescription: (name: string, fallback: string) => find('agentModel', name) ?? fallback,
  };
}
