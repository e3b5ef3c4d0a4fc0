import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { createUserSafeApiError } from '@/services/apiErrors';

/** The error to show if the service refuses a turn because another one is still running in the same chat. */
export function busyChatError() {
  const message = currentIosUiText(
    chatTexts,
    'A reply is still being written in this chat. Wait until it is done, then send your message again.',
  );
  return Object.assign(createUserSafeApiError({ message, code: null }), { httpStatus: 409 });
}
