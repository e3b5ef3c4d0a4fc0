/*
 * Shows the signed-in user's notification settings and lets them be changed, saved or discarded.
 * The stored settings come from a query, the unsaved changes from a form kept on the device, and
 * the rest (a pending save or permission request, errors, the last result) from an editor store.
 * The form is shared with the editor through `SETTINGS_RECORD` and `SETTINGS_FORM`, so an edit
 * made in a section or a sheet goes to the editor and comes back here as `fields`. Leaving with
 * unsaved changes is held up until the user decides in a sheet.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';
import { useStore } from '@/services/createStore';
import { useAuth } from '@/services/session/AuthProvider';
import { centredColumn } from '@/ui/centredColumn';
import { Button } from '@/ui/controls/Button';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { useLeaveGuard } from '@/ui/hooks/useLeaveGuard';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { ListSpinner } from '@/ui/list/ListStates';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { ScreenScroll } from '@/ui/ScreenScroll';
import { PreferenceNotices } from '../components/PreferenceNotices';
import { PreferenceSections } from '../components/PreferenceSections';
import { type OpenSheet, PreferenceSheet } from '../components/PreferenceSheet';
import { notificationSettingsQuery } from '../data/notificationSettings';
import { hasNotificationEdits, type NotificationSettings } from '../data/preferenceRules';
import { getNotificationPreferencesCopy } from '../notificationPreferences.copy';
import { createPreferencesEditor, SETTINGS_FORM, SETTINGS_RECORD } from '../stores/preferencesEditor';

export function NotificationSettingsScreen() {
  const userId = useAuth().user?.id;
  // The key remounts everything below when the user changes. The editor is created once per mount
  // and bound to one user's query, so without the key it would go on reading and writing the
  // previous user's settings.
  return <NotificationPreferences key={userId ?? 'signed-out'} userId={userId} />;
}

function NotificationPreferences({ userId }: { userId?: string }) {
  const { t } = useLocalization();
  const { common, notifications: labels } = useCopy(getIosSurfaceLabelsCopy);
  const { settings } = useCopy(getNotificationCenterCopy);
  const copy = useCopy(getNotificationPreferencesCopy);
  const { data: stored, isError, isFetching, refetch } = useQuery(notificationSettingsQuery(userId));
  // The initialiser runs only at the first render, so the editor and its store survive later
  // renders. A change of `userId` alone wouldn't create a new one.
  const [editor] = useState(() => createPreferencesEditor(userId));
  const [sheet, setSheet] = useState<OpenSheet | null>(null);
  const state = useStore(editor.state);
  // `watchPermission` returns the function that stops watching, which the effect runs when the
  // screen unmounts.
  useEffect(() => editor.watchPermission(), [editor]);

  // The settings with the user's changes, which the device keeps until they are saved.
  const { fields } = useUnsentForm<Partial<NotificationSettings>>(
    SETTINGS_RECORD,
    SETTINGS_FORM,
    stored ?? {},
  );
  // Stays undefined until the settings are loaded, which hides the sections. With `email_mode:
  // 'all'` stored and `email_mode: 'off'` in `fields`, the screen shows 'off' and takes every
  // other setting from `stored`.
  const shown = stored && { ...stored, ...fields };
  const isUnsaved = stored !== undefined && hasNotificationEdits(stored, fields);
  const isSaving = state.pending === 'save';
  // A permission request counts as well, so the back button and the sheet are also disabled while
  // the system's question is open.
  const isPending = state.pending !== null;
  // During a save the button stays highlighted and shows its spinner. During a permission request
  // it is dimmed and disabled even if there are changes, because `save` would return without doing
  // anything.
  const isSaveHighlighted = (isUnsaved && !isPending) || isSaving;

  // The guard also holds during a save, when the changes may no longer differ from what is stored
  // but the result isn't known yet.
  useLeaveGuard(
    isUnsaved || isSaving,
    ({ leave, stay }) => {
      // Runs only once the user confirms in the sheet. The changes are dropped before leaving,
      // since the device would otherwise keep them and show them again on the next visit.
      const discard = () => {
        editor.discard();
        leave();
      };
      // `stay` brings the user back to this screen, if others are on top of it.
      stay();
      // While a save is running, the user is kept here without a question, because the changes are
      // already on their way and can't be discarded.
      if (!isSaving) setSheet({ kind: 'discard', title: copy.unsaved, leave: discard });
    },
    // The device keeps the changes, so a browser needn't ask before it closes the page.
    { isStoredOnDevice: true },
  );

  return (
    <ScreenFrame
      name={labels.title}
      backLabel={common.goBack}
      // `null` disables the back button.
      onBack={isPending ? null : undefined}
      actions={
        <Button
          pill
          label={t('actions.save')}
          accessibilityLabel={labels.saveSettings}
          textSize={14}
          {...(!isSaveHighlighted && { fill: 'inputSurface', color: 'mutedForeground', disabled: true })}
          disabledOpacity={1}
          busy={isSaving}
          spinnerReplaces="content"
          onPress={editor.save}
          style={styles.save}
        />
      }
    >
      {/* Outside the scroll view, so that the notices stay next to the save button. */}
      <View style={[centredColumn, styles.notices]}>
        <PreferenceNotices
          editor={editor}
          state={state}
          isPushWanted={shown?.push_enabled}
          isUnsaved={isUnsaved}
        />
      </View>
      <ScreenScroll contentContainerStyle={styles.content}>
        <View>
          <Text role="heading" size={32} lineHeight={42} weight="serif" align="start">
            {labels.title}
          </Text>
          {/* The space keeps the line's height, so that no row moves under the user's finger. */}
          <Text aria-live="polite" size={13} lineHeight={20} color="mutedForeground" align="start">
            {isUnsaved ? copy.unsaved : state.lastSave === 'succeeded' ? settings.saved : '\u00a0'}
          </Text>
        </View>
        {isError && <ErrorState title={copy.unavailable} retrying={isFetching} onRetry={() => refetch()} />}
        {shown && <PreferenceSections shown={shown} editor={editor} state={state} onOpen={setSheet} />}
        {!shown &&
          !isError &&
          (userId ? <ListSpinner /> : <SecondaryText align="start">{copy.unavailable}</SecondaryText>)}
      </ScreenScroll>
      <PreferenceSheet
        sheet={sheet}
        shown={shown}
        disabled={isPending}
        onEdit={editor.edit}
        onClose={() => setSheet(null)}
      />
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  save: { minWidth: 72, marginHorizontal: 6 },
  notices: { gap: 12, paddingHorizontal: 20 },
  content: { gap: 12, paddingHorizontal: 20, paddingBottom: 32 },
});
