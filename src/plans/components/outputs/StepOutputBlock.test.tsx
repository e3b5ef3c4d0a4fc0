import { fireEvent, screen } from '@testing-library/react-native';
import { createPlanCard } from '@/plans/stores/planCard';
import { renderUi } from '@/testing/renderUi';
import { testPlan } from '@/testing/testPlans';
import { StepOutputBlock } from './StepOutputBlock';

test.each([
  ['agent', 'after a press'],
  ['fast', 'at once'],
])('after a step of the mode %s, a picture from another site loads %s', async (mode, moment) => {
  const plan = testPlan('a b:a', { a: { mode } });
  const input = { plan, stepOutputs: {}, planError: null, isStreaming: false };
  const card = createPlanCard({ chatId: mode, messageId: null }, input);
  await renderUi(
    <StepOutputBlock card={card} output="[IMAGE:https://a.example/b.png]" isStreaming={false} />,
  );
  if (moment === 'after a press') fireEvent.press(await screen.findByText('a.example'));
  expect(await screen.findByLabelText('Generated image')).toBeOnTheScreen();
});
