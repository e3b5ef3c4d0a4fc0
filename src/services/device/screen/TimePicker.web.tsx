import type { TimePickerProps } from './TimePicker.types';

export function TimePicker({ label, value, disabled, look, onEvent }: TimePickerProps) {
  function take(text: string) {
    const [hours = Number.NaN, minutes = Number.NaN] = text.split(':').map(Number);
    onEvent('set', new Date(new Date(value).setHours(hours, minutes)));
  }

  return (
    <input
      type="time"
      aria-label={label}
      defaultValue={value.toTimeString().slice(0, 5)}
      disabled={disabled}
      onChange={(event) => take(event.target.value)}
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
