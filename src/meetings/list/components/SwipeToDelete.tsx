/*
 * Wraps a row so that a swipe uncovers a delete button 76 wide. The caller owns the swipe state
 * and can read it as well, for instance to ignore presses on a swiped row. The button itself
 * deletes nothing: it closes the swipe and calls onDelete.
 */
import Trash from 'lucide-react-native/icons/trash-2';
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { type Swipe, SwipeAction } from '@/ui/list/SwipeAction';

type Props = PropsWithChildren<{ swipe: Swipe; label: string; onDelete: () => void }>;

/** Deletes a meeting after a swipe. Screen readers use the row's own action, and keyboard users the meeting's menu. */
export function SwipeToDelete({ swipe, label, onDelete, children }: Props) {
  const { colors } = useTheme();
  const action = (
    <Pressable
      aria-hidden
      tabIndex={-1}
      haptic="mediumImpact"
      onPress={() => {
        // Closes the row first, because onDelete may only ask for confirmation. If the user
        // cancels, the row is already closing and doesn't stay open.
        swipe.close();
        onDelete();
      }}
      style={[styles.action, { backgroundColor: colors.destructive }]}
    >
      <Icon source={Trash} size={18} color="destructiveForeground" />
      <Text size={12} weight="medium" color="destructiveForeground" align="center">
        {label}
      </Text>
    </Pressable>
  );
  return (
    <SwipeAction swipe={swipe} action={action} width={76} onWillOpen={haptics.lightImpact}>
      {children}
    </SwipeAction>
  );
}

/**
 * The flex lets the coloured area fill the space that SwipeAction gives the button, rather than
 * just surround the icon and label.
 */
const styles = StyleSheet.create({
  action: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4 },
});
