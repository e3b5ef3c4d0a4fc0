/*
 * Checks the editor against a save that the server refuses only after the user has closed the
 * sheet. The first half expects one alert, and the second reopens the sheet, finds the typed text
 * and saves it with success.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { registerHost } from '@/services/alerts';
import { renderUi } from '@/testing/renderUi';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { PersonaEditorSheet } from './PersonaEditorSheet';

beforeEach(prepareQueries);

test('if a save fails after its editor has closed, an alert says so, and the input is still there', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const user = await signInNewUser();
  // The delay keeps the request open long enough for the sheet to close before the refusal
  // arrives.
  await prepareService('/local/faults', {
    for: user.id,
    path: '/api/voice/personas',
    status: 409,
    delay: 100,
  });
  const alerts: string[] = [];
  const stop = registerHost(({ title }) => alerts.push(title));
  const onClose = jest.fn();
  const editor = (visible: boolean) => (
    <PersonaEditorSheet
      visible={visible}
      request={{ mode: 'create', prefillName: 'Coach' }}
      onClose={onClose}
    />
  );

  const { rerender } = await renderUi(editor(true), { user });
  fireEvent.changeText(screen.getByLabelText('INSTRUCTIONS'), 'Cheer me on, and keep it short.');
  fireEvent.press(screen.getByRole('button', { name: 'Save persona' }));
  fireEvent.press(screen.getByRole('button', { name: 'Close persona editor' }));
  // The sheet closes at once despite the typed text, as a running save doesn't count as unsaved
  // input.
  expect(onClose).toHaveBeenCalledTimes(1);
  rerender(editor(false));
  await waitFor(() => expect(alerts).toHaveLength(1));

  rerender(editor(true));
  expect(screen.getByLabelText('INSTRUCTIONS').props.value).toBe('Cheer me on, and keep it short.');
  // This save has to succeed, as the editor closes itself only then, which makes the second call
  // of `onClose`.
  fireEvent.press(screen.getByRole('button', { name: 'Save persona' }));
  await waitFor(() => expect(onClose).toHaveBeenCalledTimes(2));
  stop();
});
