/*
 * Shows the address of a published artifact, announces it to screen readers, and offers to copy or
 * share it. The copy button's icon and label follow `clipboard.isCopied`, so the clipboard hook is
 * the one source of the “copied” state. Sharing goes back through the copy path when the outcome
 * is that the link was copied.
 */
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import Share2 from 'lucide-react-native/icons/share-2';
import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { shareLink } from '@/services/device/files/downloads';
import { haptics } from '@/services/device/system/haptics';
import { getArtifactShareCopy } from '@/sharing/artifactShare.copy';
import type { PublishedArtifactLink } from '@/sharing/data/publishArtifact';
import { monoFontFamily } from '@/theme/monoFontFamily';
import { Card } from '@/ui/Card';
import { Announcement } from '@/ui/controls/Announcement';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { Row } from '@/ui/Row';
import { ShareSection } from './ShareSection';

export function PublishedLink({
  link: { url, siteUrl },
  title,
}: {
  link: PublishedArtifactLink;
  title: string;
}) {
  const copy = useCopy(getArtifactShareCopy);
  const clipboard = useClipboard();
  // Vibrates only if the copy succeeded. Both the button and the fallback in `share` use it, so
  // they give the same feedback.
  const copyLink = async () => (await clipboard.copy(url)) && haptics.success();
  const share = () =>
    shareLink({ message: url, url, title }).then(
      // Browsers that can't share have copied the link. `copyLink` also shows "Copied".
      (outcome) => outcome === 'copied' && copyLink(),
      () => {},
    );

  // `siteUrl` changes the heading and nothing else: the address shown, announced, copied and
  // shared is `url` in both cases.
  const heading = siteUrl ? copy.siteAddress : copy.shareLink;
  return (
    <ShareSection title={heading}>
      <Announcement text={`${heading}: ${url}`} />
      <Card style={styles.box}>
        <Text selectable size={13} numberOfLines={2} style={styles.url}>
          {url}
        </Text>
      </Card>
      <Row gap={8} align="stretch">
        <Button
          variant="secondary"
          icon={clipboard.isCopied ? Check : Copy}
          label={clipboard.isCopied ? copy.copiedExclamation : copy.copyLink}
          onPress={copyLink}
          style={styles.half}
        />
        <Button icon={Share2} label={copy.share} haptic="lightImpact" onPress={share} style={styles.half} />
      </Row>
    </ShareSection>
  );
}

/**
 * `half` gives the two buttons equal widths, so the row doesn't shift when the copy button's label
 * changes.
 */
const styles = StyleSheet.create({
  box: { paddingVertical: 10 },
  url: { fontFamily: monoFontFamily },
  half: { flex: 1 },
});
