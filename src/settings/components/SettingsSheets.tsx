/*
 * Hosts the settings sheet and everything that opens from it: the sheets for profile, theme, font,
 * language and voice, the confirmation questions and the deletion dialog. The list reports taps,
 * and this component turns them into state, navigation or a question. One state value names the
 * open sub-sheet, so two can't be open at once. Export and deletion run as single flights, and
 * their busy flags return to the list and the dialog.
 */
import { router } from 'expo-router';
import { useCopy } from '@/i18n/useCopy';
import { describeUnsentWork } from '@/services/describeUnsentWork';
import { openDevices } from '@/services/deviceSessions/deviceSessions';
import { useAuth } from '@/services/session/AuthProvider';
import { useProfile } from '@/services/user/profile';
import { RenameDialog } from '@/ui/dialog/RenameDialog';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { useStateResetOnLeave } from '@/ui/hooks/useStateResetOnLeave';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { deleteAccount } from '../data/deleteAccount';
import { exportData } from '../data/exportData';
import { askToConfirm, showMessage } from '../data/settingsAlerts';
import { getSettingsCopy } from '../settings.copy';
import { FontSelector } from './appearance/FontSelector';
import { ThemeSelector } from './appearance/ThemeSelector';
import { LanguageSelector } from './LanguageSelector';
import { LiveVoiceSheet } from './LiveVoiceSheet';
import { EditProfileModal } from './profile/EditProfileModal';
import { SettingsFooter } from './SettingsFooter';
import { SettingsList, type SubSheet } from './SettingsList';
import { useLanguageChange } from './useLanguageChange';

type Props = { visible: boolean; onClose: () => void; onNavigateAway?: () => void };

export function SettingsSheets({ visible, onClose, onNavigateAway }: Props) {
  const { text } = useCopy(getSettingsCopy);
  const { signOut } = useAuth();
  const { data: profile } = useProfile();
  // Holds a single name, not a flag for each sheet. The list sets it only after the settings have
  // closed, so the sub-sheet doesn't open over them.
  const [subSheet, setSubSheet] = useStateResetOnLeave<SubSheet | null>(null);
  const [isConfirmingDeletion, setConfirmingDeletion] = useStateResetOnLeave(false);

  const sheetProps = (name: SubSheet) => ({
    isOpen: subSheet === name,
    // Closes only this sheet: when a save ends, another one may already be open.
    onClose: () => setSubSheet((open) => (open === name ? null : open)),
  });
  const [isSavingLanguage, handleLanguageChange] = useLanguageChange(sheetProps('language').onClose);
  const [isExporting, runExport] = useSingleFlight(exportData);
  // The dialog stays open with `saving` set while this runs. `deleteAccount` receives the text the
  // user typed, the callback that closes the dialog, and `signOut`.
  const [isDeleting, runDeletion] = useSingleFlight((typed: string) =>
    deleteAccount(typed, { onDeleted: () => setConfirmingDeletion(false), signOut }),
  );

  // The export row still takes taps during an export. Without this check, a tap would ask for
  // confirmation again although an export is already running.
  function handleExportData() {
    if (!isExporting)
      askToConfirm('sidebar.downloadData', 'export.description', 'export.action', { onPress: runExport });
  }

  function handleSignOut() {
    const button = {
      style: 'destructive',
      onPress() {
        // The settings close before the sign-out starts, so a failure can't be shown in them and
        // appears as a separate message.
        onClose();
        signOut().catch(() => showMessage('common.error', 'signOut.failed'));
      },
    } as const;
    // `describeUnsentWork` is called at each tap, so the question reflects the state at that
    // moment and not that of the last render.
    askToConfirm('actions.signOut', 'signOut.description', 'actions.signOut', button, describeUnsentWork());
  }

  // Deletion takes two steps: this question, and then a dialog in which the user types a phrase.
  // Confirming the question only opens the dialog, and nothing is deleted until `runDeletion`.
  function handleDeleteAccount() {
    if (isDeleting) return;
    askToConfirm('settings.deleteAccount', 'delete.description', 'delete.continue', {
      style: 'destructive',
      onPress: () => setConfirmingDeletion(true),
    });
  }

  // The sub-sheets stand beside the settings sheet, not inside it, because they open after it has
  // closed. For the same reason, they don't depend on `visible`.
  return (
    <>
      {/*
       * On iOS, the dialog below can't open next to a sheet's own window. `avoidKeyboard` renders this sheet in the
       * app's window.
       */}
      <BottomSheet
        avoidKeyboard
        bounces
        handleWidth={34}
        visible={visible}
        title={text('settings.title')}
        closeLabel={text('a11y.closeSettings')}
        onClose={onClose}
      >
        <SettingsList
          isExporting={isExporting}
          onSheet={setSubSheet}
          onRoute={(route) => {
            // The callback is optional, and the route opens without it too. The list has already
            // closed the sheet by now, so `onClose` isn't called here.
            onNavigateAway?.();
            router.push(route);
          }}
          onDevices={() => {
            // The list calls this while the settings are still open, unlike `onRoute`, so they
            // have to be closed here.
            onClose();
            openDevices();
          }}
          onExport={handleExportData}
          onSignOut={handleSignOut}
          onDelete={handleDeleteAccount}
        />
        <SettingsFooter />
      </BottomSheet>

      <EditProfileModal {...sheetProps('profile')} />
      <ThemeSelector {...sheetProps('theme')} />
      <FontSelector {...sheetProps('font')} />
      <LanguageSelector
        {...sheetProps('language')}
        value={profile?.preferred_language}
        isSaving={isSavingLanguage}
        onChange={handleLanguageChange}
      />
      <LiveVoiceSheet {...sheetProps('voice')} />
      {isConfirmingDeletion && (
        <RenameDialog
          visible
          title={text('delete.confirmTitle')}
          message={text('delete.confirmDescription')}
          // The user types the confirmation phrase here, not a name.
          initialValue=""
          placeholder={text('delete.confirmationPhrase')}
          confirmLabel={text('settings.deleteAccount')}
          cancelLabel={text('actions.cancel')}
          confirmTone="destructive"
          saving={isDeleting}
          onConfirm={runDeletion}
          onCancel={() => setConfirmingDeletion(false)}
        />
      )}
    </>
  );
}
