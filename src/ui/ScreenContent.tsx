import { createContext, type PropsWithChildren, type ReactElement, type ReactNode, use } from 'react';
import { type RefreshControlProps, View } from 'react-native';
import { column } from './column';
import { useCatchFocus } from './hooks/useCatchFocus';
import { useLowScreen } from './hooks/useLowWindow';

type Content = {
  refreshControl?: ReactElement<RefreshControlProps>;
  /** Scrolls with the content, above it. */
  head?: ReactNode;
  /** Clear space at the end, for the device's own bar there. */
  bottom?: number;
};

/** What a screen's frame gives to the list or scroll view that fills it. Sheets and windows over it get none. */
export const ScreenContent = createContext<Content>({});

/** What stays in view above a list or scroll view. In a low window it scrolls with them. */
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

/** Another tab has another list, and with the old one's head goes the keyboard's focus. */
const CatchingHead = ({ inset, children }: PropsWithChildren<{ inset: number }>) => (
  <View {...useCatchFocus()} style={{ marginHorizontal: -inset }}>
    {children}
  </View>
);
