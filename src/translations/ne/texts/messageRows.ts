/*
 * Translates the labels on chat message rows, with keys fixed by the Hindi table.
 */
import type hindi from '@/translations/hi/texts/messageRows';

const texts: Record<keyof typeof hindi, string> = {
  'Copy message': 'सन्देश कपी गर्नुहोस्',
  Queued: 'पालो पर्खँदै',
  'In context': 'ध्यानमा लिइयो',
  Expand: 'खोल्नुहोस्',
  Collapse: 'बन्द गर्नुहोस्',
};

export default texts;
