/*
 * Renders the row for an agent's recipe and checks that the id of the agent's model is shown as
 * its display name, here `gpt-5.4` as "GPT 5.4".
 */
import { screen } from '@testing-library/react-native';
import { renderUi } from '@/testing/renderUi';
import { readRecipe } from '../data/recipeRecord';
import { ModelRow } from './ModelRow';

test('an agent’s recipe names the model that it was written for', async () => {
  const recipe = readRecipe({ mode: 'agent', agent_model_id: 'gpt-5.4' });
  await renderUi(<ModelRow recipe={recipe} />);
  expect(screen.getByText('GPT 5.4')).toBeOnTheScreen();
});
