import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MessageTimestamp } from '@/chat/messages/data/messageTimestamp';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { chatTexts } from '@/i18n/chatTexts.copy';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { RowAction } from '@/markdown/components/RowAction';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { useTemporaryFlag } from '@/ui/hooks/useTemporaryFlag';
import { MessageTime } from './MessageTime';

type TurnActionsProps = {
  /** A check mark is shown once this has succeeded. Undefined if there is no text. */
  onCopy?: () => unknown;
  onSaveToFolder?: () => void;
  isSaving?: boolean;
  /** Shown before the other actions. It has to end with an `ActionGap`. */
  leading?: ReactNode;
  onMore?: () => void;
  modelLabel?: string;
  timestamp?: MessageTimestamp | null;
};

const ICON_SIZE = 17;
const COPIED_MS = 1500;
const MODEL_LINE = 16;

/** The space between two actions. In a narrow row it shrinks first, so that the time and the model's name still fit. */
export const ActionGap = () => <View style={styles.gap} />;

export function TurnActions(props: TurnActionsProps) {
  const { onCopy, onSaveToFolder, isSaving = false, leading, onMore, modelLabel, timestamp } = props;
  const { colors, fontScale, systemFontScale } = useTheme();
  const scale = fontScale * systemFontScale;
  const labels = useCopy(getIosSurfaceLabelsCopy).chat;
  const chatSecondaryCopy = useCopy(getChatSecondaryCopy);
  const text = useIosUiCopy(chatTexts);
  const color = colors.disabledForeground;

  const [isCopied, showCopied] = useTemporaryFlag(COPIED_MS);

  async function copy() {
    await onCopy?.();
    showCopied();
  }

  return (
    <View style={styles.line}>
      {leading}
      {onCopy && (
        <RowAction
          icon={isCopied ? Check : Copy}
          iconSize={ICON_SIZE}
          label={isCopied ? chatSecondaryCopy.text('action.copied') : text('Copy message')}
          onPress={() => copy().catch(() => {})}
        />
      )}
      {onSaveToFolder && (
        <>
          <ActionGap />
          <RowAction
            icon={FolderOpen}
            iconSize={ICON_SIZE}
            label={labels.saveToFolder}
            busy={isSaving}
            onPress={onSaveToFolder}
          />
        </>
      )}
      {onMore && (
        <>
          <ActionGap />
          <RowAction icon={Ellipsis} iconSize={ICON_SIZE} label={labels.messageActions} onPress={onMore} />
        </>
      )}
      {(timestamp || modelLabel) && <ActionGap />}
      <MessageTime timestamp={timestamp} />
      {modelLabel ? (
        <View style={[styles.rest, { height: MODEL_LINE * scale }]}>
          <View style={styles.strut} />
          <Text numberOfLines={1} size={12} lineHeight={MODEL_LINE} weight="medium" color={color}>
            {modelLabel}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 5,
    rowGap: 6,
    minHeight: 24,
  },
  // Together with the row's own gaps, this is 10 to 24 points wide.
  gap: { flexGrow: 1, maxWidth: 14 },
  // Hides the model's name if it doesn't fit: next to the strut, it then wraps to the line below, which isn't visible.
  rest: {
    flexGrow: 6,
    flexShrink: 1,
    flexBasis: 0,
    flexDirection: 'row',
    flexWrap: 'wrap',
    overflow: 'hidden',
  },
  strut: { width: 3, height: '100%' },
});
