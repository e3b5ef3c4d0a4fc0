/*
 * Draws the Google and Microsoft logos at one common size, so that they line up as button icons.
 * The first is a stack of coloured paths, the second is built from plain views.
 */
import { StyleSheet, View } from 'react-native';
import { VectorMark } from '@/ui/pictures/VectorMark';

const SIZE = 20;

/** One path for each colour of the logo. */
const google = [
  {
    color: '#4285F4',
    path: 'M47.5 24.55c0-1.63-.15-3.2-.42-4.7H24.5v9.02h12.9a11 11 0 0 1-4.78 7.24v5.99h7.72c4.52-4.16 7.16-10.3 7.16-17.55Z',
  },
  {
    color: '#34A853',
    path: 'M24.5 48c6.46 0 11.88-2.14 15.84-5.8l-7.72-6c-2.14 1.44-4.88 2.29-8.12 2.29-6.24 0-11.53-4.22-13.42-9.89H3.1v6.19A23.9 23.9 0 0 0 24.5 48Z',
  },
  {
    color: '#FBBC05',
    path: 'M11.08 28.6a14.4 14.4 0 0 1 0-9.2v-6.19H3.1a24 24 0 0 0 0 21.58l7.98-6.2Z',
  },
  {
    color: '#EA4335',
    path: 'M24.5 9.51c3.52 0 6.68 1.21 9.16 3.58l6.86-6.86A23 23 0 0 0 24.5 0 23.9 23.9 0 0 0 3.1 13.21l7.98 6.19c1.89-5.67 7.18-9.89 13.42-9.89Z',
  },
];

/**
 * Each mark has a single colour, so the logo is four marks laid exactly over each other. They
 * share one 48 by 48 box, which keeps the parts in register when they shrink to 20.
 */
export const GoogleLogo = () => (
  <View style={styles.mark}>
    {google.map(({ color, path }) => (
      <View key={color} style={styles.layer}>
        <VectorMark path={path} box={{ width: 48, height: 48 }} width={SIZE} height={SIZE} color={color} />
      </View>
    ))}
  </View>
);

/**
 * Each square is (20 - 2) / 2 = 9 wide. Two of them and the gap of 2 fill the width of 20 exactly,
 * so the third wraps to a second row.
 */
export const MicrosoftLogo = () => (
  <View style={[styles.mark, styles.squares]}>
    {['#F25022', '#7FBA00', '#00A4EF', '#FFB900'].map((backgroundColor) => (
      <View key={backgroundColor} style={[styles.square, { backgroundColor }]} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  mark: { width: SIZE, height: SIZE },
  layer: { position: 'absolute' },
  squares: { flexDirection: 'row', flexWrap: 'wrap', gap: 2 },
  square: { width: (SIZE - 2) / 2, height: (SIZE - 2) / 2 },
});
