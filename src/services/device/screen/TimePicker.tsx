import DateTimePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useEffect, useEffectEvent } from 'react';
import { Platform } from 'react-native';
import type { TimePickerProps } from './TimePicker.types';

const optionsOf = ({ mode = 'time', value, minimumDate, maximumDate, onEvent }: TimePickerProps) =>
  ({
    mode,
    display: mode === 'time' ? 'spinner' : 'default',
    value,
    minimumDate,
    maximumDate,
    onValueChange: (_event: unknown, date: Date) => onEvent('set', date),
    onDismiss: () => onEvent('dismissed'),
  }) as const;

const Wheels = (props: TimePickerProps) => (
  <DateTimePicker
    {...optionsOf(props)}
    display={props.mode === 'date' ? 'inline' : 'spinner'}
    accessibilityLabel={props.label}
    themeVariant={props.look.colorMode}
    disabled={props.disabled}
    style={{ alignSelf: 'center' }}
  />
);

/** Opens Android's dialog by a call, because a component would open it again at every change of its props. */
function Dialog(props: TimePickerProps) {
  const open = () => DateTimePickerAndroid.open(optionsOf(props));
  const openAtFirst = useEffectEvent(open);
  const { mode = 'time' } = props;
  useEffect(() => {
    openAtFirst();
    return () => void DateTimePickerAndroid.dismiss(mode).catch(() => {});
  }, [mode]);
  return props.renderOpener(open);
}

/** A dialog reports only what the user has confirmed. The other pickers report every change. */
export const picksInDialog = Platform.OS === 'android';

export const TimePicker = picksInDialog ? Dialog : Wheels;
