/*
 * Checks that resuming a failed run asks first if a step after the failed one has already
 * finished, and otherwise resumes directly.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { createPlanCard } from '@/plans/stores/planCard';
import { resumePlan } from '@/plans/stores/runControls';
import { registerHost } from '@/services/alerts';
import { patch } from '@/services/watchStores';
import { renderUi } from '@/testing/renderUi';
import { testPlan } from '@/testing/testPlans';
import { PlanActions } from './PlanActions';

jest.mock('@/plans/stores/runControls', () => ({ resumePlan: jest.fn() }));

test.each([
  ['at once', 'pending', 0, 1],
  ['after a question, as a finished step would run again', 'completed', 1, 0],
] as const)('a failed run continues %s', async (_, status, questions, runs) => {
  const stepOutputs = { a: { status: 'completed' }, b: { status: 'failed' }, c: { status } } as const;
  const input = { plan: testPlan('a b c'), stepOutputs, planError: null, isStreaming: false };
  const card = createPlanCard({ chatId: null, messageId: null }, input);
  patch(card.state, { runState: 'failed' });
  const ask = jest.fn();
  const stop = registerHost(ask);
  // The mock is shared by both rows, so a call counted in the first would spoil the second.
  jest.mocked(resumePlan).mockClear();
  await renderUi(<PlanActions card={card} />);
  fireEvent.press(screen.getByLabelText(/^Resume/));
  // The host only records the question and never answers it, so in the second row resumePlan isn't
  // called.
  expect([ask, resumePlan].map((called) => jest.mocked(called).mock.calls.length)).toEqual([questions, runs]);
  stop();
});
