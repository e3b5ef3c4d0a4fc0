/*
 * Tests the selector sheet as a whole, from the signed-in user's models to the callbacks of its
 * host. Each test opens a fresh sheet through open, then works with the labels a user would see or
 * hear. They cover what survives a reopening, the guard against a double choice, and the drag that
 * closes the sheet.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { queryClient } from '@/services/queryClient';
import { renderUi } from '@/testing/renderUi';
import { sentModel } from '@/testing/testModel';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { ModelSelectorSheet } from './ModelSelectorSheet';

beforeAll(prepareQueries);

const paints = { supports_image_generation: true };
/**
 * One chat model and two image models, each from another provider, so a provider chosen under
 * Image can be missing under Chat.
 */
const models = [sentModel('a/talker'), sentModel('b/painter', paints), sentModel('c/sketcher', paints)];
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
const find = (name: string | RegExp) => screen.findByRole('button', { name });

/**
 * Clears cached queries first, so that no test sees the models of an earlier one, and waits for
 * the selected model's button before it returns. The reopen helper flips visible on the same
 * mounted sheet, which is what lets the provider filter survive.
 */
async function open(selectedModel: string) {
  queryClient.clear();
  const host = { onSelectModel: jest.fn(), onClose: jest.fn() };
  const sheet = (visible: boolean) => (
    <ModelSelectorSheet {...host} visible={visible} selectedModel={selectedModel} />
  );
  const { rerender } = await renderUi(sheet(true), { user: await signInNewUser({ models }) });
  await find(selectedModel);
  const reopen = () => {
    rerender(sheet(false));
    rerender(sheet(true));
  };
  return { ...host, reopen };
}

test('the selector opens in the model’s category, keeps its filter but not its search, and removes a provider that the category lacks', async () => {
  const { reopen } = await open('b/painter');
  press('Capability filters');
  press('C');
  fireEvent.changeText(screen.getByPlaceholderText('Search all 3 models'), 'zzz');
  expect(screen.getByText('No models match your filters')).toBeTruthy();

  reopen();
  await find('c/sketcher');
  expect(screen.queryByText('b/painter')).toBeNull();

  // Chat has no model from provider C, so that filter is dropped and the button gets its plain
  // label back.
  press('Model category: Image');
  press('Chat. 1 model');
  await find('a/talker');
  await find('Capability filters');

  reopen();
  await find('Model category: Image');
});

test('two quick taps choose once and close once', async () => {
  const { onSelectModel, onClose } = await open('b/painter');
  // Both presses come before the sheet has closed. The second must be ignored, even though it
  // names another model.
  press('c/sketcher');
  press('b/painter');
  expect(onSelectModel.mock.calls).toEqual([[expect.objectContaining({ name: 'c/sketcher' })]]);
  await waitFor(() => expect(onClose).toHaveBeenCalledTimes(1));
});

test('a drag closes it beyond 120 points, and only from the top of the list', async () => {
  const { onClose } = await open('a/talker');
  const gesture = () => getByGestureTestId('sheet-content-drag');
  // Zero velocity leaves distance as the only thing that can close the sheet.
  const drag = (translationY: number) =>
    act(() => fireGestureHandler(gesture(), [{ translationY, velocityY: 0 }]));
  const scrollTo = (y: number) =>
    fireEvent.scroll(screen.getByText('a/talker'), {
      nativeEvent: { contentOffset: { x: 0, y } },
    });

  // 110 is under the limit of 120. The drag of 300 is far enough, but the list is scrolled by 40.
  // The pause gives a wrongly started close time to report itself.
  drag(110);
  await act(async () => scrollTo(40));
  drag(300);
  await act(() => new Promise((resolve) => setTimeout(resolve, 600)));
  expect(onClose).not.toHaveBeenCalled();

  await act(async () => scrollTo(0));
  drag(130);
  await waitFor(() => expect(onClose).toHaveBeenCalledTimes(1));
});
