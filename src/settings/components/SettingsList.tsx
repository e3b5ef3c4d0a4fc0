/*
 * Lists the settings as rows in three sections and shows the current value beside many of them. It
 * changes no setting itself: a tap is passed to the parent through a callback. Rows that lead to
 * another sheet or screen go through `closeAndRun`, which blocks further taps and lets the
 * surrounding sheet close first. Devices, export, sign-out and deletion call the parent directly.
 * Only the support row does its own work, by opening a mail draft.
 */
import AudioLines from 'lucide-react-native/icons/audio-lines';
import Bell from 'lucide-react-native/icons/bell';
import Download from 'lucide-react-native/icons/download';
import Globe from 'lucide-react-native/icons/globe';
import Inbox from 'lucide-react-native/icons/inbox';
import Layers from 'lucide-react-native/icons/layers';
import LifeBuoy from 'lucide-react-native/icons/life-buoy';
import LogOut from 'lucide-react-native/icons/log-out';
import Palette from 'lucide-react-native/icons/palette';
import Trash from 'lucide-react-native/icons/trash';
import Type from 'lucide-react-native/icons/type';
import User from 'lucide-react-native/icons/user';
import { useState } from 'react';
import { View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getOnboardingLanguage } from '@/i18n/languageCatalogue';
import { resolveUiLocale } from '@/i18n/locales';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { useNotifications } from '@/notifications/data/useNotifications';
import { showAlert } from '@/services/alerts';
import { mayIgnoreMailLinks, openWithSystem } from '@/services/device/pages/webPage';
import { settings } from '@/services/settings';
import { useProfile } from '@/services/user/profile';
import { useTheme } from '@/theme/ThemeProvider';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { normalizeGeminiLiveVoice } from '@/voice/engine/voiceCatalogue';
import { PROVIDER_NAMES, useLiveVoiceProvider } from '@/voice/ui/data/liveVoiceProvider';
import { getGeminiLiveVoiceDisplayName } from '@/voice/ui/data/voiceNames';
import { getSettingsCopy } from '../settings.copy';
import { settingsTexts } from '../settingsTexts.copy';
import { SettingsRow, SettingsSectionHeader } from './SettingsRows';

/**
 * Names the sheets that can follow the settings. `SettingsSheets` opens the one whose name it has
 * stored, so a new name also needs a sheet there. Without one, its row would close the settings
 * and open nothing.
 */
export type SubSheet = 'profile' | 'theme' | 'font' | 'language' | 'voice';

type Props = {
  isExporting: boolean;
  /** `onSheet` and `onRoute` are called after the settings sheet has closed. */
  onSheet: (sheet: SubSheet) => void;
  onRoute: (route: '/notifications' | '/notification-settings') => void;
  /**
   * This callback and the ones below run directly on the tap, while the settings are still open.
   * Whether and when to close them is up to the parent.
   */
  onDevices: () => void;
  onExport: () => void;
  onSignOut: () => void;
  onDelete: () => void;
};

export function SettingsList({
  isExporting,
  onSheet,
  onRoute,
  onDevices,
  onExport,
  onSignOut,
  onDelete,
}: Props) {
  // Kept whole, because its functions `themeName` and `fontStyle` share their names with the
  // current values that `useTheme` returns below.
  const copy = useCopy(getSettingsCopy);
  const { text } = copy;
  const uiText = useIosUiCopy(settingsTexts);
  const labels = useCopy(getIosSurfaceLabelsCopy);
  const { themeName, fontStyle } = useTheme();
  // The profile is undefined until it has loaded, hence the optional chaining below. Until then,
  // the profile row simply shows no name.
  const { data: profile } = useProfile();
  const { unseenInboxCount } = useNotifications();
  const { locale, formatNumber } = useLocalization();
  // With `open: true`, the provider would be requested each time the settings open.
  const { provider } = useLiveVoiceProvider({ open: false });
  // The row shows this voice only while the provider isn't "gpt-live". With GPT-Live it shows the
  // provider's name instead, since a Gemini voice wouldn't be heard in calls.
  const voice = normalizeGeminiLiveVoice(profile?.gemini_live_voice);
  const { select } = useSheetActions();
  // Goes only from false to true here. The rows accept taps again when the list is mounted anew,
  // so a new use of `closeAndRun` must really lead away from the settings.
  const [isLeaving, setLeaving] = useState(false);

  // Blocks the rows before it asks the sheet to close, so that a quick second tap can't start
  // another action. Use it for anything that must not open while the settings are still on screen.
  function closeAndRun(action: () => void) {
    setLeaving(true);
    select(action);
  }
  // Returns a handler, so `toSheet('theme')` in the markup only prepares the tap. The state
  // changes and the closing happen when the row is pressed.
  const toSheet = (sheet: SubSheet) => () => closeAndRun(() => onSheet(sheet));

  // On a phone without a mail program, this shows the address. On a computer, the row does.
  const writeToSupport = () =>
    openWithSystem(`mailto:${settings.supportEmail}`).catch(() =>
      showAlert(text('settings.contactSupport'), settings.supportEmail),
    );

  // A null value leaves a row with its label alone: an inbox with 0 unseen items passes null,
  // while 3 passes the number formatted for the locale. Section titles are put in capitals here,
  // because the header takes them as they are and derives its letter spacing from them.
  return (
    // While the sheet closes, its rows slide past the finger, and a second tap could hit "Sign out".
    <View style={isLeaving && { pointerEvents: 'none' }}>
      <SettingsSectionHeader first title={text('settings.account').toUpperCase()} />
      <SettingsRow
        icon={User}
        label={text('sidebar.editProfile')}
        value={profile?.display_name}
        onPress={toSheet('profile')}
      />
      <SettingsRow
        icon={Inbox}
        label={labels.notifications.inbox}
        value={unseenInboxCount > 0 ? formatNumber(unseenInboxCount) : null}
        onPress={() => closeAndRun(() => onRoute('/notifications'))}
      />
      <SettingsRow
        icon={Bell}
        label={labels.notifications.title}
        onPress={() => closeAndRun(() => onRoute('/notification-settings'))}
      />
      <SettingsRow
        icon={Download}
        label={text('sidebar.downloadData')}
        value={isExporting ? text('sidebar.exporting') : null}
        onPress={onExport}
      />

      <SettingsSectionHeader title={text('settings.personalization').toUpperCase()} />
      <SettingsRow
        icon={Palette}
        label={text('settings.theme')}
        value={copy.themeName(themeName)}
        onPress={toSheet('theme')}
      />
      <SettingsRow
        icon={Type}
        label={text('settings.fontSettings')}
        value={copy.fontStyle(fontStyle).name}
        onPress={toSheet('font')}
      />
      <SettingsRow
        icon={Globe}
        label={text('settings.language')}
        value={getOnboardingLanguage(resolveUiLocale(profile?.preferred_language)).nativeName}
        onPress={toSheet('language')}
      />
      <SettingsRow
        icon={AudioLines}
        label={text('settings.liveVoice')}
        value={
          provider === 'gpt-live' ? PROVIDER_NAMES[provider] : getGeminiLiveVoiceDisplayName(locale, voice)
        }
        onPress={toSheet('voice')}
      />
      <SettingsRow icon={Layers} label={text('settings.devices')} onPress={onDevices} />

      <SettingsSectionHeader title={uiText('SUPPORT')} />
      <SettingsRow
        icon={LifeBuoy}
        label={text('settings.contactSupport')}
        value={mayIgnoreMailLinks() ? settings.supportEmail : null}
        onPress={writeToSupport}
      />
      <SettingsRow
        icon={LogOut}
        label={text('actions.signOut')}
        destructive
        showChevron={false}
        onPress={onSignOut}
      />
      <SettingsRow
        icon={Trash}
        label={text('settings.deleteAccount')}
        destructive
        showChevron={false}
        onPress={onDelete}
      />
    </View>
  );
}
