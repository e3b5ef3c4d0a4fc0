/*
 * Opens a form in a bottom, fading or page sheet and closes it in the ways a user can. The form
 * records its callbacks in `story`, so a test sees which ones ran and in what order. The question
 * about unsaved text is answered through its buttons, and timers are advanced between the steps so
 * that animations can end.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Modal, Text } from 'react-native';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { renderUi } from '@/testing/renderUi';
import { AppAlertHost } from '../dialog/AppAlertHost';
import { Backdrop } from '../overlay/Backdrop';
import { BottomSheet } from './BottomSheet';
import { PageSheet } from './PageSheet';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Shared by the tests, so `openForm` empties it before it renders.
 */
const story: string[] = [];

type Kind = 'bottom' | 'fading' | 'page';

function Form({ kind, unsaved }: { kind: Kind; unsaved: boolean }) {
  const [visible, setVisible] = useState(true);
  const sheet = {
    visible,
    title: 'New context',
    unsaved,
    onDiscard: () => story.push('discarded'),
    onClose: () => {
      story.push('closed');
      setVisible(false);
    },
    children: <Text>My notes</Text>,
  };
  return (
    <>
      {kind === 'page' ? (
        <PageSheet closeLabel="Close" {...sheet} />
      ) : (
        <BottomSheet opensWithFade={kind === 'fading'} {...sheet} />
      )}
      <AppAlertHost />
    </>
  );
}

/**
 * Far longer than the 260 ms exit, whose end must be reached before `onClose` is called.
 */
const settle = () => act(() => jest.advanceTimersByTime(2000));
const press = (name: string) => {
  fireEvent.press(screen.getByRole('button', { name }));
  settle();
};

async function openForm(kind: Kind, unsaved: boolean) {
  story.length = 0;
  await renderUi(<Form kind={kind} unsaved={unsaved} />);
  settle();
}

/**
 * The form renders its sheet before the `AppAlertHost`, so the first `Modal` is the one to take.
 */
const back = () => act(() => screen.UNSAFE_getAllByType(Modal)[0]?.props.onRequestClose());
const closeButton = () => press('Close');
/**
 * The first step passes the 6 points at which the handle's drag activates. The last is beyond both
 * limits: 400 points is more than 100, and 900 points per second is 0.9 per millisecond, more than
 * 0.5.
 */
const drag = () =>
  fireGestureHandler(getByGestureTestId('sheet-drag'), [
    { translationY: 7 },
    { translationY: 400, velocityY: 900 },
  ]);

test.each([
  { kind: 'bottom', way: 'the close button', close: closeButton },
  { kind: 'bottom', way: 'the back button', close: back },
  { kind: 'bottom', way: 'a drag', close: drag },
  { kind: 'fading', way: 'a drag', close: drag },
  {
    kind: 'bottom',
    way: 'the backdrop',
    close: () => act(() => screen.UNSAFE_getAllByType(Backdrop)[0]?.props.onPress()),
  },
  { kind: 'page', way: 'the close button', close: closeButton },
  { kind: 'page', way: 'the back button', close: back },
] as const)('a $kind sheet with unsaved text asks before $way closes it', async ({ kind, close }) => {
  await openForm(kind, true);
  close();
  settle();
  press('Keep editing');
  expect(story).toEqual([]);
  expect(screen.getByText('My notes')).toBeOnTheScreen();

  // Closing again shows that an earlier "Keep editing" doesn't block the next attempt or suppress
  // its question.
  close();
  settle();
  press('Discard');
  // Compares the whole list, so a repeated callback or `onClose` before `onDiscard` would fail
  // too.
  expect(story).toEqual(['discarded', 'closed']);
});

test.each(['bottom', 'page'] as const)(
  'a %s sheet without unsaved content closes immediately',
  async (kind) => {
    await openForm(kind, false);
    closeButton();
    // `press` has already let the exit end, and without a question there is no "discarded" entry.
    expect(story).toEqual(['closed']);
  },
);
