import { type KeyboardEvent, useRef } from 'react';
import { View } from 'react-native';
import type { SeekSliderProps } from './SeekSlider.types';

/** By how much a key moves, in milliseconds; the rest goes to an end. */
const STEPS: Record<string, number> = {
  ArrowLeft: -5000,
  ArrowDown: -5000,
  ArrowRight: 5000,
  ArrowUp: 5000,
  PageDown: -30_000,
  PageUp: 30_000,
  Home: Number.NEGATIVE_INFINITY,
  End: Number.POSITIVE_INFINITY,
};

export function SeekSlider(props: SeekSliderProps) {
  const { value, max, disabled, label, valueText, onStart, onMove, onEnd, onFocusChange, style } = props;
  const isDragging = useRef(false);

  const pressKey = (event: KeyboardEvent) => {
    const step = STEPS[event.key];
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
          onStart(currentTarget.valueAsNumber);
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
