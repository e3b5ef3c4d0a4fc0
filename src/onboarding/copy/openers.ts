/*
 * Builds the assistant's first message, for a typed conversation as text to show and for a spoken
 * one as an instruction to the voice model. English has its own long texts for both. In other
 * languages, the typed opener is put together from the translated copy, while the voice model gets
 * the English line and renders it itself.
 */
import { getOnboardingLanguage } from '@/i18n/languageCatalogue';
import { publicOrigin } from '@/marketplace/data/connectCallbackUrl';
import { settings } from '@/services/settings';
import { parseUrl } from '@/services/urls';
import { getOnboardingCopy } from './onboardingCopy';

type MaybeText = string | null | undefined;

/**
 * The host name of the web app's public address, or the product's name if that address can't be
 * parsed.
 */
const domain = () => parseUrl(publicOrigin(settings.webOrigin))?.hostname ?? 'Marrowtide';

/**
 * Drops missing and blank words, so that no stray space is left: 'Hey' and ' Asha ' give 'Hey
 * Asha', and 'Hey' and null give just 'Hey'.
 */
const joinWords = (...words: MaybeText[]) =>
  words
    .map((word) => word?.trim())
    .filter(Boolean)
    .join(' ');

/** Returns the first message of a typed conversation, in Markdown. */
export function buildLocalizedTextOpener(language: unknown, firstName?: MaybeText) {
  // An unknown code counts as English and gets the long text below.
  if (getOnboardingLanguage(language).code !== 'en') {
    // Needs `loadOnboardingCopy` to have finished; otherwise these two are English.
    const { setupBody, firstQuestion } = getOnboardingCopy(language);
    return [joinWords(firstName, '👋'), setupBody, firstQuestion].join('\n\n');
  }
  return [
    `${joinWords('Hey', firstName)} — welcome to Marrowtide 👋`,
    `**${domain()} is:** an AI workspace for your work. You can chat with the top AI models, connect knowledge from docs, email, Slack, files, and meetings, turn repeated tasks into reusable **Recipes**, and use agents that help across **1000+ apps**.`,
    '**Meetings matter here too:** Marrowtide can capture Zoom, Meet, and Teams calls, summarize decisions and action items, and save them as context for future chats and workflows.',
    "I'll ask a few quick questions about what you do, where your work lives, and what would feel useful right away. Then I'll spin up a starter pack tailored to you.",
    'First up — **what do you do day-to-day?**',
  ].join('\n\n');
}

/**
 * One paragraph without Markdown, since it is spoken: '1000 plus apps' stands where the typed text
 * has '**1000+ apps**'.
 */
export const buildWebVoiceOpeningLine = (firstName?: MaybeText) =>
  `${joinWords('Hey', firstName)} — welcome to Marrowtide! Quick context: ${domain()} is an AI workspace for whatever you've got going on — work, studies, side projects, or personal stuff. You can chat with the top AI models, connect knowledge from docs, email, files, and meetings, turn things you do over and over into reusable Recipes, and use agents that help across 1000 plus apps. Meetings are part of it too — Marrowtide can capture Zoom, Meet, and Teams calls, pull out decisions and action items, and save them as context. I'll ask a few quick things and spin up a starter pack tailored to you. First up — what do you spend most of your time on these days?`;

export function buildWebVoiceOpeningInstruction(languageCode: unknown, firstName?: MaybeText) {
  const { code, englishName } = getOnboardingLanguage(languageCode);
  const line = buildWebVoiceOpeningLine(firstName);
  // In English, the model must say the line word for word. Otherwise it serves as a reference for
  // the content, and `englishName` tells the model which language to speak.
  return code === 'en'
    ? `Start with exactly: "${line}"`
    : `Open with the same beats as this opener, but spoken naturally in ${englishName} (keep brand/product/app names in English). Do NOT read it in English. Reference opener (English): "${line}"`;
}
