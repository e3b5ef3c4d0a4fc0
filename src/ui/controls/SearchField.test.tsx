/*
 * Rerenders one field with changing props to follow its clear button from absent, to emptying the
 * text, to calling `onClear`.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderUi } from '@/testing/renderUi';
import { SearchField } from './SearchField';

test('the clear button only appears with a text, and a screen can replace what it does', async () => {
  const [onChangeText, onClear] = [jest.fn(), jest.fn()];
  const { rerender } = await renderUi(<SearchField value="" onChangeText={onChangeText} />);
  expect(screen.queryByRole('button')).toBeNull();

  rerender(<SearchField value="budget" onChangeText={onChangeText} />);
  fireEvent.press(screen.getByRole('button'));
  // The field is controlled, so the press just reports an empty text, and "budget" stays until the
  // next rerender.
  expect(onChangeText.mock.calls).toEqual([['']]);

  rerender(
    <SearchField value="budget" onChangeText={onChangeText} onClear={onClear} clearLabel="Forget it" />,
  );
  fireEvent.press(screen.getByRole('button', { name: 'Forget it' }));
  expect(onClear).toHaveBeenCalledTimes(1);
  // Still the one call from the earlier press, so `onClear` ran instead of `onChangeText`.
  expect(onChangeText).toHaveBeenCalledTimes(1);
});
