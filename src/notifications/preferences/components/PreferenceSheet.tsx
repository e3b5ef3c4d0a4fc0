/*
 * Shows one sheet for three purposes, chosen by `kind`: picking an option, setting a quiet time,
 * or confirming that changes are dropped. Choices and times go out through `onEdit` as a partial
 * record with the one field that changed; the sheet keeps nothing itself. With `sheet` null, the
 * bottom sheet is still rendered but not visible.
 */
import Check from 'lucide-react-native/icons/check';
import { useCopy } from '@/i18n/useCopy';
import { TimePicker } from '@/services/device/screen/TimePicker';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import type { ChoiceField } from '../data/preferenceChoices';
import {
  DEFAULT_QUIET_TIMES,
  formatQuietTime,
  type NotificationSettings,
  parseQuietTime,
  type QuietTimeField,
  quietHoursPickerAction,
} from '../data/preferenceRules';
import { getNotificationPreferencesCopy } from '../notificationPreferences.copy';

/**
 * `kind` decides which further fields exist. For `choice`, the keys of `options` are the values to
 * save and the texts are their labels.
 */
export type OpenSheet = { title: string } & (
  | { kind: 'discard'; leave: () => void }
  | { kind: 'choice'; field: ChoiceField; options: Record<string, string> }
  | { kind: 'time'; field: QuietTimeField }
);

type Editing = {
  shown?: NotificationSettings;
  disabled: boolean;
  onEdit: (fields: Partial<NotificationSettings>) => void;
};

/** For menu rows, which close their sheet themselves. */
const justClose = () => {};

/** For one notification setting, or the question whether to discard the changes. */
export function PreferenceSheet({
  sheet,
  onClose,
  ...editing
}: Editing & { sheet: OpenSheet | null; onClose: () => void }) {
  const copy = useCopy(getNotificationPreferencesCopy);
  // A choice is passed on as its option's key, so picking "Digest only" for `email_mode` gives `{
  // email_mode: 'digest' }`. The time sheet has a Done row, as setting a time doesn't close it.
  return (
    <BottomSheet visible={sheet !== null} title={sheet?.title} onClose={onClose}>
      {sheet?.kind === 'choice' &&
        Object.entries(sheet.options).map(([value, label]) => (
          <SheetMenuRow
            key={value}
            label={label}
            selected={value === editing.shown?.[sheet.field]}
            onPress={() => editing.onEdit({ [sheet.field]: value })}
          />
        ))}
      {sheet?.kind === 'time' && (
        <>
          <QuietTimePicker {...editing} field={sheet.field} label={sheet.title} />
          <SheetMenuRow label={copy.done} icon={Check} onPress={justClose} />
        </>
      )}
      {sheet?.kind === 'discard' && (
        <>
          <SheetMenuRow label={copy.keepEditing} onPress={justClose} />
          <SheetMenuRow label={copy.discard} destructive onPress={sheet.leave} />
        </>
      )}
    </BottomSheet>
  );
}

function QuietTimePicker({
  shown,
  field,
  label,
  disabled,
  onEdit,
}: Editing & { field: QuietTimeField; label: string }) {
  const { colorMode, colors, fontFamily } = useTheme();
  const { close } = useSheetActions();
  // A missing or malformed time opens the picker at the default, 22:00 for the start and 08:00 for
  // the end. This alone edits nothing until the picker reports a time.
  const time = parseQuietTime(shown?.[field], DEFAULT_QUIET_TIMES[field]);

  // A dismissed picker closes the whole sheet, while a chosen time leaves it open for more
  // changes: five past seven in the morning is passed on as "07:05". Events without a usable date
  // do nothing.
  function handlePickerEvent(eventType: string, date?: Date) {
    const action = quietHoursPickerAction(eventType, date);
    if (action === 'close') close();
    if (action === 'set' && date) onEdit({ [field]: formatQuietTime(date) });
  }

  return (
    <TimePicker
      label={label}
      value={time}
      disabled={disabled}
      look={{ colorMode, color: colors.foreground, fill: colors.inputSurface, fontFamily: fontFamily.medium }}
      onEvent={handlePickerEvent}
      renderOpener={(open) => (
        <Button
          label={formatQuietTime(time)}
          fill="inputSurface"
          color="foreground"
          textSize={28}
          disabled={disabled}
          onPress={open}
          style={{ margin: 12 }}
        />
      )}
    />
  );
}
