/*
 * Shows a chat's existing share link with buttons to copy and share it, and below them its view
 * and fork counts and whether it has a password. The share comes in as a prop and is only
 * displayed, so new counts appear when the parent passes a new one. Both buttons can end in the
 * same confirmation, since sharing may fall back to copying.
 */
import Copy from 'lucide-react-native/icons/copy';
import ExternalLink from 'lucide-react-native/icons/external-link';
import Eye from 'lucide-react-native/icons/eye';
import GitFork from 'lucide-react-native/icons/git-fork';
import Link from 'lucide-react-native/icons/link';
import Lock from 'lucide-react-native/icons/lock';
import { StyleSheet } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { CardMeta } from '@/marketplace/components/CardParts';
import { showAlert } from '@/services/alerts';
import { shareLink } from '@/services/device/files/downloads';
import { haptics } from '@/services/device/system/haptics';
import type { ChatShare } from '@/sharing/data/chatShares';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { Row } from '@/ui/Row';
import { ShareSection } from './ShareSection';

export function ActiveChatLink({ share }: { share: ChatShare }) {
  const { text, formatNumber } = useCopy(getChatSecondaryCopy);
  const clipboard = useClipboard();
  const url = share.share_url;

  // Call this only once the link is in the clipboard. The copy button checks the result of
  // `clipboard.copy` first, so a falsy result gives neither the vibration nor the alert.
  function confirmCopied() {
    haptics.success();
    showAlert(text('action.copied'), text('share.linkCopied'));
  }
  // The outcome `copied` means that the link was copied instead of shared, which the user would
  // not notice without the confirmation. Other outcomes need no message here, and a rejection is
  // ignored.
  const openShareSheet = () =>
    shareLink({ message: url, url }).then(
      (outcome) => outcome === 'copied' && confirmCopied(),
      () => {},
    );

  return (
    <ShareSection title={text('share.activeLink')}>
      <Card style={styles.card}>
        <Row gap={8}>
          <Icon source={Link} size={16} color="primary" />
          <Text size={14} numberOfLines={1} style={styles.fill}>
            {url}
          </Text>
        </Row>
        <Row gap={8} align="stretch">
          <Button
            icon={Copy}
            label={text('action.copy')}
            onPress={async () => (await clipboard.copy(url)) && confirmCopied()}
            style={styles.fill}
          />
          <Button
            variant="secondary"
            icon={ExternalLink}
            label={text('action.share')}
            onPress={openShareSheet}
            style={styles.fill}
          />
        </Row>
        <Row style={styles.facts}>
          <CardMeta icon={Eye} label={text('share.views', { count: formatNumber(share.view_count) })} />
          <CardMeta icon={GitFork} label={text('share.forks', { count: formatNumber(share.fork_count) })} />
          {share.has_password ? <CardMeta icon={Lock} label={text('share.protected')} /> : null}
        </Row>
      </Card>
    </ShareSection>
  );
}

/**
 * `fill` gives the two buttons equal widths, and in the row above it makes the address take the
 * space beside the icon, where it is cut to one line. `facts` wraps, so long translations or large
 * counts move to another line.
 */
const styles = StyleSheet.create({
  card: { gap: 14 },
  fill: { flex: 1 },
  facts: { flexWrap: 'wrap', columnGap: 14, rowGap: 4 },
});
