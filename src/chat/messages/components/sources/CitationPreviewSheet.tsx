/*
 * Shows one citation in a bottom sheet: its number, icon, origin and snippet, with buttons to copy
 * or open it. The citation prop is also the open state, so null hides the sheet and the parent has
 * to clear it in onClose. The buttons live in the footer and use the sheet's own actions to close
 * it.
 */
import { router } from 'expo-router';
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import ExternalLink from 'lucide-react-native/icons/external-link';
import { StyleSheet, View } from 'react-native';
import { type CitationRecord, sourceOrigin } from '@/chat/messages/data/citations';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { haptics } from '@/services/device/system/haptics';
import { openLink } from '@/services/links/links';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { SourceIcon } from './SourceIcon';
import { SourceNumber } from './SourceNumber';
import { sourcePage } from './sourcePage';

const COPIED_MS = 1500;

type CitationPreviewSheetProps = { citation: CitationRecord | null; onClose: () => void };

/** Shows one source in full, with actions for its link. */
export function CitationPreviewSheet({ citation, onClose }: CitationPreviewSheetProps) {
  const { text } = useCopy(getChatSecondaryCopy);
  // The body and the footer need a record, so both are left out while the citation is null.
  return (
    <BottomSheet
      visible={citation !== null}
      onClose={onClose}
      closeLabel={text('citation.closePreview')}
      title={citation?.title}
      footer={citation && <Actions citation={citation} />}
    >
      {citation && <Passage citation={citation} />}
    </BottomSheet>
  );
}

function Passage({ citation }: { citation: CitationRecord }) {
  const origin = sourceOrigin(citation);
  return (
    <View style={styles.passage}>
      <View style={styles.origin}>
        <SourceNumber>{String(citation.index)}</SourceNumber>
        <SourceIcon citation={citation} />
        <Text numberOfLines={1} size={13} lineHeight={18} color="mutedForeground" style={styles.originText}>
          {origin}
        </Text>
      </View>
      {citation.snippet ? (
        <Text selectable size={14.5} lineHeight={22}>
          {citation.snippet}
        </Text>
      ) : null}
    </View>
  );
}

function Actions({ citation }: { citation: CitationRecord }) {
  const { url, isMeeting } = citation;
  // Looked up for meetings only. For other sources it stays null, and opening relies on the url.
  const meetingPage = isMeeting ? sourcePage(citation) : null;
  const { text } = useCopy(getChatSecondaryCopy);
  const { colors } = useTheme();
  const { close, select } = useSheetActions();
  const { isCopied, copy } = useClipboard(COPIED_MS);

  const copyLink = async () => {
    // The success haptic depends on the result of the copy, so a copy that reports failure doesn't
    // feel like a success.
    if (await copy(url)) haptics.success();
  };
  const open = async () => {
    haptics.lightImpact();
    // A meeting with a page of its own goes through the router. The return keeps it from also
    // opening its url. A meeting without such a page falls through to the link.
    if (meetingPage) return select(() => router.push(meetingPage));
    await openLink(url);
    // Runs only after the link call has finished, so the sheet is still there while the link is
    // being opened. If that call throws, the sheet stays open.
    close();
  };

  // Without a url there is nothing to copy, so that button is left out. The open button stays, but
  // is disabled if there is no meeting page either. While the copied state lasts, the tint is
  // spread after the variant and adds the success colours.
  return (
    <View style={styles.actions}>
      {url ? (
        <Button
          {...actionLook}
          variant="secondary"
          {...(isCopied && { fill: withAlpha(colors.success, 0.14), color: 'success' })}
          icon={isCopied ? Check : Copy}
          label={text(isCopied ? 'action.copied' : 'citation.copyLink')}
          accessibilityLabel={text(isCopied ? 'citation.linkCopied' : 'citation.copyLink')}
          onPress={copyLink}
        />
      ) : null}
      <Button
        {...actionLook}
        icon={ExternalLink}
        label={text(isMeeting ? 'citation.openMeeting' : 'citation.openBrowser')}
        disabled={!url && !meetingPage}
        onPress={open}
      />
    </View>
  );
}

/**
 * With flex 1, the two buttons share the row equally, and the open button fills it when it is
 * alone.
 */
const actionLook = {
  textSize: 14.5,
  numberOfLines: 1,
  style: { flex: 1, minHeight: 46, paddingHorizontal: 12 },
};

/**
 * The origin text takes the space left beside the number and the icon, so a long one is cut at the
 * sheet's edge.
 */
const styles = StyleSheet.create({
  passage: { gap: 12, paddingHorizontal: 12, paddingBottom: 4 },
  origin: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  originText: { flex: 1 },
  actions: { flexDirection: 'row', gap: 10 },
});
