import { press } from './walk';

/** Opens the settings from the chat screen, in English or Hindi. */
export async function openSettings() {
  await press(/^(All chats|सभी चैट)$/);
  await press(/^(Account|खाता): /);
}
