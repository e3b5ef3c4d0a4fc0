/*
 * Gives brand kit screens a header below the top safe area and a body that fills the rest, along
 * with a matching column style for scrolled content.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '@/theme/ThemeProvider';
import { ScreenHeader } from '@/ui/ScreenHeader';

type Props = PropsWithChildren<{ title: string; onBack?: () => void; trailing?: ReactNode }>;

export function KitFrame({ title, onBack, trailing, children }: Props) {
  const { colors } = useTheme();
  // Only the top inset is applied here. Scrolled content adds the bottom one through
  // useColumnStyle, so that it can pass behind the home indicator.
  const { top } = useSafeAreaInsets();
  return (
    <View style={{ flex: 1, paddingTop: top, backgroundColor: colors.background }}>
      <ScreenHeader title={title} onBack={onBack} rightContent={trailing} />
      <View style={{ flex: 1 }}>{children}</View>
    </View>
  );
}

/** For the content of a scroll view inside the frame. */
export function useColumnStyle() {
  // Added to the padding: an inset of 34 gives 66 below the last item, and none still leaves 32.
  const { bottom } = useSafeAreaInsets();
  return {
    width: '100%',
    maxWidth: 760,
    alignSelf: 'center',
    gap: 20,
    padding: 16,
    paddingBottom: bottom + 32,
  } as const;
}
