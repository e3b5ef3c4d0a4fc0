import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { currentCopy } from '@/i18n/copy';
import { meaningOf } from '@/services/failures';

export const genericPlanError = () => currentCopy(getChatScreenCopy).text('error.genericResearch');

/**
 * Returns the same message for all errors of a run. The service words them for its developers, and sends no error
 * codes.
 */
export const mapPlanErrorToUserMessage = (_raw: string) => genericPlanError();

/**
 * Returns the message with which the service refused a request, and otherwise `fallback`. The message of a lost
 * connection isn't used, because each JavaScript engine words it differently.
 */
export const messageOf = (error: unknown, fallback: string) =>
  (error instanceof Error && meaningOf(error) !== 'noLine' && error.message) || fallback;
