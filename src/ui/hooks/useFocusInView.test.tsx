/*
 * Places a focused field below the visible part of a scroll view, reports an open keyboard, and
 * checks how far the view scrolls, both in a sheet and on a page.
 */
import { act, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Keyboard, ScrollView, TextInput } from 'react-native';
import { renderUi } from '@/testing/renderUi';
import { ScreenScroll } from '../ScreenScroll';
import { BottomSheet } from '../sheet/BottomSheet';

const Sheet = ({ children }: PropsWithChildren) => (
  <BottomSheet visible avoidKeyboard onClose={() => {}}>
    {children}
  </BottomSheet>
);

const areaOf = (top: number, bottom: number) => ({ getBoundingClientRect: () => ({ top, bottom }) });

test.each([
  ['a sheet', Sheet],
  ['a page', ScreenScroll],
])('in %s, a field that the keyboard covers is scrolled into view', async (_, Frame) => {
  // Must come before the render, because the listeners called below are taken from the calls
  // recorded here.
  const listen = jest.spyOn(Keyboard, 'addListener');
  const field = areaOf(500, 548);
  jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue(field as never);
  await renderUi(<Frame />);
  const scroller = screen.UNSAFE_getByType(ScrollView).props.ref.current;
  const room = { ...areaOf(100, 400), scrollTop: 50, contains: (view: unknown) => view === field };
  scroller.getNativeScrollRef = () => room;

  act(() => {
    for (const [event, hear] of listen.mock.calls) if (event === 'keyboardDidShow') hear({} as never);
  });
  // The field's end is 548 + 24 - 400 = 172 too low, which is less than the 376 to its top. With
  // the 50 already scrolled, that makes 222.
  expect(scroller.scrollTo).toHaveBeenCalledWith({ y: 222, animated: true });
});
