/*
 * Shows the account's devices in a window above the app and lets the user sign them out, admit
 * this device or leave the account. What it displays comes from the `deviceSessions` store. The
 * buttons call that service's functions or the auth provider, and the sheet renders again when the
 * store changes. It has two modes: opened by the user it can be closed, and when the service
 * refuses this device it appears by itself and stays.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from '@/services/createStore';
import { describeUnsentWork } from '@/services/describeUnsentWork';
import { platformAlert } from '@/services/device/screen/platformAlert';
import { TopWindow } from '@/services/device/screen/TopWindow';
import {
  admitDevice,
  closeDevices,
  deviceSessions,
  refreshDevices,
  revokeDevice,
} from '@/services/deviceSessions/deviceSessions';
import {
  type DeviceSessionStatus,
  deviceLimitMessage,
  deviceSessionLimit,
  type SignedInDevice,
} from '@/services/deviceSessions/deviceStatus';
import { lookUp } from '@/services/parse';
import { useAuth } from '@/services/session/AuthProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useAppFontsReady } from '../AppFontsProvider';
import { DeviceCard } from './DeviceCard';

/**
 * Headings for refusal codes. A code without an entry falls back to the neutral heading.
 */
const HEADINGS: Record<string, string> = {
  DEVICE_SESSION_REVOKED: 'Device signed out',
  DEVICE_LIMIT_REACHED: 'You’re signed in elsewhere',
};

/**
 * Returns the small print about the device limit, or null if there is nothing to say. The
 * exemption is checked first, so it is mentioned whether or not the device is allowed.
 */
function limitNote(status: DeviceSessionStatus) {
  if (status.exempt) return 'Platform admin · No device limit';
  const limit = deviceSessionLimit(status);
  // While the device is refused, `deviceLimitMessage` already fills the paragraph above. A missing
  // limit or one of 0 gives no note either.
  if (!status.allowed || !limit) return null;
  return `You can be signed in on ${limit} devices at a time, browsers and phones in any mix. The desktop app and Chrome extension don’t count.`;
}

/**
 * Lists the devices on which the account is signed in. While the service refuses this device, the sheet can't be
 * closed. Its texts are English, because it is outside the localization provider.
 */
export function SignedInDevicesSheet() {
  const { status, error, sheetOpen, busy } = useStore(deviceSessions);
  const { signOutCurrentDevice } = useAuth();
  const { colors } = useTheme();
  const insets = useSafeAreaInsets();
  const fontsReady = useAppFontsReady();

  // Compared with `false` on purpose: until a status has arrived this is undefined, which must not
  // block the app.
  const blocked = status?.allowed === false;
  // A revoked device is offered neither "Use this device" nor a refresh, which leaves signing out
  // of the account below the list.
  const revoked = status?.code === 'DEVICE_SESSION_REVOKED';
  // While blocked, the window gets no close handler, and the "Done" button is left out as well.
  const close = blocked ? undefined : closeDevices;
  const heading = lookUp(HEADINGS, status?.code) ?? 'Signed-in devices';
  // Shared by the sheet's own buttons. While a request is running, all of them are disabled,
  // "Done" included, and so are those on the device cards.
  const button = { disabled: busy, style: styles.button };
  const note = status && limitNote(status);

  // A failed sign-out is already logged. The sheet stays open, so that the user can try again.
  const signOutThisDevice = () => signOutCurrentDevice().catch(() => {});

  // Revoking happens at the service. If the revoked device is this one, the local session has to
  // end too, but only once the response confirms the revocation. Without that code the user stays
  // signed in here.
  async function revokeListedDevice(device: SignedInDevice) {
    const response = await revokeDevice(device.id);
    if (device.current && response?.code === 'DEVICE_SESSION_REVOKED') await signOutThisDevice();
  }

  // Empty parts are dropped before joining, so a message without a second part doesn't end in a
  // blank paragraph. Cancelling has no handler and changes nothing.
  const askToSignOut = (title: string, message: string[], signOut: () => unknown) =>
    platformAlert(title, message.filter(Boolean).join('\n\n'), [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Sign out', style: 'destructive', onPress: signOut },
    ]);

  // Unsent work is mentioned only for the current device. For another one, the message is just the
  // first paragraph.
  const confirmSignOut = (device: SignedInDevice) =>
    askToSignOut(
      'Sign out this device?',
      [
        'It will need to sign in again. Your saved work stays in your account.',
        device.current ? describeUnsentWork('en') : '',
      ],
      () => revokeListedDevice(device),
    );

  /** Asks first only if unsent work would be lost or left behind. */
  function signOutOfAccount() {
    const unsent = describeUnsentWork('en');
    if (unsent) askToSignOut('Sign out of this account?', [unsent], signOutThisDevice);
    else void signOutThisDevice();
  }

  // A refusal shows the sheet even if `sheetOpen` is false. This return has to stay below the
  // hooks, which must run on every render.
  if (!fontsReady || !(blocked || sheetOpen)) return null;
  return (
    <TopWindow label={heading} onRequestClose={close}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={{ backgroundColor: colors.background }}
        contentContainerStyle={[
          styles.content,
          { paddingTop: insets.top + 32, paddingBottom: insets.bottom + 24 },
        ]}
      >
        <Text role="heading" size={32} lineHeight={38} weight="serif">
          {heading}
        </Text>
        <Text lineHeight={22} color="mutedForeground">
          {blocked ? deviceLimitMessage(status) : 'See where you’re signed in.'}
        </Text>
        {note && (
          <Text size={13} lineHeight={19} color="mutedForeground">
            {note}
          </Text>
        )}
        <View style={styles.spinner}>{busy && <ActivityIndicator color={colors.primary} />}</View>
        {error !== '' && (
          <Text role="alert" lineHeight={22} weight="medium" color="destructive">
            {error}
          </Text>
        )}
        <View style={styles.devices}>
          {status?.devices?.map((device) => (
            <DeviceCard key={device.id} device={device} disabled={busy} onSignOut={confirmSignOut} />
          ))}
        </View>
        {!revoked &&
          (blocked ? (
            <Button {...button} label="Use this device" onPress={admitDevice} />
          ) : (
            <Button {...button} label="Refresh devices" variant="secondary" onPress={refreshDevices} />
          ))}
        {!blocked && <Button {...button} label="Done" onPress={close} />}
        <Button
          {...button}
          label="Sign out of this account"
          variant="plain"
          color="destructive"
          onPress={signOutOfAccount}
        />
      </ScrollView>
    </TopWindow>
  );
}

/**
 * The spinner's row keeps its height of 20 while empty, so the list below doesn't jump when a
 * request starts or ends.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, width: '100%', maxWidth: 560, alignSelf: 'center', paddingHorizontal: 24, gap: 12 },
  devices: { gap: 10, marginBottom: 12 },
  button: { minHeight: 48, borderRadius: 14 },
  spinner: { height: 20, justifyContent: 'center' },
});
