/*
 * Draws one line of the health card: a coloured dot, the feature's name in the user's language and
 * a short word for its state.
 */
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getMediaSystemCopy } from '@/media/mediaSystem.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { MotionView } from '@/ui/motion/MotionView';
import { pulseOpacity } from '@/ui/motion/pulseOpacity';
import { healthColor } from './healthColors';
import type { AffectedFeature } from './serviceHealth';
import { getServiceHealthFeatureName } from './serviceHealth.copy';

/**
 * Shared by all rows and renders, so a new render doesn't hand `MotionView` a different motion.
 */
const pulse = pulseOpacity(1, 0.4, 800);

export function FeatureRow({ affected }: { affected: AffectedFeature }) {
  const { locale } = useLocalization();
  const { colorMode } = useTheme();
  const copy = getMediaSystemCopy(locale).serviceHealth;
  // Only `outage` counts as down. Another status, even one that the app doesn't know, gets a still
  // dot and the "slower" text, which matches the fallback colour in `healthColor`.
  const isDown = affected.status === 'outage';
  return (
    <View style={styles.row}>
      <MotionView motion={isDown ? pulse : null}>
        <Dot size={8} color={healthColor(colorMode, affected.status)} />
      </MotionView>
      <Text style={styles.name}>{getServiceHealthFeatureName(locale, affected.feature)}</Text>
      <Text size={12} color="mutedForeground">
        {isDown ? copy.unavailable : copy.slower}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 32, paddingRight: 16 },
  name: { flex: 1, fontSize: 13 },
});
