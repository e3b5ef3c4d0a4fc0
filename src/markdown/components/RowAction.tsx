import { StyleSheet } from 'react-native';
import { IconButton, type IconButtonProps } from '@/ui/controls/IconButton';

const AROUND = 12;

/** An icon button in a line of text: wider than its icon, without taking its neighbours' room. */
export const RowAction = (button: IconButtonProps & { iconSize: number }) => (
  <IconButton color="mutedForeground" {...button} size={button.iconSize + 2 * AROUND} style={styles.action} />
);

const styles = StyleSheet.create({ action: { margin: -AROUND } });
