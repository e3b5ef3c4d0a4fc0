import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { currentCopy } from '@/i18n/copy';
import { classifyFailure } from '@/services/failures';

export const genericPlanError = () => currentCopy(getChatScreenCopy).text('error.genericResearch');

/**
 * The service words the errors of a run for its developers, and sends no codes. So they all have the same message here.
 */
export const mapPlanErrorToUserMessage = (_raw: string) => genericPlanError();

/**
 * Returns the service's message for a refused request. For a lost connection, returns `fallback`, because each
 * JavaScript engine words that error differently.
 */
export const errorMessageOf = (error: unknown, fallback: string) =>
  (error instanceof Error && classifyFailure(error) !== 'offline' && error.message) || fallback;
