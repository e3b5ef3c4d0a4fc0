import { StyleSheet, View } from 'react-native';

/** An invisible heading. Users of screen readers can jump from one heading to the next. */
export const SpokenHeading = ({ level, children }: { level: number; children: string }) => (
  <View accessible role="heading" aria-level={level} aria-label={children} style={styles.unseen} />
);

const styles = StyleSheet.create({ unseen: { position: 'absolute', width: 1, height: 1 } });
