import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { chatTexts } from '@/i18n/chatTexts.copy';
import { shownLocale } from '@/i18n/shownLocale';
import { currentIosUiText, getIosCompleteUiText, type UiText } from '@/i18n/uiText';
import { meaningOf } from '@/services/failures';

type CardText = Exclude<UiText<typeof questionTexts>, `${string}{{${string}`>;

export const cardText = (text: CardText) => currentIosUiText(questionTexts, text);

export const cardFailure = (text: CardText) => new Error(cardText(text));

/** Returns the text for the card's footer. Offline, the error's own message is the browser's, such as "Failed to fetch". */
export const describeFailure = (error: unknown, otherwise: CardText) =>
  error instanceof Error && error.message && meaningOf(error) !== 'noLine'
    ? getIosCompleteUiText(chatTexts, shownLocale.snapshot(), error.message)
    : cardText(otherwise);
