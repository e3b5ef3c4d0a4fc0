import { StyleSheet, View } from 'react-native';
import type { SignedInDevice } from '@/services/deviceSessions/deviceStatus';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

const KINDS: Record<string, string> = { mobile: 'Mobile app', desktop: 'Desktop app · not counted' };

type Props = { device: SignedInDevice; disabled: boolean; onSignOut: (device: SignedInDevice) => void };

export function DeviceCard({ device, disabled, onSignOut }: Props) {
  const { colors } = useTheme();
  const lastSeen = new Date(device.last_seen_at).toLocaleString();
  return (
    <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <Text weight="semiBold">
        {device.name}
        {device.current && ' · This device'}
      </Text>
      <Text size={13} lineHeight={18} color="mutedForeground">
        {`${KINDS[device.kind] ?? 'Web'} · Last active ${lastSeen}`}
      </Text>
      <Pressable
        accessibilityLabel={`Sign out device ${device.name}`}
        disabled={disabled}
        onPress={() => onSignOut(device)}
        disabledOpacity={0.55}
        style={styles.action}
      >
        <Text size={14} weight="medium" color="destructive">
          Sign out device
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 16, borderWidth: StyleSheet.hairlineWidth, padding: 16, gap: 4 },
  action: { minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start' },
});
