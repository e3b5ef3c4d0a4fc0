/*
 * Wraps an editor in a screen with a title, a saving indicator, an error message and a guard
 * against losing changes. The header's back button and the navigation guard both go through
 * `attemptExit`, which flushes the form and leaves only if that succeeds. Otherwise the attempt is
 * kept in `pendingExit`, which opens a sheet to keep editing, retry or discard. Retry runs the
 * same attempt again, so success continues to where the user was going.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import { type PropsWithChildren, useState } from 'react';
import { Keyboard } from 'react-native';
import { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { SectionSaveState } from '@/brand-kit/data/useSectionForm';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { useCopy } from '@/i18n/useCopy';
import { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import type { Attempt } from '@/ui/hooks/useBlockedNavigation';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useLeaveGuard } from '@/ui/hooks/useLeaveGuard';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { ScreenScroll } from '@/ui/ScreenScroll';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';
import { kitContent } from './kitContent';

type Props = PropsWithChildren<{
  title: string;
  subtitle: string;
  onBack: () => void;
  /**
   * Without it there is nothing to flush: leaving works at once, and no error or indicator
   * appears.
   */
  save?: SectionSaveState;
  /**
   * Turn it off for editors whose content needs no room for the keyboard.
   */
  keyboardAvoiding?: boolean;
}>;

/** Each row of a sheet closes it anyway. */
const justClose = () => {};

/** The frame of a brand kit's editors. Saves when the user leaves, and asks what to do if that fails. */
export function EditorScaffold({ title, subtitle, onBack, save, keyboardAvoiding = true, children }: Props) {
  const copy = useCopy(getBrandSaveMobileCopy);
  // The texts about unsaved changes are shared with the notification preferences, so changing them
  // there changes this sheet too.
  const leaveCopy = useCopy(getNotificationPreferencesCopy);
  const { retry } = useCopy(getSafeErrorCopy);
  const failures = useCopy(getFailuresCopy);
  const { formatNumber } = useLocalization();
  const { colors } = useTheme();
  // Set while the sheet asks whether to discard unsaved changes.
  const [pendingExit, setPendingExit] = useState<Attempt>();
  // Asked after the flush, as the screen may have gone while it was running.
  const isShown = useIsStillActive();

  // An attempt brings its own `leave` and `stay`, so this code needn't know whether it came from
  // the header, the guard or the sheet.
  const [, attemptExit] = useSingleFlight(async ({ leave, stay }: Attempt) => {
    Keyboard.dismiss();
    // The flush has to finish before the decision, as its result says whether anything would be
    // left unsaved.
    const isSaved = save ? await save.flush() : true;
    // Without this, a late result could navigate away from a screen that the user has already
    // left.
    if (!isShown()) return;
    if (isSaved) return leave();
    // Tells the source of the attempt that it is off for now. `leave` is kept for the sheet, which
    // may still use it later.
    stay();
    setPendingExit({ leave, stay });
  });
  // The device keeps the unsaved changes, so a restart loses nothing.
  useLeaveGuard(save?.dirty ?? false, attemptExit, { isStoredOnDevice: true });

  // `tooLong` is a number that is put into the message. If it is missing or zero, an invalid form
  // is explained by the missing name.
  const invalidReason = save?.tooLong ? failures.tooLong(formatNumber(save.tooLong)) : copy.nameRequired;
  // Used by both the message on the page and the sheet, so they give the same reason.
  const problem = save?.invalid ? invalidReason : copy.failed;
  // Invalid input gets no retry here, and a disabled one in the sheet: the same input would be
  // refused again until the user edits it.
  const content = (
    <ScreenScroll contentContainerStyle={kitContent}>
      <Text size={13} color="mutedForeground" align="start">
        {subtitle}
      </Text>
      {save?.invalid || save?.failed ? (
        <ErrorState
          icon={CircleAlert}
          title={problem}
          retryLabel={retry}
          onRetry={save.invalid ? undefined : save.flush}
        />
      ) : null}
      {children}
    </ScreenScroll>
  );

  // Back from the header passes an empty `stay`, as no navigation was held up that would need to
  // be called off. Discard is disabled during a save, and leaves only if the screen is still
  // active and `discard` reports success.
  return (
    <ScreenFrame
      title={title}
      onBack={() => attemptExit({ leave: onBack, stay() {} })}
      actions={
        save?.saving ? (
          <ActivityIndicator size="small" color={colors.primary} accessibilityLabel={copy.saving} />
        ) : null
      }
    >
      {keyboardAvoiding ? <KeyboardAwareView>{content}</KeyboardAwareView> : content}
      <BottomSheet
        visible={pendingExit !== undefined}
        onClose={() => setPendingExit(undefined)}
        title={leaveCopy.unsaved}
        description={problem}
      >
        <SheetMenuRow label={leaveCopy.keepEditing} onPress={justClose} />
        <SheetMenuRow
          label={retry}
          disabled={save?.invalid}
          onPress={() => pendingExit && attemptExit(pendingExit)}
        />
        <SheetMenuRow
          destructive
          label={leaveCopy.discard}
          disabled={save?.saving}
          onPress={() => isShown() && save?.discard() && pendingExit?.leave()}
        />
      </BottomSheet>
    </ScreenFrame>
  );
}
