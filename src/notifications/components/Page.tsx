/*
 * Provides the frame of the notification pages: a centred column on the theme's background, a bar
 * with the back button, and a large title. The three parts don't depend on each other, so a page
 * passes the bar and the title to the column as children.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';
import { goBack } from '@/ui/ScreenHeader';

/** The ground of the inbox and of its settings: one column inside the safe areas. */
export function Page({ children }: PropsWithChildren) {
  const { colors } = useTheme();
  return (
    <SafeAreaView style={[styles.page, { backgroundColor: colors.background }]}>
      <View style={styles.column}>{children}</View>
    </SafeAreaView>
  );
}

/** The way back, and at the other end the page's actions. */
export function PageBar({ holdsBack, children }: PropsWithChildren<{ holdsBack?: boolean }>) {
  // `holdsBack` leaves the back button visible but disabled. If it's omitted, the button works.
  const labels = useCopy(getIosSurfaceLabelsCopy);
  // Back points to where a line starts: left in English, right in a right-to-left language.
  const { isRtl } = useReadingDirection();
  return (
    <Row gap={4} style={styles.bar}>
      <IconButton
        icon={isRtl ? ArrowRight : ArrowLeft}
        iconSize={22}
        label={labels.common.goBack}
        disabled={holdsBack}
        onPress={goBack}
      />
      <View style={styles.space} />
      {children}
    </Row>
  );
}

export const PageTitle = ({ children }: { children: string }) => (
  <Text role="heading" size={32} lineHeight={42} weight="serif" align="start">
    {children}
  </Text>
);

/**
 * On a screen 1024 wide, the column stops at 720 and leaves 152 on each side. `space` takes the
 * bar's free width, which pushes the actions to the far end.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { flex: 1, width: '100%', maxWidth: 720, alignSelf: 'center' },
  bar: { minHeight: 56, paddingHorizontal: 8 },
  space: { flexGrow: 1 },
});
