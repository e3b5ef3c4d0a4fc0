import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getMediaSystemCopy } from '@/media/mediaSystem.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { Pulse } from '@/ui/motion/Pulse';
import { healthColor } from './healthColors';
import type { AffectedFeature } from './serviceHealth';
import { getServiceHealthFeatureName } from './serviceHealth.copy';

const DOWN = { up: 800, opacity: [1, 0.4] as [number, number] };

export function FeatureRow({ affected }: { affected: AffectedFeature }) {
  const { locale } = useLocalization();
  const { colorMode } = useTheme();
  const copy = getMediaSystemCopy(locale).serviceHealth;
  const isDown = affected.status === 'outage';
  const dot = <Dot size={8} color={healthColor(colorMode, affected.status)} />;
  return (
    <View style={styles.row}>
      {isDown ? <Pulse beat={DOWN}>{dot}</Pulse> : dot}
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
