/*
 * Shows one signed-in device with its name, kind, last activity and a button to sign it out. The
 * card neither asks for confirmation nor calls the service: it hands the whole device to
 * `onSignOut` and leaves the rest to its parent.
 */
import { StyleSheet, View } from 'react-native';
import type { SignedInDevice } from '@/services/deviceSessions/deviceStatus';
import { lookUp } from '@/services/parse';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';

/**
 * A kind without an entry is shown as "Web".
 */
const KINDS: Record<string, string> = { mobile: 'Mobile app', desktop: 'Desktop app · not counted' };

type Props = { device: SignedInDevice; disabled: boolean; onSignOut: (device: SignedInDevice) => void };

/**
 * The button's accessibility label includes the device's name, as the visible labels in a list of
 * cards are all alike.
 */
export function DeviceCard({ device, disabled, onSignOut }: Props) {
  const { colors } = useTheme();
  // Without arguments, this uses the runtime's own locale and time zone.
  const lastSeen = new Date(device.last_seen_at).toLocaleString();
  return (
    <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <Text weight="semiBold">
        {device.name}
        {device.current && ' · This device'}
      </Text>
      <Text size={13} lineHeight={18} color="mutedForeground">
        {`${lookUp(KINDS, device.kind) ?? 'Web'} · Last active ${lastSeen}`}
      </Text>
      <Button
        variant="plain"
        label="Sign out device"
        accessibilityLabel={`Sign out device ${device.name}`}
        textSize={14}
        weight="medium"
        color="destructive"
        disabled={disabled}
        onPress={() => onSignOut(device)}
        style={styles.action}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 16, borderWidth: StyleSheet.hairlineWidth, padding: 16, gap: 4 },
  action: { alignSelf: 'flex-start', paddingHorizontal: 0 },
});
