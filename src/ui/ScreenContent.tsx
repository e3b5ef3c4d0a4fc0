import { createContext, type PropsWithChildren, type ReactElement, type ReactNode, use } from 'react';
import { type RefreshControlProps, View } from 'react-native';
import { centredColumn } from './centredColumn';
import { useKeepFocusInside } from './hooks/useKeepFocusInside';
import { useLowScreen } from './hooks/useLowWindow';

type Content = {
  refreshControl?: ReactElement<RefreshControlProps>;
  /** Scrolls with the content, above it. */
  head?: ReactNode;
  /** For the device's own bar. */
  bottom?: number;
};

/** What a `ScreenFrame` passes to the list or scroll view inside. Sheets and modals get nothing. */
export const ScreenContentContext = createContext<Content>({});

/** Keeps `head` in view above the content. In a low window, such as a phone in landscape, `head` scrolls. */
export function StickyHead({ head, children }: PropsWithChildren<{ head: ReactNode }>) {
  const outerContent = use(ScreenContentContext);
  const isLow = useLowScreen();
  // In a higher window, no head scrolls.
  const scrollingHead = isLow ? (
    <>
      {outerContent.head}
      {head}
    </>
  ) : null;
  return (
    <>
      {isLow ? null : <View style={centredColumn}>{head}</View>}
      <ScreenContentContext value={{ ...outerContent, head: scrollingHead }}>{children}</ScreenContentContext>
    </>
  );
}

/** Draws the `head` above the rows of a list, without their margin at both sides (`inset`). */
export function ScrollingHead({ inset = 0 }: { inset?: number }) {
  const { head } = use(ScreenContentContext);
  return head ? <FocusableHead inset={inset}>{head}</FocusableHead> : null;
}

/**
 * The list of each tab draws the `head` anew. If the old one disappears with the keyboard focus, the new one takes it.
 */
const FocusableHead = ({ inset, children }: PropsWithChildren<{ inset: number }>) => (
  <View {...useKeepFocusInside()} style={{ marginHorizontal: -inset }}>
    {children}
  </View>
);
