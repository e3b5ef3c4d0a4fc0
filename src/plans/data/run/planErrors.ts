import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { currentCopy } from '@/i18n/copy';
import { meaningOf } from '@/services/failures';

export const genericPlanError = () => currentCopy(getChatScreenCopy).text('error.genericResearch');

/** The service words a run's errors for its developers and gives them no codes, so all of them read the same. */
export const mapPlanErrorToUserMessage = (_raw: string) => genericPlanError();

/** What the service says of a refusal. Of a lost line, each engine speaks in words of its own. */
export const messageOf = (error: unknown, otherwise: string) =>
  (error instanceof Error && meaningOf(error) !== 'noLine' && error.message) || otherwise;
