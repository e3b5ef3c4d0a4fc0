import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';

type RowActionProps = {
  label: string;
  onPress: () => void;
  isDisabled?: boolean;
  /** Its icon. */
  children: ReactNode;
};

export const RowAction = ({ label, onPress, isDisabled = false, children }: RowActionProps) => (
  <Pressable
    role="button"
    aria-label={label}
    disabled={isDisabled}
    onPress={onPress}
    style={({ pressed }) => [styles.action, pressed && styles.pressed]}
  >
    {children}
  </Pressable>
);

const styles = StyleSheet.create({
  // Wider than the icon, without taking its neighbours' room.
  action: { paddingVertical: 14, paddingHorizontal: 12, marginVertical: -14, marginHorizontal: -12 },
  pressed: { opacity: 0.5 },
});
