import { StyleSheet } from 'react-native';
import { Text, type TextProps } from './Text';

/** A label above a group, in small, spaced capitals. */
export const SectionLabel = ({ style, ...text }: TextProps) => (
  <Text
    size={11}
    weight="semiBold"
    color="mutedForeground"
    align="start"
    {...text}
    style={[styles.label, style]}
  />
);

const styles = StyleSheet.create({ label: { textTransform: 'uppercase', letterSpacing: 0.8 } });
