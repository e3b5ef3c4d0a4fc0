import { press } from './walk';

/** From the chat screen, in English or Hindi. All that walks know of the way there. */
export async function openSettings() {
  await press(/^(All chats|सभी चैट)$/);
  await press(/^(Account|खाता): /);
}
