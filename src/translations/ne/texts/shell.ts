/*
 * Translates the app's tagline; shellTexts.ts holds the same sentence, so change both together.
 */
import type hindi from '@/translations/hi/texts/shell';

const texts: Record<keyof typeof hindi, string> = {
  'All your AI work in one place': 'तपाईंको सबै AI काम एकै ठाउँमा',
};

export default texts;
