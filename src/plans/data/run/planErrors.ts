import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { currentCopy } from '@/i18n/copy';

export const genericPlanError = () => currentCopy(getChatScreenCopy).text('error.genericResearch');

/** The service words a run's errors for its developers and gives them no codes, so all of them read the same. */
export const mapPlanErrorToUserMessage = (_raw: string) => genericPlanError();

export const messageOf = (error: unknown, otherwise: string) =>
  (error instanceof Error && error.message) || otherwise;
