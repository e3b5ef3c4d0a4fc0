/*
 * Nigerian Pidgin text for context errors and for ready-made instruction templates, keyed by the
 * English text.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The price and technical-audience entries are whole instructions, not labels, so a rewording must
 * keep what they ask for. The {{p0}} token has to remain in the translated value.
 */
export default {
  'Failed to publish project': 'We no fit publish the project',
  'Failed to reprocess document': 'We no fit process the document again',
  'Failed to delete context': 'We no fit delete the context',
  'Failed to save output to context': 'We no fit save the output to context',
  'Failed to add chat to context': 'We no fit add the chat to context',
  TEMPLATES: 'TEMPLATES',
  'Define abbreviations': 'Explain short forms',
  'Units & currency': 'Units and currency',
  'Tone & audience': 'Tone and audience',
  'Report every price in USD.': 'Talk every price for USD.',
  'Write for a technical audience; keep sentences short.':
    'Write am for technical people; make the sentences short.',
  'Add instruction: {{p0}}': 'Add instruction: {{p0}}',
} satisfies Translation<typeof contextTexts>;
