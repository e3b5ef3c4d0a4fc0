import DateTimePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useEffect, useEffectEvent } from 'react';
import { Platform } from 'react-native';
import type { TimePickerProps } from './TimePicker.types';

const optionsOf = ({ value, onEvent }: TimePickerProps) =>
  ({
    mode: 'time',
    display: 'spinner',
    value,
    onValueChange: (_event: unknown, date: Date) => onEvent('set', date),
    onDismiss: () => onEvent('dismissed'),
  }) as const;

const Wheels = (props: TimePickerProps) => (
  <DateTimePicker
    {...optionsOf(props)}
    accessibilityLabel={props.label}
    themeVariant={props.look.colorMode}
    disabled={props.disabled}
    style={{ alignSelf: 'center' }}
  />
);

/** Opened by call: as a component the dialog would open again whenever one of its inputs changes. */
function Dialog(props: TimePickerProps) {
  const open = () => DateTimePickerAndroid.open(optionsOf(props));
  const openAtFirst = useEffectEvent(open);
  useEffect(() => {
    openAtFirst();
    return () => void DateTimePickerAndroid.dismiss('time').catch(() => {});
  }, []);
  return props.renderOpener(open);
}

export const TimePicker = Platform.OS === 'android' ? Dialog : Wheels;
