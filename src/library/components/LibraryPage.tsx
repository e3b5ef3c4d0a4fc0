/*
 * Gives a library screen its background, its header with optional actions, and a centred column
 * for the content. The safe-area insets are padding of the outer view, so the header and the
 * content both stay inside them.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { GradientBackground } from '@/theme/GradientBackground';
import { ScreenHeader } from '@/ui/ScreenHeader';

type Props = PropsWithChildren<{ title: string; actions?: ReactNode }>;

/** The frame of the library's screens. */
export function LibraryPage({ title, actions, children }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.fill, { paddingTop: top, paddingBottom: bottom }]}>
      <GradientBackground />
      <ScreenHeader title={title} rightContent={actions} />
      <View style={[styles.fill, styles.column]}>{children}</View>
    </View>
  );
}

/**
 * A window 1024 wide leaves 132 on each side of the column; one narrower than 760 is filled
 * completely.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { width: '100%', maxWidth: 760, alignSelf: 'center' },
});
