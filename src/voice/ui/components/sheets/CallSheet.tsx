import type { ComponentProps } from 'react';
import { useWindowDimensions } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { BottomSheet } from '@/ui/sheet/BottomSheet';

const MAX_SHARE_OF_WINDOW = 0.78;

export type SheetState = { visible: boolean; onClose: () => void };

type Props = ComponentProps<typeof BottomSheet> & {
  /** The preferred height of a `SheetList` in the sheet, which has none of its own. */
  listHeight?: number;
};

/** A sheet that opens over the call, in the overlay's own window. */
export function CallSheet({ listHeight, ...sheet }: Props) {
  const { colors, colorMode } = useTheme();
  const maxHeight = MAX_SHARE_OF_WINDOW * useWindowDimensions().height;
  return (
    <BottomSheet
      avoidKeyboard
      backdropColor="rgba(0, 0, 0, 0.6)"
      style={{ maxHeight, backgroundColor: colorMode === 'dark' ? colors.background : colors.card }}
      {...sheet}
      {...(listHeight !== undefined && {
        scrolls: false,
        height: undefined,
        contentStyle: [{ flexGrow: 1, flexShrink: 1, flexBasis: listHeight }, sheet.contentStyle],
      })}
    />
  );
}
