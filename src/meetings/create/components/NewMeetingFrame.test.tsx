/*
 * Checks that the sheet for a new meeting asks before it throws away input, whether that is a
 * picked file or just a title. The alert host is rendered beside the sheet because the question
 * appears there.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { pickDocuments } from '@/services/device/files/pickers';
import { renderUi } from '@/testing/renderUi';
import { AppAlertHost } from '@/ui/dialog/AppAlertHost';
import { Backdrop } from '@/ui/overlay/Backdrop';
import { discardUnsentMeetings } from '../data/unsentMeetings';
import { NewMeetingFrame } from './NewMeetingFrame';

// Replaces the system's file dialog, which a test can't operate, so the first test can choose the
// file it returns.
jest.mock('@/services/device/files/pickers', () => ({ pickDocuments: jest.fn() }));

test('a tap outside the sheet asks before it removes a picked file', async () => {
  const onClose = jest.fn();
  jest.mocked(pickDocuments).mockResolvedValue([{ uri: 'file:///tides.m4a', name: 'tides.m4a' }]);
  await renderUi(
    <>
      <NewMeetingFrame visible onClose={onClose} onMeetingCreated={() => {}} />
      <AppAlertHost />
    </>,
  );
  fireEvent.press(await screen.findByRole('button', { name: /^Upload a recording/ }));
  fireEvent.press(await screen.findByRole('button', { name: 'Choose audio file' }));
  await screen.findByText('tides.m4a');

  // Calls the handler directly. The keyboard is closed and this isn't the transcript step, so
  // `mayCloseByBackdrop` allows closing, and the picked file makes the sheet ask.
  act(() => screen.UNSAFE_getAllByType(Backdrop)[0]?.props.onPress());
  await screen.findByText('Discard changes?', { includeHiddenElements: true });
  expect(onClose).not.toHaveBeenCalled();
});

test.each([/^Paste a transcript/, /^Join with a link/])(
  '%s: closing also asks if only a title was entered',
  async (way) => {
    await renderUi(
      <>
        <NewMeetingFrame visible onClose={() => {}} onMeetingCreated={() => {}} />
        <AppAlertHost />
      </>,
    );
    fireEvent.press(await screen.findByRole('button', { name: way }));
    // `hasFormText` joins the fields of both forms, so a title counts without a link or
    // transcript.
    fireEvent.changeText(screen.getByLabelText('TITLE'), 'Harbour call');
    fireEvent.press(screen.getByRole('button', { name: 'Close new meeting' }));
    await screen.findByText('Discard changes?', { includeHiddenElements: true });
    // The forms outlive the component, so this title would otherwise still be there in the next
    // case.
    act(discardUnsentMeetings);
  },
);
