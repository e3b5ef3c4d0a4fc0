/*
 * Shows the share link of a context, lets those who manage it replace the link, and offers the
 * choice between a viewing and an editing link. Replacing the link and allowing editing must be
 * confirmed through `confirmSharing`, while going back to viewing is applied at once. Rejected
 * requests end in an alert from `failureHandler`. Neither the link nor the role is stored here:
 * both are drawn from props, so a change becomes visible when the parent passes new ones.
 */
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import Eye from 'lucide-react-native/icons/eye';
import Pencil from 'lucide-react-native/icons/pencil';
import { StyleSheet, View } from 'react-native';
import { Section } from '@/contexts/components/own/DetailPieces';
import {
  type ContextShareState,
  useRegenerateShareLink,
  useSetContextLinkRole,
} from '@/contexts/data/sharing/sharing';
import { getPublishContextCopy } from '@/contexts/publishContext.copy';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import type { ContextId } from '@/services/ids';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { Row } from '@/ui/Row';
import { ChoiceCard, ChoiceCards } from './ChoiceCard';
import { Picker } from './Picker';
import { confirmSharing, failureHandler } from './shareAlerts';

/**
 * The link is cut to one line on the screen, but the button copies all of `url`. The vibration
 * follows only if `copy` reports that it was done.
 */
export function CopyableLink({ url, disabled = false }: { url: string; disabled?: boolean }) {
  const { text } = useCopy(getPublishContextCopy);
  const { colors } = useTheme();
  const { isCopied, copy } = useClipboard(1800);
  return (
    <Row gap={8} style={[styles.pill, { backgroundColor: colors.inputSurface }]}>
      <Text size={12} color="mutedForeground" numberOfLines={1} style={styles.url}>
        {url}
      </Text>
      <Button
        pill
        size="small"
        icon={isCopied ? Check : Copy}
        label={text(isCopied ? 'link.copied' : 'link.copy')}
        accessibilityLabel={text('a11y.copyShareLink')}
        disabled={disabled}
        onPress={() => copy(url).then((isDone) => isDone && haptics.success())}
      />
    </Row>
  );
}

/**
 * Without `share.canManage`, only the link and its copy button are shown. The menu offers the same
 * two ways of replacing whether a token exists or not; just the button's wording changes from
 * generating to regenerating.
 */
export function ShareLinkBox({
  projectId,
  url,
  share,
  isLoading,
}: {
  projectId: ContextId;
  url: string;
  share: ContextShareState;
  /** Until `share` has loaded, the link may lack the token that lets people in. */
  isLoading: boolean;
}) {
  const { text } = useCopy(getPublishContextCopy);
  const rotation = useRegenerateShareLink(projectId);
  // Disables copying during a rotation too, since the link on display is then about to be
  // replaced.
  const isBusy = isLoading || rotation.isPending;

  // With `revokesAccess`, people who "equipped" the context through the old link lose access.
  const rotate = (revokesAccess: boolean) =>
    rotation.mutateAsync(revokesAccess).then(({ revokedEquipped }) => {
      // A fulfilled request can still have failed in part: if revoking was asked for and
      // `revokedEquipped` is falsy, the alert says that people couldn't be removed. For a plain
      // rotation that value is ignored. Rejected requests go to the handler below instead.
      if (revokesAccess && !revokedEquipped)
        showAlert(text('alert.couldntRemove'), text('alert.failedRemove'));
      else haptics.success();
    }, failureHandler('regenerate share link'));

  return (
    <Card tint="primary">
      <View>
        <Text size={14} weight="semiBold" align="start">
          {text('share.linkTitle')}
        </Text>
        <Text size={12} color="mutedForeground" align="start">
          {text('share.linkDescription')}
        </Text>
      </View>
      {/* With a new `key`, "Copied" disappears when the link changes. */}
      <CopyableLink key={url} url={url} disabled={isBusy} />
      {share.canManage ? (
        <>
          <Picker
            align="left"
            label={text(share.shareToken ? 'share.regenerate' : 'share.generate')}
            accessibilityLabel={text(
              share.shareToken ? 'a11y.regenerateShareLink' : 'a11y.generateShareLink',
            )}
            busy={isBusy}
            options={[
              {
                value: 'rotate',
                label: text('menu.rotateOnly'),
                subtitle: text('menu.rotateOnlyDescription'),
              },
              {
                value: 'rotateRevoke',
                label: text('menu.rotateRevoke'),
                subtitle: text('menu.rotateRevokeDescription'),
                destructive: true,
              },
            ]}
            onSelect={(value) => confirmSharing(value, () => rotate(value === 'rotateRevoke'))}
          />
          <Text size={12} color="mutedForeground" align="start">
            {text('share.changesImmediate')}
          </Text>
        </>
      ) : null}
    </Card>
  );
}

type LinkAccessProps = {
  projectId: ContextId;
  linkRole: ContextShareState['linkRole'];
  /** Called before the role is changed, and again if that fails. */
  onChange: (role: ContextShareState['linkRole']) => void;
};

/**
 * The parent owns the role. This component reports a new one early, so that the card can be marked
 * as selected while the request is still running, and the cards stay disabled until it ends.
 */
export function LinkAccess({ projectId, linkRole, onChange }: LinkAccessProps) {
  const { text } = useCopy(getPublishContextCopy);
  const { colors } = useTheme();
  const { mutateAsync, isPending } = useSetContextLinkRole(projectId);
  // `linkRole` is the value from the rendering in which this function was made, so it still is the
  // old role after `onChange(role)`. Going from 'view' to 'edit', a failure thus calls
  // `onChange('view')` and then shows the alert.
  function apply(role: typeof linkRole) {
    onChange(role);
    mutateAsync(role).then(haptics.selection, (error) => {
      onChange(linkRole);
      failureHandler('update link access')(error);
    });
  }

  function choose(role: typeof linkRole) {
    // Pressing the selected card neither sends a request nor asks a question.
    if (role === linkRole) return;
    // Only the step to 'edit' is confirmed. If the user cancels, `apply` never runs, so the
    // selection stays as it was.
    if (role === 'view') apply(role);
    else confirmSharing('editLink', () => apply(role));
  }

  return (
    <Section
      label={text('section.linkAccess')}
      trailing={
        isPending ? (
          <View style={styles.spinner}>
            <ActivityIndicator color={colors.mutedForeground} />
          </View>
        ) : null
      }
    >
      <ChoiceCards label={text('section.linkAccess')}>
        {(['view', 'edit'] as const).map((role) => (
          <ChoiceCard
            key={role}
            icon={role === 'view' ? Eye : Pencil}
            label={text(`link.${role}`)}
            description={text(`link.${role}Description`)}
            selected={role === linkRole}
            disabled={isPending}
            onPress={() => choose(role)}
          />
        ))}
      </ChoiceCards>
    </Section>
  );
}

/**
 * The wider padding at the start keeps the link's text clear of the rounded end, while the button
 * sits close to the other one.
 */
const styles = StyleSheet.create({
  pill: { alignSelf: 'stretch', padding: 4, paddingStart: 14, borderRadius: 999 },
  url: { flex: 1 },
  // Not taller than the heading, so that the cards don't move.
  spinner: { height: 12, justifyContent: 'center' },
});
