import { StyleSheet } from 'react-native';
import { Text, type TextProps } from './Text';

/** The small spaced capitals above a group. */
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
