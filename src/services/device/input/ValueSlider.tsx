/*
 * Shows the platform's native slider and passes its values to `onChange` while the thumb moves,
 * without rounding them.
 */
import Slider from '@react-native-community/slider';
import type { ValueSliderProps } from './ValueSlider.types';

/**
 * Without `tapToSeek`, a tap on the track wouldn't move an iPhone's thumb.
 */
export const ValueSlider = ({
  label,
  value,
  min,
  max,
  step,
  color,
  trackColor,
  onChange,
}: ValueSliderProps) => (
  <Slider
    accessibilityLabel={label}
    value={value}
    minimumValue={min}
    maximumValue={max}
    step={step}
    tapToSeek
    minimumTrackTintColor={color}
    maximumTrackTintColor={trackColor}
    thumbTintColor={color}
    onValueChange={onChange}
    style={{ height: 44 }}
  />
);
