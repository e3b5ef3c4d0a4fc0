import type { Ref } from 'react';
import {
  Pressable as NativePressable,
  type PressableProps as NativePressableProps,
  type StyleProp,
  type View,
  type ViewStyle,
} from 'react-native';
import { typesUnasked } from '@/services/device/input/inviteTyping';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useColorsAnywhere } from '@/theme/ThemeProvider';
import { usePlatformPress } from './platformPress';
import type { PressRole } from './platformPress.types';
import { usePressWithText } from './pressWithText';
import { beginAnew, useSecondPress } from './secondPress';
import { swallowClick } from './swallowClick';

/** States have their own inputs here, which say them in the way that each platform accepts. */
type SaidHere =
  'accessibilityRole' | 'accessibilityState' | `aria-${'selected' | 'checked' | 'busy' | 'expanded'}`;

export type PressableProps = Omit<NativePressableProps, SaidHere | 'role' | 'style' | 'disabled'> & {
  ref?: Ref<View>;
  role?: PressRole;
  /** What screen readers say. Needed unless a text inside says it all. */
  accessibilityLabel?: string;
  /** Chosen, checked or switched on, as the role has it. */
  selected?: boolean;
  expanded?: boolean;
  disabled?: boolean;
  /** At work: it ignores presses but keeps its look and the focus. */
  busy?: boolean;
  /**
   * It does something with what was typed, as "Send" and "Save" do: the keyboard may go first, and comes back where its
   * user "goes on".
   */
  takesText?: boolean | 'goes on';
  /** Felt just before `onPress`. */
  haptic?: keyof typeof haptics;
  /** How a press shows: it fades, its ground is tinted (rows), nothing changes, or this style is laid over it. */
  feedback?: 'fade' | 'highlight' | 'none' | ViewStyle;
  disabledOpacity?: number;
  /** A browser's right click and menu key: give it what `onLongPress` does, which no keyboard can. */
  onMenu?: () => void;
  style?: StyleProp<ViewStyle>;
};

/**
 * Whatever can be pressed stands on this: a button unless `role` says otherwise, at least 44 points to the
 * finger however small it is drawn, worked by the keyboard, with a ring while it has the keyboard's focus.
 * The second press of a double one never reaches what has only come up under it.
 */
export function Pressable({
  role = 'button',
  selected,
  expanded,
  disabled = false,
  busy = false,
  takesText = false,
  haptic,
  feedback = 'fade',
  disabledOpacity = 0.5,
  hitSlop,
  onLayout,
  onPress,
  onLongPress,
  onMenu,
  style,
  ...rest
}: PressableProps) {
  const colors = useColorsAnywhere();
  const isSecondPress = useSecondPress(rest.accessibilityLabel, expanded);
  const pressWithText = usePressWithText(onPress, takesText === 'goes on');
  const platform = usePlatformPress({ role, selected, disabled, busy, hitSlop, onLayout });
  const highlight = { backgroundColor: withAlpha(colors.foreground, 0.06) };
  const looks = { fade: { opacity: 0.7 }, highlight, none: null };
  const pressedStyle = typeof feedback === 'string' ? looks[feedback] : feedback;

  return (
    <NativePressable
      {...rest}
      {...platform}
      {...(onMenu && {
        // A mouse has its right button for this: a press that takes so long may just be slow.
        ...(typesUnasked() && { delayLongPress: 500 }),
        onContextMenu(event: { preventDefault: () => void }) {
          event.preventDefault();
          beginAnew();
          onMenu();
        },
      })}
      onLongPress={
        onLongPress &&
        ((event) => {
          swallowClick();
          beginAnew();
          onLongPress(event);
        })
      }
      aria-expanded={expanded}
      aria-busy={busy || undefined}
      onPress={(event) => {
        if (busy || isSecondPress(event)) return;
        if (haptic) haptics[haptic]();
        (takesText ? pressWithText : onPress)?.(event);
      }}
      style={({ pressed, hovered }: { pressed: boolean; hovered?: boolean }) => [
        { outlineColor: colors.ring },
        // A row fills its list, which would cut off a ring around it.
        feedback === 'highlight' && { outlineOffset: -2 },
        style,
        hovered && feedback === 'highlight' && highlight,
        pressed && !busy && pressedStyle,
        disabled && disabledOpacity < 1 && { opacity: disabledOpacity },
      ]}
    />
  );
}
