import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { installCopyHandler } from '@/services/device/input/copiedText';
import { GradientBackground } from '@/theme/GradientBackground';
import { useScreenName } from './hooks/useScreenName';
import { useRefresh } from './list/useRefresh';
import { defineMotion, MotionView } from './motion/MotionView';
import { useReduceMotion } from './motion/useReduceMotion';
import { ScreenContentContext, StickyHead } from './ScreenContent';
import { ScreenHeader, type ScreenHeaderProps } from './ScreenHeader';

// In browsers, text that the user copies becomes clean HTML.
installCopyHandler();

/** The content moves up by `rise` points, and fades in from `opacity`. */
const defineEntrance = (ms: number, rise: number, opacity = 0) =>
  defineMotion({
    frames: {
      from: { opacity, transform: `translateY(${rise}px)` },
      to: { opacity: 1, transform: 'translateY(0px)' },
    },
    animationDuration: `${ms}ms`,
    animationTimingFunction: 'ease-out',
  });

const ENTRANCES = {
  rise: defineEntrance(280, 12),
  fade: defineEntrance(250, 0),
  nudge: defineEntrance(220, 8, 1),
};

type ScreenFrameProps = PropsWithChildren<
  ScreenHeaderProps & {
    /** Called when the user pulls the content down. In browsers, the header has a button for this. */
    onRefresh?: () => unknown;
    /** A title and tabs above the content. They stay in view if the window is high enough. */
    head?: ReactNode;
    entrance?: keyof typeof ENTRANCES;
    /** For screen readers and the browser's tab, if `title` is missing or says too little. */
    name?: string;
  }
>;

/**
 * The frame of most screens. Fill it with a `PagedList` or a `ScreenScroll`. A large title and filters go at the top of
 * those, or into `head`.
 */
export function ScreenFrame({
  onRefresh,
  head,
  entrance,
  name,
  children,
  actions,
  ...header
}: ScreenFrameProps) {
  const { top, bottom } = useSafeAreaInsets();
  const reduceMotion = useReduceMotion();
  const refresh = useRefresh(onRefresh);
  useScreenName(name ?? header.title);

  return (
    <View style={[styles.fill, { paddingTop: top }]}>
      <GradientBackground />
      <ScreenHeader
        {...header}
        actions={
          <>
            {refresh.button}
            {actions}
          </>
        }
      />
      <MotionView motion={entrance && !reduceMotion ? ENTRANCES[entrance] : null} style={styles.fill}>
        <ScreenContentContext value={{ refreshControl: refresh.control, bottom }}>
          <StickyHead head={head}>{children}</StickyHead>
        </ScreenContentContext>
      </MotionView>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
