import { type KeyboardEvent, type PointerEvent, useRef } from 'react';
import { View } from 'react-native';
import { DEFAULT_STEPS, type SeekSliderProps } from './SeekSlider.types';

const stepsOf = ({ arrow, page } = DEFAULT_STEPS): Record<string, number> => ({
  ArrowLeft: -arrow,
  ArrowDown: -arrow,
  ArrowRight: arrow,
  ArrowUp: arrow,
  PageDown: -page,
  PageUp: page,
  Home: Number.NEGATIVE_INFINITY,
  End: Number.POSITIVE_INFINITY,
});

/** Half of the handle's width. The handle never extends beyond the bar. */
const HANDLE_RADIUS = 8;

/**
 * Calculates the value from the pointer's position, because iPhones' own slider can only be dragged by its handle,
 * which is invisible here.
 */
export function SeekSlider(props: SeekSliderProps) {
  const { value, max, disabled, label, valueText, onStart, onMove, onEnd, onFocusChange, style } = props;
  const draggedFrom = useRef<number | null>(null);

  const valueAt = ({ clientX, currentTarget }: PointerEvent) => {
    const { left, width } = currentTarget.getBoundingClientRect();
    return max * Math.min(1, Math.max(0, (clientX - left - HANDLE_RADIUS) / (width - 2 * HANDLE_RADIUS)));
  };
  function beginDrag(event: PointerEvent<HTMLInputElement>) {
    if (disabled || event.button !== 0) return;
    draggedFrom.current = value;
    event.currentTarget.setPointerCapture(event.pointerId);
    event.currentTarget.focus({ preventScroll: true });
    onStart?.(valueAt(event));
  }
  function endDrag(end: number) {
    if (draggedFrom.current !== null) onEnd(end);
    draggedFrom.current = null;
  }
  const moveByKey = (event: KeyboardEvent) => {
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
        // Turns off the browser's own dragging.
        onMouseDown={(event) => event.preventDefault()}
        onPointerDown={beginDrag}
        onPointerMove={(event) => draggedFrom.current !== null && onMove(valueAt(event))}
        onPointerUp={(event) => endDrag(valueAt(event))}
        // The user is scrolling the page instead, so the value returns to where the drag began.
        onPointerCancel={() => endDrag(draggedFrom.current ?? value)}
        // A change without a drag comes from a screen reader, because `moveByKey` handles the keys.
        onChange={({ currentTarget }) => draggedFrom.current === null && onEnd(currentTarget.valueAsNumber)}
        onKeyDown={moveByKey}
        onFocus={({ currentTarget }) =>
          onFocusChange?.(draggedFrom.current === null && currentTarget.matches(':focus-visible'))
        }
        onBlur={() => onFocusChange?.(false)}
        style={{
          width: '100%',
          height: '100%',
          margin: 0,
          opacity: 0,
          cursor: disabled ? 'auto' : 'pointer',
          touchAction: 'pan-y',
        }}
      />
    </View>
  );
}
