/*
 * Draws the header of a drawer section, with a plain heading or a toggle that folds the section.
 * The value of section.collapsed decides: undefined means a section that can't be folded, while
 * true and false both lead to Disclosure. The header keeps no folded state itself; a press calls
 * onToggle, and the new value comes back through the section and turns the arrow.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { getChatExplorerCopy } from '@/chat/history/chatExplorer.copy';
import type { ChatSection } from '@/chat/history/data/chatSections';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { hasNativeDriver } from '@/services/device/screen/nativeDriver';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { SHEET_ENTER_SPRING_LEGACY } from '@/ui/sheet/motion';

/**
 * Without onShowAllChats the header has no button at its end.
 */
type Props = { section: ChatSection; onToggle: () => void; onShowAllChats?: () => void };

/**
 * Shared by the heading and the toggle, so both kinds of title look alike. The const assertion
 * keeps the literal types, such as 'start' rather than string.
 */
const TITLE = { size: 13, weight: 'semiBold', color: 'mutedForeground', align: 'start' } as const;

export function DrawerSectionHeader({ section, onToggle, onShowAllChats }: Props) {
  const { allChats } = useCopy(getChatExplorerCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy).chats;
  return (
    <Row style={styles.header}>
      {section.collapsed === undefined ? (
        <Text role="heading" aria-level={2} {...TITLE} style={styles.title}>
          {section.title}
        </Text>
      ) : (
        <Disclosure section={section} onToggle={onToggle} />
      )}
      {onShowAllChats && (
        <Button
          variant="plain"
          size="small"
          weight="medium"
          label={allChats}
          accessibilityLabel={labels.showAllChats}
          haptic="selection"
          onPress={onShowAllChats}
          style={styles.all}
        />
      )}
    </Row>
  );
}

function Disclosure({ section: { title, data, collapsed }, onToggle }: Props) {
  const { colors } = useTheme();
  const { formatNumber } = useCopy(getIosChatSurfacesCopy);
  // Folded is 0 and open is 1, which the interpolation below maps to 0 and 90 degrees. Halfway, at
  // 0.5, the arrow is turned by 45 degrees.
  const toValue = collapsed ? 0 : 1;
  // Created once, already at its target, so a header that first appears open doesn't swing its
  // arrow from 0 to 90 degrees.
  const [turn] = useState(() => new Animated.Value(toValue));
  // Runs again when the section is folded or opened, and the spring starts from wherever the arrow
  // is then.
  useEffect(() => {
    Animated.spring(turn, {
      toValue,
      ...SHEET_ENTER_SPRING_LEGACY,
      useNativeDriver: hasNativeDriver,
    }).start();
  }, [turn, toValue]);
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '90deg'] });

  // The number of chats shows only while the section is folded, when its rows can't be seen. The
  // accessibility label is just the title, and the folded state is passed separately as expanded.
  return (
    <Pressable
      accessibilityLabel={title}
      expanded={!collapsed}
      haptic="selection"
      onPress={onToggle}
      style={styles.title}
    >
      <Row gap={6}>
        <Animated.View style={{ transform: [{ rotate }] }}>
          <ChevronRight size={14} color={colors.mutedForeground} />
        </Animated.View>
        <Text {...TITLE}>{title}</Text>
        {collapsed && (
          <Text testID="starred-count" size={13} color={withAlpha(colors.mutedForeground, 0.6)}>
            {formatNumber(data.length)}
          </Text>
        )}
      </Row>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 44, paddingTop: 10, paddingStart: 12 },
  title: { flex: 1, paddingVertical: 6 },
  all: { paddingHorizontal: 12 },
});
