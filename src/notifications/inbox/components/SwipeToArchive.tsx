/*
 * Wraps a row so that a swipe uncovers an archive button. The swipe's state belongs to the row,
 * which can therefore close it before it archives.
 */
import Archive from 'lucide-react-native/icons/archive';
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';
import { Button } from '@/ui/controls/Button';
import { type Swipe, SwipeAction } from '@/ui/list/SwipeAction';

type Props = PropsWithChildren<{ swipe: Swipe; onArchive: () => void }>;

export function SwipeToArchive({ swipe, onArchive, children }: Props) {
  const { group } = useCopy(getNotificationCenterCopy);
  // Swiping only reveals this button. Nothing is archived until it is pressed.
  const action = (
    <Button
      label={group.archive}
      icon={Archive}
      iconSize={20}
      textSize={12}
      fill="inputSurface"
      color="foreground"
      onPress={onArchive}
      style={styles.action}
    />
  );
  return (
    <SwipeAction swipe={swipe} action={action} width={88}>
      {children}
    </SwipeAction>
  );
}

/**
 * `flex` and the square corners let the button fill the uncovered strip beside the row.
 */
const styles = StyleSheet.create({
  action: { flex: 1, flexDirection: 'column', minHeight: 60, gap: 4, paddingHorizontal: 4, borderRadius: 0 },
});
