import { createContext, type PropsWithChildren, type ReactElement, type ReactNode, use } from 'react';
import { type RefreshControlProps, View } from 'react-native';
import { column } from './column';
import { useCatchFocus } from './hooks/useCatchFocus';
import { useLowScreen } from './hooks/useLowWindow';

type Content = {
  refreshControl?: ReactElement<RefreshControlProps>;
  /** Shown above the content, and scrolls with it. */
  head?: ReactNode;
  /** Empty space at the end, for the device's own bar. */
  bottom?: number;
};

/** What a screen's frame passes to the list or scroll view inside. Sheets and modals above the screen get nothing. */
export const ScreenContent = createContext<Content>({});

/** Keeps a header in view above a list or scroll view. In a low window, it scrolls with them. */
export function StickyHead({ head, children }: PropsWithChildren<{ head: ReactNode }>) {
  const around = use(ScreenContent);
  const isLow = useLowScreen();
  const scrolling = isLow ? (
    <>
      {around.head}
      {head}
    </>
  ) : null;
  return (
    <>
      {isLow ? null : <View style={column}>{head}</View>}
      <ScreenContent value={{ ...around, head: scrolling }}>{children}</ScreenContent>
    </>
  );
}

export function ScrollingHead({ inset = 0 }: { inset?: number }) {
  const { head } = use(ScreenContent);
  return head ? <CatchingHead inset={inset}>{head}</CatchingHead> : null;
}

/**
 * Each tab has a list of its own. When the previous one disappears along with its header, the keyboard focus that was
 * there moves to this header.
 */
const CatchingHead = ({ inset, children }: PropsWithChildren<{ inset: number }>) => (
  <View {...useCatchFocus()} style={{ marginHorizontal: -inset }}>
    {children}
  </View>
);
