/*
 * Turns fixed texts and caught errors into messages in the user's language, with the caller's
 * fallback where an error has no text fit to show.
 */
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { chatTexts } from '@/i18n/chatTexts.copy';
import { shownLocale } from '@/i18n/shownLocale';
import { currentIosUiText, getIosCompleteUiText, type UiText } from '@/i18n/uiText';
import { classifyFailure } from '@/services/failures';

/**
 * Leaves out texts with a `{{` placeholder, because `cardText` takes no values to fill them.
 */
type CardText = Exclude<UiText<typeof questionTexts>, `${string}{{${string}`>;

export const cardText = (text: CardText) => currentIosUiText(questionTexts, text);

export const cardFailure = (text: CardText) => new Error(cardText(text));

/** Without a connection, `fetch` throws a TypeError whose text isn't meant for users ("Failed to fetch"). */
export const describeFailure = (error: unknown, fallback: CardText) =>
  error instanceof Error && error.message && classifyFailure(error) !== 'offline'
    ? getIosCompleteUiText(chatTexts, shownLocale.snapshot(), error.message)
    : cardText(fallback);
