import { StyleSheet, View } from 'react-native';
import { Pressable } from '../controls/Pressable';
import { useSecondPress } from '../controls/secondPress';

type BackdropProps = {
  onPress: () => void;
  label?: string;
  color?: string;
  /** Out of reach for the keyboard and for screen readers, which have other ways to leave. */
  hidden?: boolean;
};

/**
 * What surrounds an open window's card: a press there leaves it. It stands after the card, which
 * lies above it by its `zIndex`, because a browser gives the focus to the first control it finds.
 */
export function Backdrop({ onPress, label, color, hidden = false }: BackdropProps) {
  const isSecondPress = useSecondPress();
  const style = [StyleSheet.absoluteFill, { backgroundColor: color }];
  if (!hidden)
    return <Pressable accessibilityLabel={label} onPress={onPress} feedback="none" style={style} />;

  // Not a Pressable: in a browser that takes the focus even when it is hidden.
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
