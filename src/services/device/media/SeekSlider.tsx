/*
 * Lets the user move a position by touch or with a screen reader. Touches go to a transparent
 * native slider that fills the view, and a screen reader's steps go to the view itself. Both
 * finish in `onEnd`, and the position comes back from the parent as `value`.
 */
import Slider from '@react-native-community/slider';
import { StyleSheet, View } from 'react-native';
import { DEFAULT_STEPS, type SeekSliderProps } from './SeekSlider.types';

/**
 * The standard actions for an adjustable element, which are withheld while the slider is disabled.
 */
const SCREEN_READER_STEPS = [{ name: 'increment' }, { name: 'decrement' }];

/** Screen readers use the view around the slider, because the slider doesn't report their steps on iPhones. */
export function SeekSlider(props: SeekSliderProps) {
  const { value, max, disabled, keySteps = DEFAULT_STEPS, onEnd } = props;
  return (
    <View
      accessible
      accessibilityRole="adjustable"
      accessibilityLabel={props.label}
      accessibilityValue={{ text: props.valueText }}
      accessibilityState={{ disabled }}
      accessibilityActions={disabled ? [] : SCREEN_READER_STEPS}
      onAccessibilityAction={({ nativeEvent: { actionName } }) => {
        const step = actionName === 'increment' ? keySteps.arrow : -keySteps.arrow;
        // Stays within 0 and `max`: a step of 5000 back from 3000 gives 0, not -2000.
        onEnd(Math.min(max, Math.max(0, value + step)));
      }}
      style={props.style}
    >
      <Slider
        value={value}
        minimumValue={0}
        maximumValue={max}
        disabled={disabled}
        tapToSeek
        minimumTrackTintColor="transparent"
        maximumTrackTintColor="transparent"
        thumbTintColor="transparent"
        importantForAccessibility="no"
        onSlidingStart={props.onStart}
        onValueChange={props.onMove}
        onSlidingComplete={onEnd}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}
