import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getMediaSystemCopy } from '@/media/mediaSystem.copy';
import { hasNativeDriver } from '@/services/device/screen/nativeDriver';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { healthColor } from './healthColors';
import type { AffectedFeature } from './serviceHealth';
import { getServiceHealthFeatureName } from './serviceHealth.copy';

export function FeatureRow({ affected }: { affected: AffectedFeature }) {
  const { locale } = useLocalization();
  const copy = getMediaSystemCopy(locale).serviceHealth;
  return (
    <View style={styles.row}>
      <StatusDot status={affected.status} />
      <Text style={styles.name}>{getServiceHealthFeatureName(locale, affected.feature)}</Text>
      <Text size={12} color="mutedForeground">
        {affected.status === 'outage' ? copy.unavailable : copy.slower}
      </Text>
    </View>
  );
}

/** Pulses while the feature is down. */
function StatusDot({ status }: Pick<AffectedFeature, 'status'>) {
  const { colorMode } = useTheme();
  const [opacity] = useState(() => new Animated.Value(1));

  useEffect(() => {
    if (status !== 'outage') return;
    const fadeTo = (toValue: number) =>
      Animated.timing(opacity, {
        toValue,
        duration: 800,
        easing: Easing.inOut(Easing.ease),
        useNativeDriver: hasNativeDriver,
      });
    const pulse = Animated.loop(Animated.sequence([fadeTo(0.4), fadeTo(1)]));
    pulse.start();
    return () => {
      pulse.stop();
      opacity.setValue(1);
    };
  }, [status, opacity]);

  return <Animated.View style={[styles.dot, { opacity, backgroundColor: healthColor(colorMode, status) }]} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 32, paddingRight: 16 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  name: { flex: 1, fontSize: 13 },
});
