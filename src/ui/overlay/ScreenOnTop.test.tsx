/*
 * Renders two screens, moves the top place between them and records which queries run. Each step
 * advances a mocked clock, triggers one event and compares the names that `load` has pushed to
 * `requests`. The steps depend on each other, because the age of each screen's data carries over.
 */
import { focusManager, onlineManager, QueryObserver, useQuery } from '@tanstack/react-query';
import { act, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { queryClient } from '@/services/queryClient';
import { renderUi } from '@/testing/renderUi';
import { ScreenOnTop } from './ScreenOnTop';

const requests: string[] = [];
const load = (name: string) => async () => {
  requests.push(name);
  return name;
};

function List({ name }: { name: string }) {
  const { data, isLoading } = useQuery({ queryKey: [name], queryFn: load(name) });
  return <Text>{isLoading ? 'loading' : data}</Text>;
}

const Screens = ({ top }: { top: string }) =>
  ['meetings', 'recipes'].map((name) => (
    <ScreenOnTop key={name} value={name === top}>
      <List name={name} />
    </ScreenOnTop>
  ));

const MINUTE = 60_000;

test('only the screen on top loads again what has become old, when the user returns to it or to the app', async () => {
  const view = await renderUi(<Screens top="meetings" />);
  // This observer uses the app's client directly, outside a `ScreenOnTop`. Its name is in none of
  // the expected results.
  const stop = new QueryObserver(queryClient, { queryKey: ['app'], queryFn: load('app') }).subscribe(
    () => {},
  );
  await screen.findByText('recipes');
  const now = jest.spyOn(Date, 'now');
  /** Returns what was loaded. Meanwhile, the screens go on showing what they have. */
  async function requestsAfter(minutes: number, event: () => void) {
    // After the first call, `Date.now()` returns the mocked time, so the minutes add up over the
    // steps, and 0 keeps the time.
    now.mockReturnValue(Date.now() + minutes * MINUTE);
    requests.length = 0;
    act(event);
    expect(screen.queryByText('loading')).toBeNull();
    await act(async () => {});
    return requests.join();
  }
  const show = (top: string) => () => view.rerender(<Screens top={top} />);
  function returnToApp() {
    // Only a change of focus notifies the listeners, so it must be lost first.
    focusManager.setFocused(false);
    focusManager.setFocused(true);
  }

  expect(await requestsAfter(1, show('recipes'))).toBe('');
  expect(await requestsAfter(1, show('meetings'))).toBe('meetings');
  expect(await requestsAfter(1, returnToApp)).toBe('');
  // The meetings were loaded at minute 2. At minute 3 they are still fresh, and at minute 4 they
  // are old.
  expect(await requestsAfter(1, returnToApp)).toBe('meetings');
  expect(await requestsAfter(0, show('recipes'))).toBe('recipes');

  // A failure would only cover what is shown.
  onlineManager.setOnline(false);
  expect(await requestsAfter(3, returnToApp)).toBe('');
  onlineManager.setOnline(true);
  stop();
});
