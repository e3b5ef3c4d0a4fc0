import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { chatTexts } from '@/chat/chatTexts.copy';
import type { MessageTimestamp } from '@/chat/messages/data/messageTimestamp';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { RowAction } from '@/markdown/components/RowAction';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { useMoment } from '@/ui/hooks/useMoment';
import { MessageTime } from './MessageTime';

type TurnActionsProps = {
  /** The check mark shows once this has succeeded. */
  onCopy: () => unknown;
  onSaveToFolder?: () => void;
  isSaving?: boolean;
  /** Stands before the actions, with an `ActionGap` behind it. */
  leading?: ReactNode;
  onMore?: () => void;
  modelLabel?: string;
  timestamp?: MessageTimestamp | null;
};

const ICON_SIZE = 17;
const COPIED_MS = 1500;
/** The time, and the beginning of the model's name. */
const LEAST_FACTS = 88;

/** The actions move closer together where the time and the model would have to leave their line. */
export const ActionGap = () => <View style={styles.gap} />;

/** The line of actions under a message. */
export function TurnActions(props: TurnActionsProps) {
  const { onCopy, onSaveToFolder, isSaving = false, leading, onMore, modelLabel, timestamp } = props;
  const { colors, fontScale, systemFontScale } = useTheme();
  const scale = fontScale * systemFontScale;
  const labels = useCopy(getIosSurfaceLabelsCopy).chat;
  const chatSecondaryCopy = useCopy(getChatSecondaryCopy);
  const text = useIosUiCopy(chatTexts);
  const color = colors.disabledForeground;

  const [isCopied, showCopied] = useMoment(COPIED_MS);

  async function copy() {
    await onCopy();
    showCopied();
  }

  return (
    <View style={styles.line}>
      {leading}
      <RowAction
        icon={isCopied ? Check : Copy}
        iconSize={ICON_SIZE}
        label={isCopied ? chatSecondaryCopy.text('action.copied') : text('Copy message')}
        onPress={() => copy().catch(() => {})}
      />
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
      {(timestamp || modelLabel) && (
        <>
          <ActionGap />
          <View
            style={[styles.facts, modelLabel ? [styles.shrinking, { flexBasis: LEAST_FACTS * scale }] : null]}
          >
            <MessageTime timestamp={timestamp} />
            {modelLabel ? (
              <Text numberOfLines={1} size={12} weight="medium" color={color} style={styles.model}>
                {modelLabel}
              </Text>
            ) : null}
          </View>
        </>
      )}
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
  // With the line's own gaps on both sides, 10 to 24 points.
  gap: { flexGrow: 1, maxWidth: 14 },
  // Where not even half a name fits, they go to the next line together.
  facts: { flexDirection: 'row', alignItems: 'center', columnGap: 8, maxWidth: '100%' },
  shrinking: { flexGrow: 1, flexShrink: 1 },
  model: { flexShrink: 1 },
});
