import { StyleSheet, View } from 'react-native';
import { Pressable } from '../controls/Pressable';
import { useSecondPress } from '../controls/secondPress';

type BackdropProps = {
  onPress: () => void;
  label?: string;
  color?: string;
  /** Hides it from the keyboard and from screen readers, which have other ways to close. */
  hidden?: boolean;
};

/**
 * The area around the card of an open modal. A press on it closes the modal. It comes after the card, because browsers
 * focus the first control they find. The card's `zIndex` keeps the card above it.
 */
export function Backdrop({ onPress, label, color, hidden = false }: BackdropProps) {
  const isSecondPress = useSecondPress();
  const style = [StyleSheet.absoluteFill, { backgroundColor: color }];
  if (!hidden)
    return <Pressable accessibilityLabel={label} onPress={onPress} feedback="none" style={style} />;

  // Not a `Pressable`, which takes the focus in browsers even if it is hidden.
  return (
    <View
      aria-hidden
      aria-label={label}
      onStartShouldSetResponder={() => true}
      onResponderRelease={(event) => isSecondPress(event) || onPress()}
      style={style}
    />
  );
}
