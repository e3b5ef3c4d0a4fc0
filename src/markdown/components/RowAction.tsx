import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Pressable } from '@/ui/controls/Pressable';

type RowActionProps = {
  label: string;
  onPress: () => void;
  isDisabled?: boolean;
  /** Its icon. */
  children: ReactNode;
};

export const RowAction = ({ label, onPress, isDisabled = false, children }: RowActionProps) => (
  <Pressable
    accessibilityLabel={label}
    disabled={isDisabled}
    onPress={onPress}
    disabledOpacity={1}
    style={styles.action}
  >
    {children}
  </Pressable>
);

const styles = StyleSheet.create({
  // Wider than the icon, without taking its neighbours' room.
  action: { paddingVertical: 14, paddingHorizontal: 12, marginVertical: -14, marginHorizontal: -12 },
});
