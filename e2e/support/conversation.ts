import { expect, type Page } from '@playwright/test';
import { say } from './composer';
import type { Person } from './openAs';
import { requestAs } from './requestAs';

export const conversation = (page: Page) => page.getByTestId('conversation');

/** Returns how far the conversation can still be scrolled up and down. */
export const readScroll = (page: Page) =>
  conversation(page).evaluate(({ scrollTop, scrollHeight, clientHeight }) => ({
    toStart: scrollTop,
    toEnd: scrollHeight - clientHeight - scrollTop,
  }));

/** Sends a message, and returns the id of its chat. */
export async function startChat(page: Page, text: string): Promise<string> {
  const sent = page.waitForRequest('**/api/chat/harness');
  await say(page, text);
  return (await sent).postDataJSON().chatId;
}

/** Reads a table of the service's database as this person. */
export const readTable = async <Row>(page: Page, person: Person, query: string): Promise<Row[]> =>
  (await requestTable(page, person, 'GET', query)).json();

export const deleteFromTable = async (page: Page, person: Person, query: string) =>
  expect(await requestTable(page, person, 'DELETE', query)).toBeOK();

const requestTable = (page: Page, person: Person, method: string, query: string) =>
  requestAs(page, person, method, `/backend/${person.region}/rest/v1/${query}`);

/** Opens the chat that the person used last. */
export async function openNewestChat(page: Page, person: Person) {
  const [chat] = await readTable<{ id: string }>(
    page,
    person,
    'chats?select=id&order=updated_at.desc&limit=1',
  );
  await page.goto(`/?chatId=${chat?.id}`);
  await conversation(page).waitFor();
}
