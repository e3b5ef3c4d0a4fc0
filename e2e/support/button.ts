import type { Locator, Page } from '@playwright/test';

export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

/** Returns the button on top, if a screen or sheet below it has one with the same name. */
export const topButton = (within: Page | Locator, name: string | RegExp) => button(within, name).last();
