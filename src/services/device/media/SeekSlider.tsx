import Slider from '@react-native-community/slider';
import type { SeekSliderProps } from './SeekSlider.types';

export const SeekSlider = (props: SeekSliderProps) => (
  <Slider
    value={props.value}
    minimumValue={0}
    maximumValue={props.max}
    disabled={props.disabled}
    tapToSeek
    minimumTrackTintColor="transparent"
    maximumTrackTintColor="transparent"
    thumbTintColor="transparent"
    accessibilityRole="adjustable"
    accessibilityLabel={props.label}
    accessibilityValue={{ text: props.valueText }}
    onSlidingStart={props.onStart}
    onValueChange={props.onMove}
    onSlidingComplete={props.onEnd}
    style={props.style}
  />
);
