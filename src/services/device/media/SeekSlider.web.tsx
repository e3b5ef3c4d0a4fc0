import { type KeyboardEvent, useRef } from 'react';
import { View } from 'react-native';
import type { SeekSliderProps } from './SeekSlider.types';

const stepsOf = ({ arrow, page } = { arrow: 5000, page: 30_000 }): Record<string, number> => ({
  ArrowLeft: -arrow,
  ArrowDown: -arrow,
  ArrowRight: arrow,
  ArrowUp: arrow,
  PageDown: -page,
  PageUp: page,
  Home: Number.NEGATIVE_INFINITY,
  End: Number.POSITIVE_INFINITY,
});

export function SeekSlider(props: SeekSliderProps) {
  const { value, max, disabled, label, valueText, onStart, onMove, onEnd, onFocusChange, style } = props;
  const isDragging = useRef(false);

  const pressKey = (event: KeyboardEvent) => {
    const step = stepsOf(props.keySteps)[event.key];
    if (step === undefined) return;
    event.preventDefault();
    onEnd(Math.min(max, Math.max(0, value + step)));
  };

  return (
    <View style={style}>
      <input
        type="range"
        min={0}
        max={max}
        step="any"
        value={value}
        disabled={disabled}
        aria-label={label}
        aria-valuetext={valueText}
        onPointerDown={({ currentTarget }) => {
          isDragging.current = true;
          onStart?.(currentTarget.valueAsNumber);
        }}
        onChange={({ currentTarget }) => onMove(currentTarget.valueAsNumber)}
        onPointerUp={({ currentTarget }) => {
          if (isDragging.current) onEnd(currentTarget.valueAsNumber);
          isDragging.current = false;
        }}
        onPointerCancel={() => {
          if (isDragging.current) onEnd(value);
          isDragging.current = false;
        }}
        onKeyDown={pressKey}
        onFocus={({ currentTarget }) => onFocusChange?.(currentTarget.matches(':focus-visible'))}
        onBlur={() => onFocusChange?.(false)}
        style={{
          width: '100%',
          height: '100%',
          margin: 0,
          opacity: 0,
          cursor: disabled ? 'auto' : 'pointer',
        }}
      />
    </View>
  );
}
