/*
 * Draws the bar above a code block: the language at the left, and the actions for canvas,
 * wrapping, sharing and copying at the right. Wrapping belongs to the parent, which passes the
 * state and the toggle, while the copied state comes from the clipboard hook here. Copying and
 * sharing use `content`, so a collapsed block still gives its whole code.
 */
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import Maximize2 from 'lucide-react-native/icons/maximize-2';
import Share from 'lucide-react-native/icons/share';
import TextWrap from 'lucide-react-native/icons/text-wrap';
import { StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { shareLink } from '@/services/device/files/downloads';
import { haptics } from '@/services/device/system/haptics';
import type { ThemeColors } from '@/theme/colors';
import { monoFontFamily } from '@/theme/monoFontFamily';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { RowAction } from '../RowAction';

/**
 * Takes the code from outside. `CodeHeader` gets a version without parameters, to which
 * `CodeBlock` has already bound the code.
 */
export type OpenInCanvas = (code: { code: string; language?: string }) => void;

/**
 * The code has to be longer than this: 20 characters get no canvas button, 21 do.
 */
const MIN_LENGTH_FOR_CANVAS = 20;
const ICON = 14;

type Props = {
  content: string;
  language?: string;
  colors: ThemeColors;
  isWrapped: boolean;
  onToggleWrap: () => void;
  /**
   * Left out while code arrives or where there is no canvas. The button is then not rendered.
   */
  openInCanvas?: () => void;
};

export function CodeHeader({ content, language, colors, isWrapped, onToggleWrap, openInCanvas }: Props) {
  const { text } = useCopy(getChatSecondaryCopy);
  // One copied state serves both ways of copying, so the check mark also appears after a share
  // that ended in a copy.
  const { isCopied, copy } = useClipboard();

  // Handles both outcomes in one `then`, so a failed share shows an alert instead of leaving an
  // unhandled rejection. Any outcome other than 'copied' needs nothing more.
  const share = () => {
    const title = language ? `${language} ${text('code.language')}` : text('code.snippet');
    shareLink({ message: content, title }).then(
      // Copies it again, which also shows the check mark.
      (outcome) => outcome === 'copied' && copy(content),
      (error) => {
        console.error('Error sharing code:', error);
        showAlert(text('action.error'), text('code.shareFailed'));
      },
    );
  };
  // The haptic feedback comes first, so that the press is felt before the canvas opens.
  const open = () => {
    haptics.mediumImpact();
    openInCanvas?.();
  };

  return (
    <View style={[styles.header, { backgroundColor: colors.muted, borderBottomColor: colors.border }]}>
      <UnthemedText
        selectable={false}
        numberOfLines={1}
        style={[styles.language, { color: colors.disabledForeground }]}
      >
        {(language ?? text('code.language')).toLowerCase()}
      </UnthemedText>
      <View style={styles.actions}>
        {openInCanvas && content.length > MIN_LENGTH_FOR_CANVAS && (
          <RowAction
            icon={Maximize2}
            iconSize={ICON}
            color="primary"
            label={text('code.openCanvas')}
            onPress={open}
          />
        )}
        <RowAction
          icon={TextWrap}
          iconSize={ICON}
          color={isWrapped ? 'primary' : 'mutedForeground'}
          label={text('code.toggleWrap')}
          onPress={onToggleWrap}
        />
        <RowAction icon={Share} iconSize={ICON} label={text('code.share')} onPress={share} />
        <RowAction
          icon={isCopied ? Check : Copy}
          iconSize={ICON}
          color={isCopied ? 'primary' : 'mutedForeground'}
          label={text(isCopied ? 'action.copied' : 'code.copy')}
          onPress={() => copy(content)}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  language: { flex: 1, fontFamily: monoFontFamily, fontSize: 10.5, lineHeight: 15 },
  actions: { flexDirection: 'row', gap: 24 },
});
