/*
 * Shows a variable's date or time as a line and opens a picker beneath it. The parent decides
 * whether the picker is open, and the picker exists only while it is, so its state starts afresh
 * with each opening. A choice travels from the platform picker through `Picker`, is converted to
 * the variable's text in `Pickers`, and is stored by `onChange`. A variable with both parts goes
 * through two pickers, first the day and then the time.
 */
import Calendar from 'lucide-react-native/icons/calendar';
import Clock from 'lucide-react-native/icons/clock';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatLocaleDate } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { toCalendarDay } from '@/services/calendarDays';
import { picksInDialog, TimePicker } from '@/services/device/screen/TimePicker';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { atTimeOf, dateBoundsOf, readClockTime, readMoment, toClockTime } from '../data/variableValues';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { PickerLine } from './InputLine';
import type { InputProps } from './inputProps';

/**
 * The placeholders are copy keys, and `as const` keeps them as literal types. A null format skips
 * the formatting.
 */
const KINDS = {
  date: { icon: Calendar, placeholder: 'variable.selectDate', format: { dateStyle: 'medium' } },
  // The value is shown as stored, such as "09:05".
  time: { icon: Clock, placeholder: 'variable.selectTime', format: null },
  datetime: {
    icon: Clock,
    placeholder: 'variable.selectDateTime',
    format: { dateStyle: 'medium', timeStyle: 'short' },
  },
} as const;

type Kind = keyof typeof KINDS;

/** An input for a date, a time, or both, one after the other. */
export function MomentInput(props: InputProps & { kind: Kind }) {
  const { kind, label, value, isPicking, onPicking } = props;
  const { intlLocale } = useLocalization();
  const { text } = useCopy(getRecipeDetailCopy);
  const { icon, placeholder, format } = KINDS[kind];
  // If this gives nothing, as it does for a time, the line falls back to the stored text.
  const formatted = format && formatLocaleDate(intlLocale, readMoment(value), format);

  return (
    <>
      <PickerLine
        icon={icon}
        label={label}
        chosen={formatted || value}
        placeholder={text(placeholder)}
        expanded={isPicking}
        onPress={() => onPicking(!isPicking)}
      />
      {isPicking && (
        // Scrolls the screen to the picker, as to a focused field. A dialog doesn't need that.
        <View onLayout={picksInDialog ? undefined : props.onFocus}>
          <Pickers {...props} />
        </View>
      )}
    </>
  );
}

function Pickers({ kind, variable, label, value, onChange, onPicking }: InputProps & { kind: Kind }) {
  // Fixed when the picker opens. The stored value changes with each choice, and the start must not
  // move along with it. An empty or unreadable value starts at the current moment.
  const [start] = useState(() => (kind === 'time' ? readClockTime(value) : readMoment(value)) ?? new Date());
  // Set once the day of a date with time is confirmed; until then the first step is shown.
  const [day, setDay] = useState<Date>();

  // Closing undoes nothing, as choices already reported remain stored.
  const close = () => onPicking(false);
  /** `write` converts the choice to the variable's value. It is stored at once, as the user may not press "Done". */
  const pickerProps = (write: (moment: Date) => string) => ({
    label,
    start,
    onChange: (moment: Date) => onChange(write(moment)),
    onDone: close,
    onDismiss: close,
  });

  if (kind === 'time') return <Picker {...pickerProps(toClockTime)} mode="time" />;
  if (kind === 'date')
    return <Picker {...pickerProps(toCalendarDay)} {...dateBoundsOf(variable)} mode="date" />;
  // Only a variable with both parts gets here. With 3 May, 09:30 as the start, choosing 7 May
  // stores 7 May, 09:30.
  if (!day) {
    // The day is stored with the earlier time. "Done" then shows the picker for the time.
    const write = (date: Date) => atTimeOf(date, start).toISOString();
    // The two steps have different keys, so React creates a new `Picker` for the second one
    // instead of reusing the draft of the first. `onDone` follows the spread and thereby replaces
    // closing with the move to the time.
    return (
      <Picker
        key="day"
        {...pickerProps(write)}
        mode="date"
        onDone={(date) => setDay(atTimeOf(date, start))}
      />
    );
  }
  // `start` replaces the one from the spread. `day` already carries the earlier time, so this
  // picker opens at that time, and "Done" closes it.
  return (
    <Picker
      key="time"
      {...pickerProps((time) => atTimeOf(day, time).toISOString())}
      mode="time"
      start={day}
    />
  );
}

/**
 * `onDone` receives the final moment, while `onDismiss` means the user left without choosing.
 */
type PickerProps = {
  label: string;
  mode: 'date' | 'time';
  start: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  onChange: (moment: Date) => void;
  onDone: (moment: Date) => void;
  onDismiss: () => void;
};

/** Android's dialog reports only the final choice. Other pickers report every change, and stay open until "Done". */
function Picker({ start, onChange, onDone, onDismiss, ...picker }: PickerProps) {
  const { colorMode, colors, fontFamily } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  const { minimumDate, maximumDate } = picker;
  // Compares calendar days, so any hour on the first or last allowed day is within the bounds. A
  // moment within them is returned as the same object, which `handleEvent` relies on.
  const withinBounds = (moment: Date) => {
    if (minimumDate && toCalendarDay(moment) < toCalendarDay(minimumDate)) return minimumDate;
    return maximumDate && toCalendarDay(moment) > toCalendarDay(maximumDate) ? maximumDate : moment;
  };
  // A start outside the bounds is moved to the nearer one. That isn't stored until the user picks
  // something or presses "Done".
  const [draft, setDraft] = useState(() => ({ moment: withinBounds(start), isUsable: true }));

  // Stores before finishing, so "Done" without any change still saves the moment on display.
  function choose(moment: Date) {
    onChange(moment);
    onDone(moment);
  }

  // An event without a moment is a dismissal.
  function handleEvent(_event: string, moment?: Date) {
    if (!moment) return onDismiss();
    if (picksInDialog) return choose(moment);
    // An invalid date is ruled out first. The `===` then tells whether `withinBounds` had to
    // replace the moment.
    const isUsable = !Number.isNaN(moment.getTime()) && withinBounds(moment) === moment;
    // After an unusable choice the draft keeps the last usable moment, nothing is stored, and
    // "Done" is disabled until a usable one follows.
    setDraft({ moment: isUsable ? moment : draft.moment, isUsable });
    if (isUsable) onChange(moment);
  }

  return (
    <>
      <TimePicker
        {...picker}
        value={draft.moment}
        disabled={false}
        look={{ colorMode, color: colors.foreground, fill: colors.card, fontFamily: fontFamily.medium }}
        onEvent={handleEvent}
        renderOpener={() => null}
      />
      {!picksInDialog && (
        <Button
          variant="soft"
          label={text('action.done')}
          disabled={!draft.isUsable}
          onPress={() => choose(draft.moment)}
          style={styles.done}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ done: { margin: 10, marginTop: 0 } });
