import { StyleSheet, View } from 'react-native';

/** Shows the colour of the series or slice whose name is next to it. */
export const Swatch = ({ color }: { color: string | undefined }) => (
  <View style={[styles.swatch, { backgroundColor: color }]} />
);

const styles = StyleSheet.create({ swatch: { width: 10, height: 10, borderRadius: 3 } });
