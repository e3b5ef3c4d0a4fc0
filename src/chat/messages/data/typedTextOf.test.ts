/*
 * Checks, for each language that the interface offers, that `typedTextOf` knows the app's standard
 * text for files: beside an attachment it counts as nothing typed, without one as the user's own
 * words.
 */
import { chatTexts } from '@/i18n/chatTexts.copy';
import { loadLanguage } from '@/i18n/languages/languagePacks';
import { VISIBLE_UI_LOCALE_CODES } from '@/i18n/locales';
import { typedTextOf } from './typedTextOf';

test.each(VISIBLE_UI_LOCALE_CODES)(
  'the standard text of files that were sent in "%s" is left out',
  async (locale) => {
    await loadLanguage(locale);
    const content = chatTexts(locale)['Please review the attached files.'];
    const attachments = [{ type: 'image' as const, url: '/p.png', name: 'p.png', mimeType: 'image/png' }];
    expect([typedTextOf({ content, attachments }), typedTextOf({ content })]).toEqual(['', content]);
  },
);
