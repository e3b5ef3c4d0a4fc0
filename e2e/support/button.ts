import type { Locator, Page } from '@playwright/test';

export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

/** Where a sheet or a screen above has the same button as what lies under it. */
export const topButton = (within: Page | Locator, name: string | RegExp) => button(within, name).last();
