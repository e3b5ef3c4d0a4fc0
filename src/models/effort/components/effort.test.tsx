/*
 * Tests the effort pill, notice and sheet against a local test service, with a new user for each
 * test. Most go through the screen as a user would, by role and label, and then check what the
 * service has stored, since that is what must survive. Delays and errors are set up through the
 * service's `/local/faults` path, for one user and one API path at a time. The query cache and the
 * effort dial are shared by the whole module, so both are reset before each test.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { fetchHarnessBench } from '@/models/effort/data/harnessBench';
import { getEffortDial, resetEffortDial, setEffortDial } from '@/models/stores/effortDial';
import { callApi } from '@/services/callApi';
import { queryClient } from '@/services/queryClient';
import { apiPath } from '@/services/requests';
import { renderUi } from '@/testing/renderUi';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { EffortNotice } from './EffortNotice';
import { EffortPill } from './EffortPill';
import { EffortSheet } from './EffortSheet';

beforeAll(prepareQueries);
beforeEach(() => {
  queryClient.clear();
  resetEffortDial();
});

/**
 * The argument becomes the profile's saved setup; null stands for a user who has saved nothing.
 */
const userWith = (harness_bench: object | null) => signInNewUser({ profile: { harness_bench } });
/**
 * Waits until the control is there and enabled, so a press can't be swallowed by a button that is
 * still disabled during a load or a save.
 */
const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press(await screen.findByRole(role, { name, disabled: false }));
/**
 * Waits until no query is fetching. The empty `act` then lets React apply updates that are still
 * pending, so that checks made right afterwards see the final screen.
 */
const benchHasCome = async () => {
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  await act(async () => {});
};

// The first case makes no choice and takes "quality" from the service. In the second, "savings" is
// set during the delay and must win over the "quality" that arrives later.
test.each([
  [undefined, 'Effort: Quality'],
  ['savings' as const, 'Effort: Savings'],
])('a late response sets the effort level only if the user hasn’t (%s)', async (choice, label) => {
  const user = await userWith({ effort: 'quality' });
  // Without the delay, the response could come before the choice is made, and the test would no
  // longer cover a late one.
  await prepareService('/local/faults', { for: user.id, path: '/api/harness/bench', delay: 300 });
  await renderUi(<EffortPill />, { user });
  if (choice) act(() => setEffortDial(choice));
  await benchHasCome();
  expect(await screen.findByRole('button', { name: label })).toBeTruthy();
});

// "Dismiss notice" hides the notice only for the current visit, while "Got it" lasts. For
// "balanced" the notice doesn't come back even after a mere dismissal.
test.each([
  ['quality', 'Dismiss notice', true],
  ['quality', 'Got it', false],
  ['balanced', 'Dismiss notice', false],
])('the notice about %s, after "%s", comes back: %s', async (effort, button, comesBack) => {
  const user = await userWith({ effort });
  const { rerender } = await renderUi(<EffortNotice />, { user });
  await press(button);
  expect(screen.queryByText(/effort is on/)).toBeNull();

  // The new key mounts a fresh notice with no local state, so whatever still hides it must be kept
  // outside the component.
  rerender(<EffortNotice key="next visit" />);
  await benchHasCome();
  expect(!!screen.queryByText(/effort is on/)).toBe(comesBack);
});

describe('the sheet', () => {
  // Signs in a user with the given setup and opens the sheet at "balanced", whatever level that
  // setup names. The returned `fault` is tied to this user.
  async function open(saved: object | null = null) {
    const user = await userWith(saved);
    const onClose = jest.fn();
    await renderUi(<EffortSheet value="balanced" onSelect={setEffortDial} onClose={onClose} />, { user });
    const fault = (path: string, options: object) =>
      prepareService('/local/faults', { for: user.id, path, ...options });
    return { onClose, fault };
  }

  test('shows only the result for the current choices, keeps them until they are cancelled, and saves only the main model’s pin', async () => {
    const { onClose, fault } = await open({
      customBase: 'kept',
      roles: { builder: { model: 'orrery/atlas-2' } },
    });
    await press('Edit models');
    await press('Thinking: Auto — Balanced');
    await fault('/api/harness/bench', { status: 500, times: 2 });
    await press('Thorough');
    // The result on screen belonged to the earlier choice, so it must go as soon as the choice
    // changes, and a setup that couldn't be checked can't be used.
    expect(screen.queryByText('Your main model')).toBeNull();
    await screen.findByText('Could not check this setup. Tap to retry.');
    expect(screen.getByRole('button', { name: 'Use this setup', disabled: true })).toBeTruthy();
    await press(/Tap to retry/);

    // Going back keeps the edits, which is why "Thorough" is still there on return. "Cancel" drops
    // them, so the row reads "Auto — Balanced" again and the next pick starts afresh.
    await press('Back');
    await press('Edit models');
    await screen.findByRole('button', { name: 'Thinking: Thorough' });
    await press('Cancel');
    await press('Edit models');
    await press('Thinking: Auto — Balanced');
    await press('Brief');
    await press('Use this setup');

    await waitFor(() => expect(onClose).toHaveBeenCalledTimes(1));
    expect(getEffortDial()).toBe('custom');
    // "Brief" is stored as `low` for the driver. `customBase` survives, but the builder's pin from
    // the start is gone.
    expect((await fetchHarnessBench()).stored).toEqual({
      effort: 'custom',
      customBase: 'kept',
      roles: { driver: { reasoning: 'low' } },
    });
  });

  // No "Use this setup" is pressed here: the edits wait in the session after "Back", and the
  // "Custom" radio saves them.
  test('choosing "Custom" after going back from the models uses what was picked there', async () => {
    const { onClose } = await open({ effort: 'balanced' });
    await press('Edit models');
    await press(/^Thinking: Auto/);
    await press('Brief');
    await press('Back');
    await press(/^Custom/, 'radio');
    await waitFor(() => expect(onClose).toHaveBeenCalledTimes(1));
    expect((await fetchHarnessBench()).stored).toEqual({
      effort: 'custom',
      roles: { driver: { reasoning: 'low' } },
    });
  });

  test('choosing a level right after saving a setup keeps that setup, even if its reload failed', async () => {
    const user = await userWith({ effort: 'custom' });
    setEffortDial('custom');
    await renderUi(<EffortPill />, { user });
    await press('Effort: Custom');
    await press('Edit models');
    await press(/^Thinking: Auto/);
    await press('Brief');
    await screen.findByRole('button', { name: 'Thinking: Brief' });
    // Set only once the pick is on screen, and limited to the path with `?effort`, so the fault is
    // aimed at the reload after saving.
    await prepareService('/local/faults', {
      for: user.id,
      path: '/api/harness/bench?effort',
      status: 500,
      times: 2,
    });
    await press('Use this setup');
    await screen.findByRole('button', { name: 'Effort: Custom', expanded: false });
    await benchHasCome();

    // The saved pin must not be undone by data from before the save: the stored setup has the new
    // level and still has `low` for the driver.
    await press('Effort: Custom');
    await press(/^Savings/, 'radio');
    await screen.findByRole('button', { name: 'Effort: Savings' });
    expect((await fetchHarnessBench()).stored).toEqual({
      effort: 'savings',
      roles: { driver: { reasoning: 'low' } },
    });
  });

  // Each case lists the presses and the part of the stored setup they should produce. Anything
  // else in the setup comes from the other device.
  test.each([
    ['a level', [/^Quality/], { effort: 'quality' }],
    [
      'a setup',
      ['Edit models', /^Thinking: Auto/, 'Brief', 'Use this setup'],
      { effort: 'custom', roles: { driver: { reasoning: 'low' } } },
    ],
  ])('choosing %s here keeps what another device has pinned meanwhile', async (_, presses, mine) => {
    const { onClose } = await open({ effort: 'balanced' });
    // The sheet must have loaded the old setup before the other device writes, or it would already
    // know the new pins and the test would prove nothing.
    await benchHasCome();
    const theirs = { media: { speech: 'orrery/voice-1' }, mediaSettings: { image: { quality: 'high' } } };
    await callApi(apiPath`user/profile`, {
      method: 'PATCH',
      body: { harness_bench: { effort: 'balanced', ...theirs } },
    });
    // A single pattern is a level, which is a radio. In the longer list, the pattern names the
    // "Thinking" row, which is a button like the rest.
    for (const name of presses)
      await press(name, name instanceof RegExp && presses.length === 1 ? 'radio' : 'button');
    await waitFor(() => expect(onClose).toHaveBeenCalledTimes(1));
    // `mine` is spread last, so its effort replaces the "balanced" that the other device wrote,
    // while the speech and image settings remain.
    expect((await fetchHarnessBench()).stored).toEqual({ ...theirs, ...mine });
  });

  test('stays open while it saves, even if it was closing, and an error doesn’t change the level', async () => {
    const { onClose, fault } = await open();
    // The save is held up for 700 ms before it fails, which leaves time for the escape gesture to
    // arrive while it is still running.
    await fault('/api/user/profile', { method: 'PATCH', delay: 700, status: 400 });
    const quality = await screen.findByRole('radio', { name: /^Quality/ });
    // These events are fired directly because `press` waits between steps, and the closing could
    // finish before the level is chosen.
    fireEvent.press(screen.getByRole('button', { name: 'Close model setup' }));
    fireEvent.press(quality);
    fireEvent(quality, 'accessibilityEscape');

    await screen.findByText('Could not save your setup. Your changes are still here.');
    // Neither the earlier close nor the escape may get through, as the error message would vanish
    // with the sheet.
    expect(onClose).not.toHaveBeenCalled();
    expect(getEffortDial()).toBe('balanced');
  });
});
