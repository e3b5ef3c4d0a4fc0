/*
 * Covers two forms of the settings, each of which changes a single record of the person. The
 * counts therefore only tell whether the record has the new value, as 1 or 0, and can't reveal a
 * repeated save. In both, the other device changes a different field than the user does, which
 * shows whether saving the form overwrites it.
 */
import type { Page } from '@playwright/test';
import { topButton } from '../../support/button';
import { followLink } from '../../support/followLink';
import { pressSetting } from '../../support/settings';
import type { Action, Scene } from '../action';
import { countInRecord } from '../count';

const openSetting =
  (row: string) =>
  async ({ page }: Scene) => {
    await followLink(page, '/');
    await pressSetting(page, row);
  };

type Delivery = { settings: Record<string, unknown> };
const delivery = async ({ sendRequest }: Scene) =>
  (await sendRequest<Delivery>('GET', '/api/notifications/settings')).settings;
/**
 * Without `checked` this finds the switch in either state, and with `true` only while it is on.
 */
const quietHours = (page: Page, checked?: boolean) =>
  page.getByRole('switch', { name: 'Use quiet hours', checked });

export default [
  {
    name: 'the profile’s name',
    open: openSetting('Edit profile'),
    write: ({ page, text }) => page.getByRole('textbox', { name: 'Display name' }).fill(text),
    send: ({ page }) => topButton(page, 'Save changes').click(),
    request: 'PATCH /backend',
    count: countInRecord('/api/user/profile'),
    changeElsewhere: {
      change: ({ sendRequest }) => sendRequest('PATCH', '/api/user/profile', { preferred_language: 'hi' }),
      isStillThere: async ({ sendRequest }) =>
        JSON.stringify(await sendRequest('GET', '/api/user/profile')).includes('"preferred_language":"hi"'),
    },
  },
  {
    name: 'quiet hours',
    failedOnce: ['changed elsewhere'],
    open: openSetting('Notifications'),
    // A click toggles the switch, so this relies on quiet hours being off at first.
    write: ({ page }) => quietHours(page).click(),
    isInForm: async ({ page }) => (await quietHours(page, true).count()) > 0,
    send: ({ page }) => topButton(page, 'Save notification settings').click(),
    request: 'PATCH /api/notifications/settings',
    count: async (scene) => ((await delivery(scene)).quiet_hours_enabled ? 1 : 0),
    changeElsewhere: {
      // Sends all stored settings back with one of them replaced. The user's switch isn't saved
      // yet at this point, so its stored value stays as it was.
      change: async (scene) =>
        scene.sendRequest('PATCH', '/api/notifications/settings', {
          ...(await delivery(scene)),
          email_mode: 'off',
        }),
      isStillThere: async (scene) => (await delivery(scene)).email_mode === 'off',
    },
  },
] satisfies Action[];
