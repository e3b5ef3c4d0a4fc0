/*
 * Checks what a reader sees of a step's output: pictures behind the media gate, formulas and edits
 * to a document. Each test builds a card from a small plan, renders real components and searches
 * by text or label.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { MediaGate } from '@/chat/messages/components/images/MediaGate';
import { createPlanCard } from '@/plans/stores/planCard';
import { renderUi } from '@/testing/renderUi';
import { testPlan } from '@/testing/testPlans';
import { StepOutputBlock } from './StepOutputBlock';
import { StepResults } from './StepResults';

// The second column names the case, picks the branch in the body and serves as the chat id, so the
// two cases don't share a chat.
test.each([
  [true, 'after a press'],
  [false, 'at once'],
])(
  'if the gate is blocking (%s), a step’s picture from another site loads %s',
  async (isBlocking, moment) => {
    const plan = testPlan('a');
    const input = { plan, stepOutputs: {}, planError: null, isStreaming: false };
    const card = createPlanCard({ chatId: moment, messageId: null }, input);
    await renderUi(
      <MediaGate chatId={moment} isBlocking={isBlocking}>
        <StepOutputBlock card={card} output="[IMAGE:https://a.example/b.png]" isStreaming={false} />
      </MediaGate>,
    );
    // The blocked picture is offered under its host, and the press lets it load. The other case
    // gets no press, so its picture has to appear unaided.
    if (moment === 'after a press') fireEvent.press(await screen.findByText('Image from a.example'));
    expect(await screen.findByLabelText('Generated image')).toBeOnTheScreen();
  },
);

test('a step’s output shows its formulas', async () => {
  const input = { plan: testPlan('a'), stepOutputs: {}, planError: null, isStreaming: false };
  const card = createPlanCard({ chatId: null, messageId: null }, input);
  await renderUi(<StepOutputBlock card={card} output="Half is $a^2$." isStreaming={false} />);
  expect(await screen.findByLabelText('a^2')).toBeOnTheScreen();
});

test('a step that edits an earlier document shows only what it says about that', async () => {
  const plan = testPlan('a');
  const [step] = plan.steps;
  // Narrows the type for the code below and fails with a clear message if the test plan is empty.
  if (!step) throw new Error('The plan has no step');
  const input = { plan, stepOutputs: {}, planError: null, isStreaming: false };
  const card = createPlanCard({ chatId: null, messageId: null }, input);
  const output =
    '[CANVAS_PATCH]\n@@ -4,1 +4,1 @@\n-Long\n+Short\n[/CANVAS_PATCH]\n[CANVAS_SUMMARY: It is shorter now.]';
  // The card has no messageId, so no canvas document is looked up and the output takes the text
  // path.
  await renderUi(<StepResults card={card} step={step} run={{ status: 'completed', output }} />);
  expect(await screen.findByText('It is shorter now.')).toBeOnTheScreen();
  // The summary alone could pass with the patch still beside it, so this also rules out hunk
  // headers and marker names.
  expect(screen.queryByText(/@@|CANVAS/)).toBeNull();
});
