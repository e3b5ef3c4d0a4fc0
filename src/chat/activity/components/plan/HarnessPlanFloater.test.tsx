/*
 * Plays the part of a run through a plan publisher and checks how the floating plan follows it
 * while the user pauses, edits and continues. `openPlan` publishes a plan, opens it from its chip
 * and then replaces `fetch`, so that a test chooses the service's response and reads what was
 * sent. What the run publishes and what the service responds are separate inputs, and most checks
 * are about the two disagreeing.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { createHarnessPlanPublisher } from '@/chat/activity/stores/harnessPlan';
import { renderUi } from '@/testing/renderUi';
import { signInNewUser } from '@/testing/testUser';
import type { HarnessTodo } from '@/turns/data/turnTypes';
import { HarnessPlanFloater } from './HarnessPlanFloater';
// Without this import, compiling the module would count towards the first test's time limit.
import './PlanBody';

/**
 * The first `completed` steps are done: `steps(1)` has "Boats" completed and "Lunch" pending.
 */
const steps = (completed: number): HarnessTodo[] =>
  ['Boats', 'Lunch'].map((content, index) => ({
    content,
    status: index < completed ? 'completed' : 'pending',
  }));

const press = (name: string | RegExp) =>
  act(async () => fireEvent.press(screen.getByRole('button', { name })));
/**
 * Includes hidden elements, so that the chip is also found while the open plan covers it. Returns
 * null if there is none.
 */
const chip = () => screen.queryByLabelText(/^Tasks\. /, { includeHiddenElements: true });

beforeAll(() => signInNewUser());
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/**
 * Gives each opened plan a run id of its own, so that state kept for an earlier run can't reach
 * the next test.
 */
let runs = 0;

/** The service responds to every request with `status`. */
async function openPlan(status: number) {
  const run = createHarnessPlanPublisher();
  run.onIds({ chatId: 'chat', runId: `run ${++runs}` });
  run.onPlan(steps(0));
  await renderUi(<HarnessPlanFloater chatId="chat" active />);
  await screen.findByText('0/2 · Working');
  await press(/^Tasks\. /);
  // Replaced after the plan has opened, so `sent` starts with the user's first action. Each call
  // creates a new response, as a body can be read once.
  const service = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => Response.json({}, { status }));
  const sent = () => service.mock.calls.map(([, request]) => JSON.parse(String(request?.body)).plan);
  return { run, sent };
}

test('a plan counts as paused only when its run says so, and a pause that the run has missed is requested again', async () => {
  const { run, sent } = await openPlan(200);
  await press('Pause');
  await waitFor(() => expect(sent()).toHaveLength(1));
  // The run goes on with its plan without reporting a pause, so it has missed the first request,
  // and a second "hold" must follow. The service's 200 alone isn't enough: the button still says
  // "Pausing…".
  await act(async () => run.onPlan(steps(1)));
  await waitFor(() => expect(sent()).toEqual([{ action: 'hold' }, { action: 'hold' }]));
  expect(screen.getByRole('button', { name: 'Pausing…' })).toBeOnTheScreen();

  act(() => run.onPlanHold(true));
  // Blanks both steps. Continuing is then refused on the device: the request checked below is the
  // third one, right after the two for the pause.
  for (const step of [1, 2]) fireEvent.changeText(screen.getByLabelText(`step ${step} of 2`), ' ');
  await press('Continue');
  expect(screen.getByText('Leave at least one step.')).toBeOnTheScreen();
  // The text is sent without its outer spaces and keeps the status "completed" from `steps(1)`.
  // The second step is still blank and is left out.
  fireEvent.changeText(screen.getByLabelText('step 1 of 2'), ' Ferries ');
  await press('Continue');
  await waitFor(() =>
    expect(sent()[2]).toEqual({ action: 'continue', todos: [{ content: 'Ferries', status: 'completed' }] }),
  );
});

// After a 500 the run may still be working, whereas a 409 means that it has ended. The message is
// the same.
test.each([
  [500, 'Working · 0 of 2'],
  [409, 'Ended · 0 of 2'],
])('a pause that is refused with %i leaves the plan at "%s"', async (status, description) => {
  await openPlan(status);
  await press('Pause');
  expect(await screen.findByText("Can't pause this turn yet.")).toBeOnTheScreen();
  expect(screen.getByText(description)).toBeOnTheScreen();
});

test('edited steps survive a change of chat, and the error of a lost response disappears once the plan continues', async () => {
  const { run } = await openPlan(500);
  act(() => run.onPlanHold(true));
  fireEvent.changeText(screen.getByLabelText('step 2 of 2'), 'Fish soup');
  screen.rerender(<HarnessPlanFloater chatId="another" active={false} />);
  expect(chip()).toBeNull();

  // The run is joined again, and its stream repeats everything from the beginning.
  screen.rerender(<HarnessPlanFloater chatId="chat" active />);
  // The repeated stream reports an earlier, unpaused state first. That mustn't discard the edit,
  // which belongs to the pause reported at the end.
  await act(async () => run.onPlanHold(false));
  await act(async () => run.onPlan(steps(0)));
  await act(async () => run.onPlanHold(true));
  expect(screen.getByLabelText('step 2 of 2')).toHaveDisplayValue('Fish soup');

  await press('Continue');
  expect(screen.getByRole('alert')).toHaveTextContent(/didn't go through/);
  // The request got a 500, yet the run reports that it continues. So the steps did arrive, and the
  // error no longer applies.
  await act(async () => run.onPlanHold(false));
  await act(async () => run.onPlan(steps(2)));
  expect(screen.queryByRole('alert')).toBeNull();
});

test('the chip disappears 15 s after a turn that ended before its pause, and the next run has its own', async () => {
  const { run } = await openPlan(200);
  await press('Pause');
  jest.useFakeTimers();
  act(() => run.markEnded());
  // The plan is still open, so these 20 s don't count. The 15 s start when it is closed: after 1 +
  // 13 s the chip is there, after another 2 s it's gone.
  await act(() => jest.advanceTimersByTimeAsync(20_000));
  await press('Close');
  await act(() => jest.advanceTimersByTimeAsync(1000));
  await act(() => jest.advanceTimersByTimeAsync(13_000));
  expect(chip()).not.toBeNull();
  await act(() => jest.advanceTimersByTimeAsync(2000));
  expect(chip()).toBeNull();

  // The same chat with a new run id: the chip hidden for the ended run has to come back for this
  // one.
  act(() => run.onIds({ chatId: 'chat', runId: 'run-2' }));
  act(() => run.onPlan(steps(0)));
  expect(chip()).not.toBeNull();
});
