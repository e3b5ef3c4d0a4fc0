import { StyleSheet, View, type ViewProps } from 'react-native';
import { Text } from '@/ui/controls/Text';

/** A titled part of a sharing sheet. With a `role`, the title also names the group for screen readers. */
export const ShareSection = ({ title, role, children }: ViewProps & { title: string }) => (
  <View role={role} aria-label={role && title} style={styles.section}>
    <Text size={13} weight="semiBold" color="mutedForeground" align="start">
      {title}
    </Text>
    {children}
  </View>
);

const styles = StyleSheet.create({ section: { gap: 8 } });
