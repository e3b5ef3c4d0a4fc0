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

const KINDS = {
  date: { icon: Calendar, placeholder: 'variable.selectDate', format: { dateStyle: 'medium' } },
  time: { icon: Clock, placeholder: 'variable.selectTime', format: null },
  datetime: {
    icon: Clock,
    placeholder: 'variable.selectDateTime',
    format: { dateStyle: 'medium', timeStyle: 'short' },
  },
} as const;

type Kind = keyof typeof KINDS;

/** A day, a time of day, or one and then the other. */
export function MomentInput(props: InputProps & { kind: Kind }) {
  const { kind, label, value, isPicking, onPicking } = props;
  const { intlLocale } = useLocalization();
  const { text } = useCopy(getRecipeDetailCopy);
  const { icon, placeholder, format } = KINDS[kind];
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
        // As for a field that gets the focus, the screen brings it into view.
        <View onLayout={picksInDialog ? undefined : props.onFocus}>
          <Steps {...props} />
        </View>
      )}
    </>
  );
}

function Steps({ kind, variable, label, value, onChange, onPicking }: InputProps & { kind: Kind }) {
  const [start] = useState(() => (kind === 'time' ? readClockTime(value) : readMoment(value)) ?? new Date());
  const [day, setDay] = useState<Date>();

  function finish(chosen: string) {
    onChange(chosen);
    onPicking(false);
  }
  const step = { label, start, onDismiss: () => onPicking(false) };

  if (kind === 'time') return <Step {...step} mode="time" onChoose={(time) => finish(toClockTime(time))} />;
  if (kind === 'date') {
    const bounds = dateBoundsOf(variable);
    return <Step {...step} {...bounds} mode="date" onChoose={(date) => finish(toCalendarDay(date))} />;
  }
  if (!day)
    return <Step key="day" {...step} mode="date" onChoose={(date) => setDay(atTimeOf(date, start))} />;
  return (
    <Step
      key="time"
      {...step}
      mode="time"
      start={day}
      onChoose={(time) => finish(atTimeOf(day, time).toISOString())}
    />
  );
}

type StepProps = {
  label: string;
  mode: 'date' | 'time';
  start: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  onChoose: (moment: Date) => void;
  onDismiss: () => void;
};

/** Wheels and fields tell of every turn and every digit, so their choice counts only once it is confirmed. */
function Step({ start, onChoose, onDismiss, ...picker }: StepProps) {
  const { colorMode, colors, fontFamily } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  const { minimumDate, maximumDate } = picker;
  const withinBounds = (moment: Date) => {
    if (minimumDate && toCalendarDay(moment) < toCalendarDay(minimumDate)) return minimumDate;
    return maximumDate && toCalendarDay(moment) > toCalendarDay(maximumDate) ? maximumDate : moment;
  };
  const [draft, setDraft] = useState(() => ({ moment: withinBounds(start), isUsable: true }));

  function take(_event: string, moment?: Date) {
    if (!moment) return onDismiss();
    if (picksInDialog) return onChoose(moment);
    const isUsable = !Number.isNaN(moment.getTime()) && withinBounds(moment) === moment;
    setDraft({ moment: isUsable ? moment : draft.moment, isUsable });
  }

  return (
    <>
      <TimePicker
        {...picker}
        value={draft.moment}
        disabled={false}
        look={{ colorMode, color: colors.foreground, fill: colors.card, fontFamily: fontFamily.medium }}
        onEvent={take}
        renderOpener={() => null}
      />
      {!picksInDialog && (
        <Button
          variant="soft"
          label={text('action.done')}
          disabled={!draft.isUsable}
          onPress={() => onChoose(draft.moment)}
          style={styles.done}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ done: { margin: 10, marginTop: 0 } });
