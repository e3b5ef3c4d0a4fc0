import { StyleSheet } from 'react-native';
import { IconButton, type IconButtonProps } from '@/ui/controls/IconButton';

const TOUCH_MARGIN = 12;

/** An icon button for a line of text. Its touch area is larger than the icon, but takes no extra space. */
export const RowAction = (button: IconButtonProps & { iconSize: number }) => (
  <IconButton
    color="mutedForeground"
    {...button}
    size={button.iconSize + 2 * TOUCH_MARGIN}
    style={styles.action}
  />
);

const styles = StyleSheet.create({ action: { margin: -TOUCH_MARGIN } });
