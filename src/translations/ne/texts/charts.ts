/*
 * Translates chart and diagram labels into Nepali.
 */
import type hindi from '@/translations/hi/texts/charts';

/**
 * The keys come from the Hindi table, so a key missing here, or one unknown there, is a type
 * error.
 */
const texts: Record<keyof typeof hindi, string> = {
  Series: 'शृङ्खला',
  'Show data': 'डेटा देखाउनुहोस्',
  'Hide data': 'डेटा लुकाउनुहोस्',
  'Preparing chart…': 'चार्ट तयार हुँदै छ…',
  'Preparing diagram…': 'रेखाचित्र तयार हुँदै छ…',
  Diagram: 'रेखाचित्र',
};

export default texts;
