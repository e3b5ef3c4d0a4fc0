/*
 * Presses the buttons of an approval card under a fake clock to check when a decision reaches
 * `onDecide`: not right after the card appears or is touched, and not while another decision is on
 * its way.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderUi } from '@/testing/renderUi';
import { KeepRow } from '@/ui/list/keepRowRendered';
import { HarnessApprovalCard } from './HarnessApprovalCard';

afterEach(() => jest.useRealTimers());

test('an approval that appears under a finger ignores presses until a second after the last one', async () => {
  const onDecide = jest.fn().mockResolvedValue(true);
  const approval = { callId: 'mail', tool: 'GMAIL_SEND_EMAIL', summary: 'Write to the crew' };
  jest.useFakeTimers();
  await renderUi(<HarnessApprovalCard approval={approval} onDecide={onDecide} />);
  const pressAfter = (time: number) =>
    act(async () => {
      await jest.advanceTimersByTimeAsync(time);
      fireEvent.press(screen.getByRole('button', { name: 'Send it' }));
    });
  await pressAfter(900);
  // A touch anywhere in the card restarts the delay. The next press comes 1800 ms after the card
  // appeared, but just 900 ms after this touch, so it is ignored.
  fireEvent(screen.getByText('Write to the crew'), 'startShouldSetResponderCapture');
  await pressAfter(900);
  expect(onDecide).not.toHaveBeenCalled();
  await pressAfter(200);
  // The delay ran out in the step before, but that press may have come before the buttons were
  // rendered as enabled. This one finds them ready.
  await pressAfter(0);
  expect(onDecide).toHaveBeenCalledWith('allow');
});

test('while a decision is being sent, no other one is accepted', async () => {
  let fail = () => {};
  const onDecide = jest.fn(
    () =>
      new Promise<boolean>((resolve) => {
        fail = () => resolve(false);
      }),
  );
  const approval = { callId: 'mail', tool: 'GMAIL_SEND_EMAIL', summary: 'Write to the crew' };
  jest.useFakeTimers();
  const keepRow = jest.fn(() => () => {});
  await renderUi(
    <KeepRow value={keepRow}>
      <HarnessApprovalCard approval={approval} onDecide={onDecide} />
    </KeepRow>,
  );
  // Gets past the delay for early presses, which would otherwise swallow the first decision.
  act(() => jest.advanceTimersByTime(1000));
  const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
  press('Send it');
  expect(screen.getByRole('button', { name: 'Send it' })).toBeBusy();
  // If the row were unmounted when it is scrolled away, the card would come back without the decision.
  expect(keepRow).toHaveBeenCalled();
  press('Skip this');
  expect(onDecide.mock.calls).toEqual([['allow']]);
  // Resolves the pending decision to false. The card is then in its failed state, which disables
  // neither button, so "deny" is accepted now.
  await act(async () => fail());
  press('Skip this');
  expect(onDecide).toHaveBeenLastCalledWith('deny');
});
