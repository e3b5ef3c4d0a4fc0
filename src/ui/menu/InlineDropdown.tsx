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
  /** Called after the menu has closed, even if the value was already selected. */
  onSelect: (value: string) => void;
  accessibilityLabel?: string;
  disabled?: boolean;
  menuWidth?: number;
  /** The edge of the button with which the menu is aligned. */
  align?: 'left' | 'right';
  triggerStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}>;

/** A button with any content, and the menu that it opens. */
export function InlineDropdown(props: InlineDropdownProps) {
  const { options, selectedValue, onSelect, accessibilityLabel, disabled = false, children } = props;
  const { menuWidth = 230, align = 'right', triggerStyle, containerStyle } = props;
  const { width, height } = useWindowDimensions();
  const trigger = useRef<View>(null);
  const [openedAt, setOpenedAt] = useState<{ anchor: Anchor; width: number } | null>(null);

  // Closes the menu when the device is rotated.
  if (openedAt !== null && openedAt.width !== width) setOpenedAt(null);

  const close = () => setOpenedAt(null);
  const { handOff: closeThenRun, onDismiss } = useSheetHandoff(openedAt !== null, close);

  const placeMenu = (event?: GestureResponderEvent) => {
    const origin = windowOrigin(event);
    // `measureInWindow` would measure from below Android's status bar, which the menu also covers.
    trigger.current?.measure((_x, _y, anchorWidth, anchorHeight, x, y) =>
      setOpenedAt({
        anchor: { x: origin.x + x, y: origin.y + y, width: anchorWidth, height: anchorHeight },
        width,
      }),
    );
  };

  const open = (event?: GestureResponderEvent) => {
    haptics.selection();
    placeMenu(event);
  };

  // In Android's browsers, the press closes the keyboard. The window gets higher, and the menu has to follow the
  // button.
  const followTrigger = useEffectEvent(() => openedAt && placeMenu());
  useEffect(() => void followTrigger(), [height]);

  return (
    <View style={containerStyle}>
      <Pressable
        ref={trigger}
        accessibilityLabel={accessibilityLabel}
        expanded={openedAt !== null}
        disabled={disabled}
        onPress={open}
        disabledOpacity={1}
        style={triggerStyle}
      >
        {children}
      </Pressable>
      <DropdownMenu
        anchor={openedAt?.anchor ?? null}
        label={accessibilityLabel}
        options={options}
        selectedValue={selectedValue}
        width={menuWidth}
        align={align}
        onChoose={(value) => closeThenRun(() => onSelect(value))}
        onClose={close}
        onDismiss={onDismiss}
      />
    </View>
  );
}
