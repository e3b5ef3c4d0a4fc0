import { type PropsWithChildren, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  type StyleProp,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { windowOrigin } from '@/services/device/input/placeOnScreen';
import { haptics } from '@/services/device/system/haptics';
import { Pressable } from '../controls/Pressable';
import { useSheetHandoff } from '../sheet/useSheetHandoff';
import { DropdownMenu, type DropdownOption } from './DropdownMenu';
import type { Anchor } from './popoverLayout';

type InlineDropdownProps = PropsWithChildren<{
  options: DropdownOption[];
  selectedValue?: string;
  /** Called once the menu has closed, also for the value that is selected already. */
  onSelect: (value: string) => void;
  accessibilityLabel?: string;
  disabled?: boolean;
  menuWidth?: number;
  /** The edge at which the menu lines up with what opens it. */
  align?: 'left' | 'right';
  triggerStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}>;

/** Turns its content into a button that opens a menu beside it. */
export function InlineDropdown(props: InlineDropdownProps) {
  const { options, selectedValue, onSelect, accessibilityLabel, disabled = false, children } = props;
  const { menuWidth = 230, align = 'right', triggerStyle, containerStyle } = props;
  const { width, height } = useWindowDimensions();
  const trigger = useRef<View>(null);
  const [opening, setOpening] = useState<{ anchor: Anchor; width: number } | null>(null);

  // A rotation closes the menu.
  if (opening !== null && opening.width !== width) setOpening(null);

  const close = () => setOpening(null);
  const { handOff, onDismiss } = useSheetHandoff(opening !== null, close);

  const placeMenu = (event?: GestureResponderEvent) => {
    const origin = windowOrigin(event);
    // Not `measureInWindow`: on Android that counts from below the status bar, which the menu's window covers.
    trigger.current?.measure((_x, _y, anchorWidth, anchorHeight, x, y) =>
      setOpening({
        anchor: { x: origin.x + x, y: origin.y + y, width: anchorWidth, height: anchorHeight },
        width,
      }),
    );
  };

  const open = (event?: GestureResponderEvent) => {
    haptics.selection();
    placeMenu(event);
  };

  // The press puts the keyboard of Android's browsers away: the window gets higher, and the button may move.
  const followTrigger = useEffectEvent(() => opening && placeMenu());
  useEffect(() => void followTrigger(), [height]);

  return (
    <View style={containerStyle}>
      <Pressable
        ref={trigger}
        accessibilityLabel={accessibilityLabel}
        expanded={opening !== null}
        disabled={disabled}
        onPress={open}
        disabledOpacity={1}
        style={triggerStyle}
      >
        {children}
      </Pressable>
      <DropdownMenu
        anchor={opening?.anchor ?? null}
        label={accessibilityLabel}
        options={options}
        selectedValue={selectedValue}
        width={menuWidth}
        align={align}
        onChoose={(value) => handOff(() => onSelect(value))}
        onClose={close}
        onDismiss={onDismiss}
      />
    </View>
  );
}
