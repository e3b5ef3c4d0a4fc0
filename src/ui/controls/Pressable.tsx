import type { Ref } from 'react';
import {
  Pressable as NativePressable,
  type PressableProps as NativePressableProps,
  type StyleProp,
  type View,
  type ViewStyle,
} from 'react-native';
import { hasMouse } from '@/services/device/input/focusOnDesktop';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useColorsAnywhere } from '@/theme/ThemeProvider';
import { ignoreNextClick } from './ignoreNextClick';
import { usePlatformPress } from './platformPress';
import type { PressRole } from './platformPress.types';
import { usePressWithText } from './pressWithText';
import { forgetLastPress, REMOVES_ITEM, useSecondPress } from './secondPress';

/** Differ between platforms, so `Pressable` sets them. Use `selected`, `busy` and `expanded` instead. */
type PlatformProps =
  'accessibilityRole' | 'accessibilityState' | `aria-${'selected' | 'checked' | 'busy' | 'expanded'}`;

export type PressableProps = Omit<NativePressableProps, PlatformProps | 'role' | 'style' | 'disabled'> & {
  ref?: Ref<View>;
  role?: PressRole;
  /** Needed unless the visible text says everything. */
  accessibilityLabel?: string;
  /** Selected, checked or switched on, depending on the role. */
  selected?: boolean;
  expanded?: boolean;
  disabled?: boolean;
  /** Whether the action is running. Presses are ignored, but the control keeps its look and the focus. */
  busy?: boolean;
  /**
   * For a button that uses typed text, such as "Send". On iPhones, the press first closes the keyboard, because the
   * last word is corrected only then. With "keeps focus", the keyboard opens again.
   */
  usesTypedText?: boolean | 'keeps focus';
  /** For a button that removes its item from a list. The next item's button then moves up, and soon accepts a press. */
  removesItem?: boolean;
  /**
   * For a button whose next press undoes this one, such as "Mute" and "Unmute". It soon accepts that press, although its
   * label has changed.
   */
  switchesBack?: boolean;
  haptic?: keyof typeof haptics;
  /** How a press is shown. "highlight" tints the background, for rows. */
  feedback?: 'fade' | 'highlight' | 'none' | ViewStyle;
  disabledOpacity?: number;
  /**
   * Called for a right click and for the menu key. Let it do the same as `onLongPress`, which a keyboard can't trigger.
   */
  onMenu?: () => void;
  style?: StyleProp<ViewStyle>;
};

/**
 * The basis of everything that can be pressed: a button, unless `role` says otherwise. It works with the keyboard, and
 * its touch area is at least 44 points wide and high, unless `hitSlop` changes that. If it has just appeared under the
 * finger, it ignores the second press of a double press.
 */
export function Pressable({
  role = 'button',
  selected,
  expanded,
  disabled = false,
  busy = false,
  usesTypedText = false,
  removesItem = false,
  switchesBack = false,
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
  // A switch does the same at each press, even if its label names its state.
  const name = role === 'switch' ? undefined : rest.accessibilityLabel;
  const isSecondPress = useSecondPress(removesItem ? REMOVES_ITEM : name, expanded, switchesBack);
  const pressWithText = usePressWithText(onPress, usesTypedText === 'keeps focus');
  const platform = usePlatformPress({ role, selected, disabled, busy, hitSlop, onLayout });
  const highlight = { backgroundColor: withAlpha(colors.foreground, 0.06) };
  const looks = { fade: { opacity: 0.7 }, highlight, none: null };
  const pressedStyle = typeof feedback === 'string' ? looks[feedback] : feedback;

  return (
    <NativePressable
      {...rest}
      {...platform}
      {...(onMenu && {
        // With a mouse, this replaces the caller's shorter delay, as a click may just be slow. The right button opens
        // the menu as well.
        ...(hasMouse() && { delayLongPress: 500 }),
        onContextMenu(event: { preventDefault: () => void }) {
          event.preventDefault();
          forgetLastPress();
          onMenu();
        },
      })}
      onLongPress={
        onLongPress &&
        ((event) => {
          ignoreNextClick();
          forgetLastPress();
          onLongPress(event);
        })
      }
      aria-expanded={expanded}
      aria-busy={busy || undefined}
      onPress={(event) => {
        if (busy || isSecondPress(event)) return;
        if (haptic) haptics[haptic]();
        (usesTypedText ? pressWithText : onPress)?.(event);
      }}
      style={({ pressed, hovered }: { pressed: boolean; hovered?: boolean }) => [
        { outlineColor: colors.ring },
        // A list would cut off a focus ring around its row, so this one is inside.
        feedback === 'highlight' && { outlineOffset: -2 },
        style,
        hovered && feedback === 'highlight' && highlight,
        pressed && !busy && pressedStyle,
        disabled && disabledOpacity < 1 && { opacity: disabledOpacity },
      ]}
    />
  );
}
