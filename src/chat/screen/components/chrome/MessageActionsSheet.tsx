/*
 * Shows a bottom sheet of actions for one message, with a short preview on top. The outer
 * component remembers the message so that the content survives the closing animation, and the
 * inner one derives the rows from the message's role and content. Most actions go through the
 * sheet's `select`, which closes it first; copying starts its work before that and reports the
 * result afterwards.
 */
import Copy from 'lucide-react-native/icons/copy';
import Flag from 'lucide-react-native/icons/flag';
import FolderPlus from 'lucide-react-native/icons/folder-plus';
import Pencil from 'lucide-react-native/icons/pencil';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { hasPlanToCopy, plainTextOf, replyToCopy } from '@/chat/messages/data/plainText';
import { reportMessage } from '@/chat/screen/data/reportMessage';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { copyText } from '@/services/device/system/clipboard';
import { shorten } from '@/services/shorten';
import { useTheme } from '@/theme/ThemeProvider';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { useSheetActions } from '@/ui/sheet/sheetActions';

type Actions = {
  chatId: string | null;
  onRegenerate: () => void;
  onEdit: (message: ChatMessage) => void;
  /**
   * If this is left out, the row for adding to a context is not shown. User messages don't get it
   * in either case.
   */
  onAddToContext?: (message: ChatMessage) => void;
};

type MessageActionsSheetProps = Actions & { visible: boolean; onClose: () => void; message?: ChatMessage };

/**
 * Serves as both length arguments of `shorten` below. The preview is limited to two lines as well,
 * so less may be visible on a narrow screen.
 */
const PREVIEW_CHARS = 100;

export function MessageActionsSheet({ visible, onClose, message, ...actions }: MessageActionsSheetProps) {
  const { text } = useCopy(getChatSecondaryCopy);
  // Keeps showing the message while the sheet closes.
  const [shown, setShown] = useState(message);
  // Setting state during render makes React render again at once with the new message, before
  // anything is painted. The comparison ends this after one round. When `message` becomes
  // undefined, the condition fails and the last message stays.
  if (message && message !== shown) setShown(message);

  return (
    <BottomSheet opensWithFade visible={visible} onClose={onClose} title={text('menu.title')}>
      {shown && <Content message={shown} {...actions} />}
    </BottomSheet>
  );
}

function Content({
  message,
  chatId,
  onRegenerate,
  onEdit,
  onAddToContext,
}: Actions & { message: ChatMessage }) {
  const { colors } = useTheme();
  const { text } = useCopy(getChatSecondaryCopy);
  const { select } = useSheetActions();
  const plain = plainTextOf(message);
  // Only replies are checked for a plan. A reply can have one even if its plain text is empty,
  // which is why the copy row tests for both.
  const hasPlan = message.role !== 'user' && hasPlanToCopy(message.content);
  // Draws a line above each row that uses it. The radius is 0 so that the line stays straight up
  // to the edges.
  const divided = {
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
    borderRadius: 0,
  };
  // `select` closes the sheet before it runs the action.
  const row = (action: () => void) => ({
    haptic: 'lightImpact' as const,
    style: divided,
    // The result is spread into a `ListRow`, so a prop written after the spread wins. The
    // regenerate row relies on this for its stronger haptic.
    onPress: () => select(action),
  });

  function copy() {
    // Copy first: a browser only allows writing to the clipboard during the press.
    const copying = hasPlan ? replyToCopy(message.content).then((reply) => copyText(reply)) : copyText(plain);
    // Turns success and failure into true and false at once. A failed copy is therefore handled
    // even if it fails before the action below begins to wait for it.
    const copied = copying.then(
      () => true,
      () => false,
    );
    // The alert waits for two things: the sheet's closing and the outcome of the copy, in
    // whichever order they finish.
    select(async () => {
      if (await copied) showAlert(text('action.copied'), text('menu.messageCopied'));
      else showAlert(text('action.error'), text('action.retry'));
    });
  }

  return (
    <>
      {/* A message may have only files. */}
      {plain !== '' && (
        <View style={[styles.preview, { backgroundColor: colors.muted }]}>
          <Text size={14} lineHeight={20} numberOfLines={2}>
            {shorten(plain, PREVIEW_CHARS, '...', PREVIEW_CHARS)}
          </Text>
        </View>
      )}
      {(plain !== '' || hasPlan) && (
        <ListRow label={text('action.copy')} icon={Copy} haptic="lightImpact" onPress={copy} />
      )}
      {message.role === 'user' ? (
        <ListRow label={text('menu.editResend')} icon={Pencil} {...row(() => onEdit(message))} />
      ) : (
        <>
          <ListRow
            label={text('menu.regenerate')}
            labelProps={{ color: 'primary' }}
            icon={<RefreshCw size={20} color={colors.primary} />}
            {...row(onRegenerate)}
            haptic="mediumImpact"
          />
          {onAddToContext && (
            <ListRow
              label={text('menu.addContext')}
              icon={FolderPlus}
              {...row(() => onAddToContext(message))}
            />
          )}
          <ListRow
            label={text('menu.report')}
            icon={Flag}
            {...row(() => reportMessage(message.id, chatId))}
          />
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  preview: { marginHorizontal: 12, marginTop: 4, marginBottom: 8, padding: 12, borderRadius: 12 },
});
