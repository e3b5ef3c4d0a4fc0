/*
 * Lets the browser's own field pick the time or date, and turns its text into a `Date` for
 * `onEvent`. The field keeps its own text after the first render, so a later `value` only supplies
 * the day for the next typed time.
 */
import { readCalendarDay, toCalendarDay } from '@/services/calendarDays';
import type { TimePickerProps } from './TimePicker.types';

/** A browser's field reports every change, not only the final choice. */
export const picksInDialog: boolean = false;

export function TimePicker(props: TimePickerProps) {
  const { label, mode = 'time', value, minimumDate, maximumDate, disabled, look, onEvent } = props;

  function onInput(text: string) {
    if (mode === 'date') return onEvent('set', readCalendarDay(text) ?? new Date(Number.NaN));
    // "07:45" gives 7 and 45. An emptied field gives 0 and NaN, which makes the date invalid.
    const [hours = Number.NaN, minutes = Number.NaN] = text.split(':').map(Number);
    // `setHours` changes its object, so it works on a copy of `value`.
    onEvent('set', new Date(new Date(value).setHours(hours, minutes)));
  }

  return (
    <input
      key={mode}
      type={mode}
      min={minimumDate && toCalendarDay(minimumDate)}
      max={maximumDate && toCalendarDay(maximumDate)}
      aria-label={label}
      // With `value`, React would undo a half-typed time.
      defaultValue={mode === 'date' ? toCalendarDay(value) : value.toTimeString().slice(0, 5)}
      disabled={disabled}
      onChange={(event) => onInput(event.target.value)}
      style={{
        alignSelf: 'center',
        margin: 12,
        padding: '12px 20px',
        border: 0,
        borderRadius: 14,
        fontSize: 28,
        fontFamily: look.fontFamily,
        color: look.color,
        background: look.fill,
        colorScheme: look.colorMode,
      }}
    />
  );
}
