/*
 * Draws the button for attaching files and a badge with their count. The count comes from the
 * tray's store, so it follows additions and removals made elsewhere too. A press only sets local
 * state that shows the sheet. The sheet gets the same tray and adds to it directly, so no result
 * passes back through this component.
 */
import Paperclip from 'lucide-react-native/icons/paperclip';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { lazySheet } from '@/ui/lazyPart';
import type { AttachmentTray } from '../data/attachmentTray';

/** The sheet alone, for callers that have their own button. */
export const AttachmentSources = lazySheet(() => import('./AttachmentSourceSheet'), 'AttachmentSourceSheet');

/**
 * `disabled` affects only the button: a sheet that is already open stays open.
 */
type Props = { tray: AttachmentTray; disabled?: boolean; buttonSize?: number; iconSize?: number };

/** A paperclip button with the number of attached files. It opens the sheet of sources, such as the camera. */
export function AttachmentPicker({ tray, disabled = false, buttonSize = 36, iconSize = 20 }: Props) {
  const { colors } = useTheme();
  const { text, formatNumber } = useCopy(getChatSecondaryCopy);
  const count = useStore(tray).length;
  const [isOpen, setOpen] = useState(false);

  return (
    <View>
      <IconButton
        icon={Paperclip}
        label={text('attachment.add')}
        size={buttonSize}
        iconSize={iconSize}
        color={disabled ? 'mutedForeground' : 'foreground'}
        disabled={disabled}
        haptic="lightImpact"
        onPress={() => setOpen(true)}
      />
      {count > 0 && (
        <View style={[styles.badge, { backgroundColor: colors.primary }]}>
          <Text size={10} weight="bold" color="primaryForeground" align="center" scaled={false}>
            {formatNumber(count)}
          </Text>
        </View>
      )}
      <AttachmentSources visible={isOpen} onClose={() => setOpen(false)} tray={tray} />
    </View>
  );
}

/**
 * The badge lies over the button's corner, so `pointerEvents` lets presses there reach the button.
 * `minWidth` instead of a fixed width leaves room for longer numbers, and `end` follows the
 * writing direction.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: -2,
    end: -2,
    minWidth: 16,
    minHeight: 16,
    justifyContent: 'center',
    borderRadius: 8,
    pointerEvents: 'none',
  },
});
