import { StyleSheet, View } from 'react-native';
import { ignoreNextClick } from '../controls/ignoreNextClick';
import { Pressable } from '../controls/Pressable';
import { useSecondPress } from '../controls/secondPress';

export type BackdropProps = {
  onPress: () => void;
  label?: string;
  color?: string;
  /** Hides the backdrop from the keyboard and screen readers, which have other ways to close the modal. */
  pointerOnly?: boolean;
};

/**
 * The area around a modal's card. A press on it closes the modal. Render it after the card, because browsers focus the
 * first control. The card then needs a `zIndex`.
 */
export function Backdrop({ onPress, label, color, pointerOnly = false }: BackdropProps) {
  const isSecondPress = useSecondPress();
  const style = [StyleSheet.absoluteFill, { backgroundColor: color }];
  if (!pointerOnly)
    return <Pressable accessibilityLabel={label} onPress={onPress} feedback="none" style={style} />;

  // Not a `Pressable`, which takes the focus in browsers even if it is hidden.
  return (
    <View
      aria-hidden
      aria-label={label}
      onStartShouldSetResponder={() => true}
      onResponderRelease={(event) => {
        if (isSecondPress(event)) return;
        // After a touch, browsers send a click to what is then below the finger, such as a field.
        ignoreNextClick();
        onPress();
      }}
      style={style}
    />
  );
}
