import { expect, type Page } from '@playwright/test';
import { button, topButton } from './button';

// Helpers for the screen of a voice call.

export const MICROPHONE_ON = 'Microphone on. Tap to mute, hold to talk';
export const MICROPHONE_MUTED = 'Microphone muted. Tap to unmute, hold to talk';

/** Sets how much of what is said the call shows as text. Call this before the page opens. */
export const chooseCaptions = (page: Page, captions: 'full' | 'minimal' | 'off') =>
  page.addInitScript((chosen) => {
    // An empty page or frame has no storage.
    if (location.protocol.startsWith('http')) localStorage.setItem('marrowtide.voiceCaptions', chosen);
  }, captions);

export const expectConnected = (page: Page) => expect(button(page, 'End session')).toBeVisible();

export async function startCall(page: Page) {
  await button(page, 'Live voice').click();
  await expectConnected(page);
}

export async function endCall(page: Page) {
  await button(page, 'End session').click();
  await button(page, 'Close live voice').click();
}

export async function chooseCallOption(page: Page, name: string | RegExp) {
  await topButton(page, 'More options').click();
  await page.getByRole('button', { name }).or(page.getByRole('switch', { name })).last().click();
}

export async function typeIntoCall(page: Page, text: string) {
  const field = page.getByRole('textbox', { name: 'Message to the assistant' });
  if (!(await field.isVisible())) await chooseCallOption(page, 'Type a message');
  await field.fill(text);
  await topButton(page, 'Send message').click();
}
