/*
 * Turns the editor's state into error notices. Saving, push registration and permission are
 * checked independently, so several notices can show at once, and none shows if nothing applies.
 * Each button calls the editor, and the state it passes back decides which notices stay.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Settings from 'lucide-react-native/icons/settings';
import { useCopy } from '@/i18n/useCopy';
import { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';
import { ErrorState } from '@/ui/ErrorState';
import { isPushBlockedByOs, shouldShowPushDeniedNotice } from '../data/preferenceRules';
import { getNotificationPreferencesCopy } from '../notificationPreferences.copy';
import type { EditorState, PreferencesEditor } from '../stores/preferencesEditor';

type Props = { editor: PreferencesEditor; state: EditorState; isPushWanted?: boolean; isUnsaved: boolean };

/** Shows what has failed in the notification settings, with a button to fix it. */
export function PreferenceNotices({ editor, state, isPushWanted, isUnsaved }: Props) {
  const { settings } = useCopy(getNotificationCenterCopy);
  const copy = useCopy(getNotificationPreferencesCopy);
  const { permissionError } = state;
  // Any pending action marks these notices as retrying, whichever of them started it.
  const noticeProps = { icon: CircleAlert, retrying: state.pending !== null };
  // Takes precedence over the general permission failure below, so that at most one permission
  // notice shows. With push wanted but blocked by the system, it's true even when
  // `permissionError` is null, and the button opens the device settings.
  const isDenied = shouldShowPushDeniedNotice(
    permissionError,
    isPushBlockedByOs(state.permission),
    isPushWanted,
  );

  return (
    <>
      {state.lastSave === 'failed' && isUnsaved && (
        <ErrorState {...noticeProps} title={settings.saveFailed} onRetry={editor.save} />
      )}
      {state.registration === 'failed' && isPushWanted && (
        <ErrorState icon={CircleAlert} title={copy.pushFailed} onRetry={editor.registerPush} />
      )}
      {isDenied && (
        <ErrorState
          {...noticeProps}
          title={copy.permissionDenied}
          retryLabel={copy.openSettings}
          actionIcon={Settings}
          onRetry={editor.openDeviceSettings}
        />
      )}
      {permissionError === 'failed' && !isDenied && (
        <ErrorState {...noticeProps} title={copy.permissionFailed} onRetry={() => editor.togglePush(true)} />
      )}
    </>
  );
}
