/*
 * Draws a bottom sheet with one card that follows the state of the calendar link.
 * MeetingSettingsModal supplies the sheet and the card, while CalendarConnect reads the connection
 * hook and returns the first state that matches: loading, unknown, syncing, not linked, linked.
 * Where the calendar can't be linked from here, LinkOnPhone takes the place of the connect rows
 * and polls for a link made elsewhere. Changes go through the hook's functions, and the card is
 * drawn again from what the hook then returns.
 */
import Calendar from 'lucide-react-native/icons/calendar';
import Check from 'lucide-react-native/icons/check';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import Smartphone from 'lucide-react-native/icons/smartphone';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { StepTile } from '@/meetings/components/StepControls';
import { type CalendarProvider, canLinkCalendar } from '@/meetings/data/calendar/authorization';
import {
  isSyncingStatus,
  useCalendarConnection,
  usePollCalendarConnection,
} from '@/meetings/data/calendar/connection';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { showAlert } from '@/services/alerts';
import { useEnterpriseFeatureAllowed } from '@/services/user/userInit';
import { SettingsSectionHeader } from '@/settings/components/SettingsRows';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { ListRow } from '@/ui/controls/ListRow';
import { Divider } from '@/ui/Divider';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { ListFailure } from '@/ui/list/ListStates';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { getMeetingSettingsCopy } from '../meetingSettings.copy';

/** Links the calendar, and sets whether its meetings are recorded automatically. */
export function MeetingSettingsModal(sheet: { visible: boolean; onClose: () => void }) {
  const copy = useCopy(getMeetingSettingsCopy);
  const { colors } = useTheme();
  return (
    <BottomSheet {...sheet} title={copy.title}>
      <SettingsSectionHeader first title={copy.calendarIntegration.toUpperCase()} />
      <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
        <CalendarConnect />
      </View>
    </BottomSheet>
  );
}

/**
 * The order of the early returns matters. The last return reads `connection` without a null check,
 * which holds only because the `!connection` branch has already returned.
 */
function CalendarConnect() {
  const copy = useCopy(getMeetingSettingsCopy);
  const uiText = useIosUiCopy(meetingTexts);
  const { colors } = useTheme();
  const isCompact = useIsCompact();
  // This only chooses between the toggle and a line of text. The linked account and the disconnect
  // row are shown either way.
  const mayRecord = useEnterpriseFeatureAllowed('meetings');
  const { connection, ...calendarConnection } = useCalendarConnection();
  // The provider whose row was pressed last. `isConnecting` is shared by both rows, so this
  // decides which of them gets the spinner. It needn't be cleared afterwards, since the spinner
  // also depends on `isConnecting`.
  const [chosen, setChosen] = useState<CalendarProvider | null>(null);
  const spinner = <ActivityIndicator color={colors.primary} />;

  // A plain function that returns a row, not a component, so it can read the hook values above.
  // After a press on Google, both rows are disabled until connecting is over, but only the Google
  // row shows the spinner.
  const connectRow = (provider: CalendarProvider, label: string, description: string) => (
    <ListRow
      icon={<StepTile icon={Calendar} />}
      label={label}
      description={description}
      trailing={calendarConnection.isConnecting && chosen === provider ? spinner : null}
      disabled={calendarConnection.isConnecting}
      busy={calendarConnection.isConnecting}
      onPress={() => {
        setChosen(provider);
        calendarConnection.connect(provider);
      }}
      style={styles.tall}
    />
  );

  // Only the destructive button calls `disconnect`. Cancel has no handler, so the link stays as it
  // is.
  const askToDisconnect = () =>
    showAlert(copy.disconnectTitle, copy.disconnectBody, [
      { text: copy.cancel, style: 'cancel' },
      { text: copy.disconnect, style: 'destructive', onPress: calendarConnection.disconnect },
    ]);

  if (calendarConnection.isLoading) return <View style={[styles.tall, styles.centred]}>{spinner}</View>;

  // An unknown state is not the same as no link. If this came after the check for a missing
  // connection, a failed load could bring up the connect rows for a calendar that is already
  // linked.
  if (calendarConnection.isUnknown) return <ListFailure source={calendarConnection} failedAction="load" />;

  // Checked before `isConnected`, so a connection that is syncing gets this row whatever that flag
  // says. The toggle and the disconnect row aren't offered in the meantime.
  if (connection && isSyncingStatus(connection.status)) {
    return (
      <ListRow
        icon={<StepTile icon={RefreshCw} />}
        label={copy.syncing}
        description={connection.oauth_email}
        trailing={spinner}
        style={styles.tall}
      />
    );
  }

  // A connection can be present without counting as connected. In that case too, the user is
  // offered to link a calendar again.
  if (!connection || !calendarConnection.isConnected) {
    if (!canLinkCalendar) return <LinkOnPhone />;
    return (
      <>
        {connectRow('google', copy.connectGoogle, copy.autoRecord)}
        <Divider />
        {connectRow('microsoft', copy.connectMicrosoft, 'Outlook / Microsoft 365')}
      </>
    );
  }

  // The names differ between the two directions: a calendar is linked with the provider
  // 'microsoft', but a linked one is recognised by the platform 'outlook'. Any other platform is
  // labelled Google.
  return (
    <>
      <ListRow
        icon={<StepTile icon={Check} color="success" fill={withAlpha(colors.success, 0.12)} />}
        label={copy.connected(connection.platform === 'outlook' ? 'Outlook' : 'Google')}
        description={connection.oauth_email}
        style={styles.tall}
      />
      <Divider />
      {mayRecord ? (
        <ListRow
          label={copy.autoRecordMeetings}
          stacked={isCompact}
          toggle={{
            value: connection.auto_record_enabled,
            // The switch has no state of its own. It shows `auto_record_enabled` from the
            // connection, and a change sends just that one field.
            onValueChange: (auto_record_enabled) =>
              calendarConnection.updateSettings({ auto_record_enabled }),
          }}
          style={styles.setting}
        />
      ) : (
        <ListRow
          label={uiText('Auto-record is off for this organization')}
          labelProps={{ color: 'mutedForeground', weight: 'regular' }}
          style={styles.setting}
        />
      )}
      <Divider />
      <ListRow
        destructive
        icon={X}
        label={calendarConnection.isDisconnecting ? copy.disconnecting : copy.disconnect}
        disabled={calendarConnection.isDisconnecting}
        busy={calendarConnection.isDisconnecting}
        onPress={askToDisconnect}
      />
    </>
  );
}

/** Shown in browsers, which can't link a calendar themselves. */
function LinkOnPhone() {
  const copy = useCopy(getMeetingSettingsCopy);
  // Called in this small component instead of in CalendarConnect, because a hook can't be called
  // conditionally. This way the polling lasts only as long as the row is shown, and ends once a
  // new state replaces it.
  usePollCalendarConnection();
  return (
    <ListRow
      icon={<StepTile icon={Smartphone} />}
      label={copy.linkOnPhone}
      labelProps={{ size: 14, lineHeight: 20, weight: 'regular' }}
      style={styles.tall}
    />
  );
}

/**
 * These are minimum heights, so rows can still grow with larger text. The loading state shares
 * `tall` with the rows that follow it, which keeps the card from starting out lower than one row.
 */
const styles = StyleSheet.create({
  card: { marginHorizontal: 12, marginBottom: 8, borderRadius: 14, borderWidth: 1 },
  tall: { minHeight: 64 },
  setting: { minHeight: 56 },
  centred: { justifyContent: 'center' },
});
