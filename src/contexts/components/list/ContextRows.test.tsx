/*
 * Checks that a mounted context row updates its relative age as time passes, without being given
 * new props.
 */
import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { readContext } from '@/contexts/data/contextRecord';
import { renderUi } from '@/testing/renderUi';
import { ContextRow } from './ContextRows';

afterEach(() => jest.useRealTimers());

test('the age of a context is updated while the list is open', async () => {
  // The clock is faked before the timestamp is taken and the row mounts, so both start from the
  // same moment.
  jest.useFakeTimers();
  AppState.currentState = 'active';
  const context = readContext({ id: 'regatta', name: 'Regatta', updated_at: new Date().toISOString() });
  await renderUi(<ContextRow context={context} onShare={() => {}} onDelete={() => {}} />);
  screen.getByText(/Just now/);
  act(() => jest.advanceTimersByTime(5 * 60_000));
  screen.getByText(/5 min ago/);
});
