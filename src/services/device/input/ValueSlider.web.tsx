/*
 * Shows the browser's own range input, which leaves `trackColor` unused; `valueAsNumber` gives
 * `onChange` a number instead of the input's string.
 */
import type { ValueSliderProps } from './ValueSlider.types';

export const ValueSlider = ({ label, value, min, max, step, color, onChange }: ValueSliderProps) => (
  <input
    type="range"
    aria-label={label}
    {...{ value, min, max, step }}
    onChange={({ currentTarget }) => onChange(currentTarget.valueAsNumber)}
    style={{ height: 44, margin: 0, accentColor: color, cursor: 'pointer' }}
  />
);
