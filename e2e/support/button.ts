import type { Locator, Page } from '@playwright/test';

export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

/** Returns the last button with this name, as a screen or sheet below may have the same one. */
export const topButton = (within: Page | Locator, name: string | RegExp) => button(within, name).last();
