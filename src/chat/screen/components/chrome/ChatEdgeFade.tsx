import { StyleSheet, View } from 'react-native';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';

/** How opaque the background colour is, by the distance from the top in percent. */
const RAMPS = {
  top: { 0: 1, 35: 0.72, 72: 0.28, 100: 0 },
  bottom: { 0: 0, 25: 0.06, 50: 0.2, 75: 0.42, 100: 0.6 },
};

/** Fades out the messages behind the header or the composer. Render it inside of that. */
export function ChatEdgeFade({ edge }: { edge: 'top' | 'bottom' }) {
  const { background } = useTheme().colors;
  const stops = Object.entries(RAMPS[edge]).map(([at, alpha]) => `${withAlpha(background, alpha)} ${at}%`);
  return (
    <>
      {edge === 'top' && (
        <View style={[StyleSheet.absoluteFill, styles.fade, { backgroundColor: background }]} />
      )}
      <View
        style={[
          styles.fade,
          styles[edge],
          backgroundGradient(`linear-gradient(to bottom, ${stops.join(', ')})`),
        ]}
      />
    </>
  );
}

const styles = StyleSheet.create({
  fade: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
  top: { bottom: -20, height: 20 },
  bottom: { top: -40, height: 40 },
});
