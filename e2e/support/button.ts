import type { Locator, Page } from '@playwright/test';

export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

/** Returns the last of the buttons with this name. A screen or sheet below the open one may have the same button. */
export const topButton = (within: Page | Locator, name: string | RegExp) => button(within, name).last();
