import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { SignedInDevice } from '@/services/deviceSessions/deviceStatus';
import { useTheme } from '@/theme/ThemeProvider';

const KINDS: Record<string, string> = { mobile: 'Mobile app', desktop: 'Desktop app · not counted' };

type Props = { device: SignedInDevice; disabled: boolean; onSignOut: (device: SignedInDevice) => void };

export function DeviceCard({ device, disabled, onSignOut }: Props) {
  const { colors, fontFamily } = useTheme();
  const lastSeen = new Date(device.last_seen_at).toLocaleString();
  return (
    <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <Text style={[styles.name, { color: colors.foreground, fontFamily: fontFamily.semiBold }]}>
        {device.name}
        {device.current && ' · This device'}
      </Text>
      <Text style={[styles.details, { color: colors.mutedForeground, fontFamily: fontFamily.regular }]}>
        {`${KINDS[device.kind] ?? 'Web'} · Last active ${lastSeen}`}
      </Text>
      <Pressable
        role="button"
        aria-label={`Sign out device ${device.name}`}
        disabled={disabled}
        onPress={() => onSignOut(device)}
        style={({ pressed }) => [styles.action, (disabled || pressed) && styles.dimmed]}
      >
        <Text style={[styles.actionLabel, { color: colors.destructive, fontFamily: fontFamily.medium }]}>
          Sign out device
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 16, borderWidth: StyleSheet.hairlineWidth, padding: 16, gap: 4 },
  name: { fontSize: 15 },
  details: { fontSize: 13, lineHeight: 18 },
  action: { minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start' },
  actionLabel: { fontSize: 14 },
  dimmed: { opacity: 0.55 },
});
