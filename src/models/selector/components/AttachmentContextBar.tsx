/*
 * Renders a bar that names the waiting attachments and, if some models can't read them, adds how
 * many. Both texts are worked out from the props on each render, so the count follows the list of
 * models it is given.
 */
import Paperclip from 'lucide-react-native/icons/paperclip';
import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import {
  canModelReadAttachments,
  describeAttachments,
  type WaitingAttachment,
} from '@/models/selector/data/attachmentReadability';
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

type Props = { attachments: readonly WaitingAttachment[]; models: ModelInfo[] };

/** Tells the user of the model selector how many models can't read the files in the composer. */
export function AttachmentContextBar({ attachments, models }: Props) {
  const { colors } = useTheme();
  const copy = useCopy(getModelSelectorCopy);
  // Must stay below the hooks, because React needs the same hooks to run in each render, with or
  // without attachments.
  if (attachments.length === 0) return null;

  const descriptor = describeAttachments(attachments, copy);
  const unable = models.filter((model) => !canModelReadAttachments(model, attachments)).length;
  // The wording depends on the number of attachments, not of models: with two files and three
  // unable models, it is cannotReadThem(3).
  const noteFor = attachments.length > 1 ? copy.attachments.cannotReadThem : copy.attachments.cannotReadIt;
  // Zero unable models give an empty note, which also keeps the full stop and space out of the
  // spoken label.
  const note = unable > 0 ? noteFor(unable) : '';

  // The row is a single accessible element, so a screen reader speaks the description and the note
  // together.
  return (
    <Row
      accessible
      accessibilityRole="summary"
      aria-label={note ? `${descriptor}. ${note}` : descriptor}
      style={[styles.bar, { borderColor: colors.border }]}
    >
      <Paperclip size={14} color={colors.primary} />
      <Text size={13} weight="medium" align="start" numberOfLines={1} style={styles.descriptor}>
        {descriptor}
      </Text>
      <Text
        testID="low-contrast-by-design"
        size={12}
        color={withAlpha(colors.mutedForeground, 0.85)}
        numberOfLines={1}
      >
        {note}
      </Text>
    </Row>
  );
}

const styles = StyleSheet.create({
  bar: {
    gap: 8,
    paddingHorizontal: 20,
    paddingVertical: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  descriptor: { flex: 1 },
});
