/*
 * Draws the pieces of the context list: the user's own rows, the header with the marketplace link
 * and the equipped community contexts, and placeholder rows. Own and equipped rows share one
 * frame, which shows the tile, name, badges and facts, and differ in where a press leads and which
 * control stands at the end. Sharing and deleting are handed to the caller with the whole context,
 * while unequipping is done here and reports its own failure. The header draws the equipped rows
 * itself but only the heading for the own ones, which it places last so that those rows can follow
 * it.
 */
import { router } from 'expo-router';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Globe from 'lucide-react-native/icons/globe';
import Share2 from 'lucide-react-native/icons/share-2';
import Trash2 from 'lucide-react-native/icons/trash-2';
import Users from 'lucide-react-native/icons/users';
import X from 'lucide-react-native/icons/x';
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ContextIconTile } from '@/contexts/components/ContextIconTile';
import { SectionHeading } from '@/contexts/components/own/DetailPieces';
import { contextScreenTexts } from '@/contexts/contextScreenTexts.copy';
import { getContextsTabCopy } from '@/contexts/contextsTab.copy';
import { joinFacts } from '@/contexts/data/contextDetailCopy';
import { formatRelativeTime } from '@/contexts/data/contextLabels';
import { type ContextRecord, getShareLabel } from '@/contexts/data/contextRecord';
import { openCommunityContext, openOwnContext } from '@/contexts/data/contextRoutes';
import { useToggleEquipContext } from '@/contexts/data/contextToggles';
import type { EquippedContext } from '@/contexts/data/equippedContexts';
import { MARKETPLACE_BROWSE_LABELS } from '@/i18n/featureNames';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { useCardStyle } from '@/ui/Card';
import { Avatar } from '@/ui/controls/Avatar';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow } from '@/ui/controls/ListRow';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useNow } from '@/ui/hooks/useNow';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { InlineDropdown } from '@/ui/menu/InlineDropdown';
import { Row } from '@/ui/Row';
import { SkeletonBox } from '@/ui/SkeletonBox';

/**
 * The children are the control at the end of the row, such as a menu or a remove button. The facts
 * arrive as one finished string, so the frame needs no knowledge of counts or dates.
 */
type RowFrameProps = PropsWithChildren<{
  context: ContextRecord;
  facts: string;
  badges?: ReactNode;
  onPress: () => void;
}>;

/**
 * The children stand beside the pressable area, not inside it, so a press on the menu or the
 * remove button doesn't also open the context. The name and the facts are each limited to one
 * line, which keeps rows equally high whatever the length of the text.
 */
const RowFrame = ({ context, facts, badges, onPress, children }: RowFrameProps) => (
  <Row>
    <Pressable feedback="highlight" onPress={onPress} style={styles.row}>
      <Row gap={12}>
        <ContextIconTile icon={context.icon} color={context.color} />
        <View style={styles.fill}>
          <Row gap={6}>
            <Text weight="medium" numberOfLines={1} style={styles.name}>
              {context.name}
            </Text>
            {badges}
          </Row>
          <Text size={12} color="mutedForeground" align="start" numberOfLines={1}>
            {facts}
          </Text>
        </View>
      </Row>
    </Pressable>
    {children}
  </Row>
);

type ContextRowProps = {
  context: ContextRecord;
  onShare: (context: ContextRecord) => void;
  onDelete: (context: ContextRecord) => void;
};

/**
 * Leads to the user's own context on a press and leaves sharing and deleting to the callbacks. The
 * row changes nothing itself, so a deleted context disappears only when the caller stops rendering
 * it.
 */
export function ContextRow({ context, onShare, onDelete }: ContextRowProps) {
  const copy = useCopy(getContextsTabCopy);
  const { intlLocale } = useLocalization();
  // The current time comes from a hook, which renders the row again as time passes. With a time
  // read once, an open list would go on showing "Just now" after five minutes.
  const now = useNow();
  // Sharing must stay first, because the menu of a context with direct access keeps only the first
  // entry through `slice(0, 1)`.
  const options = [
    { value: 'share', label: copy.menuShare, icon: Share2 },
    { value: 'delete', label: copy.menuDelete, icon: Trash2, destructive: true },
  ];

  // The two badges are independent, so a shared context that is also public or unlisted shows
  // both. Without the right to manage access there is no menu at all. The menu's key is the
  // context's id, so a row that receives another context gets a fresh menu and not the state of
  // the previous one. Any value other than 'share' ends in `onDelete`, so a third option would
  // need its own branch in `onSelect`.
  return (
    <RowFrame
      context={context}
      facts={joinFacts(
        copy.documentCount(context.document_count),
        formatRelativeTime(context.updated_at, copy, intlLocale, now),
      )}
      badges={
        <>
          {getShareLabel(context) ? <Icon source={Users} size={13} color="mutedForeground" /> : null}
          {['public', 'unlisted'].includes(context.visibility) ? (
            <Icon source={Globe} size={13} color="mutedForeground" />
          ) : null}
        </>
      }
      onPress={() => openOwnContext(context.id)}
    >
      {context.can_manage_access ? (
        <InlineDropdown
          key={context.id}
          accessibilityLabel={copy.contextActions}
          menuWidth={190}
          // A context that was shared with the user can be shared further, but not deleted.
          options={context.access_source === 'direct' ? options.slice(0, 1) : options}
          onSelect={(value) => (value === 'share' ? onShare(context) : onDelete(context))}
          triggerStyle={styles.menu}
        >
          <Icon source={Ellipsis} size={18} color="mutedForeground" />
        </InlineDropdown>
      ) : null}
    </RowFrame>
  );
}

/** A community context that the user has added to their own. */
function EquippedRow({ project_id, project }: EquippedContext) {
  const copy = useCopy(getContextsTabCopy);
  const ui = useIosUiCopy(contextScreenTexts);
  const toggle = useToggleEquipContext();
  // The catch turns a failed request into an alert, so the promise ends normally either way and
  // the button doesn't stay busy. The row isn't removed here; it goes when the equipped list
  // passed to the header no longer contains it.
  const [isBusy, unequip] = useSingleFlight(() =>
    toggle.mutateAsync(project_id).catch(() => showAlert(copy.errors.title, copy.errors.unequip)),
  );

  // The project supplies what is shown, while `project_id` identifies the context for opening and
  // unequipping. Without a creator name, the general community label takes its place.
  return (
    <RowFrame
      context={project}
      facts={joinFacts(
        `@${project.creator_username ?? copy.community}`,
        copy.documentCount(project.document_count),
      )}
      onPress={() => openCommunityContext(project_id)}
    >
      <IconButton
        removesItem
        icon={X}
        iconSize={16}
        color="mutedForeground"
        label={ui('Unequip {{p0}}', { p0: project.name })}
        haptic="lightImpact"
        busy={isBusy}
        onPress={() => unequip()}
      />
    </RowFrame>
  );
}

/**
 * `ownCount` is only a number because the own rows are drawn elsewhere. Each heading is left out
 * at a count of zero, so a user without contexts sees just the marketplace link.
 */
export function ContextsHeader({ equipped, ownCount }: { equipped: EquippedContext[]; ownCount: number }) {
  const copy = useCopy(getContextsTabCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy).contexts;
  const { locale } = useLocalization();
  const card = useCardStyle();

  return (
    <>
      <ListRow
        chevron
        icon={<Avatar icon={Globe} style={styles.tile} />}
        label={MARKETPLACE_BROWSE_LABELS[locale]}
        description={copy.browseMarketplaceDescription}
        haptic="lightImpact"
        onPress={() => router.push('/(tabs)/marketplace')}
        style={[card, styles.marketplace]}
      />
      {equipped.length > 0 ? (
        <View style={styles.section}>
          <SectionHeading label={labels.equipped} count={equipped.length} />
        </View>
      ) : null}
      {equipped.map((entry) => (
        <EquippedRow key={entry.project_id} {...entry} />
      ))}
      {ownCount > 0 ? (
        <View style={styles.section}>
          <SectionHeading label={labels.myContexts} count={ownCount} />
        </View>
      ) : null}
    </>
  );
}

/**
 * The boxes copy the shape of a real row, with a square tile and two bars for the name and the
 * facts. The row padding is the same as in `styles.row`, so change both together to keep the
 * content from shifting when it loads.
 */
export const ContextSkeletonRows = () => (
  <>
    {[1, 2, 3, 4, 5].map((place) => (
      <Row key={place} gap={12} style={styles.skeleton}>
        <SkeletonBox width={40} height={40} borderRadius={12} />
        <View style={[styles.fill, styles.bars]}>
          <SkeletonBox width="60%" height={13} />
          <SkeletonBox width="38%" height={10} />
        </View>
      </Row>
    ))}
  </>
);

/**
 * `name` may shrink, so a long name is cut short and the badges after it keep their space. In the
 * same way `row` takes the remaining width and leaves the end control its own.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flex: 1, paddingHorizontal: 8, paddingVertical: 10, borderRadius: 14 },
  name: { flexShrink: 1 },
  menu: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  tile: { borderRadius: 10 },
  marketplace: { marginHorizontal: 8 },
  section: { paddingHorizontal: 8, paddingTop: 22, paddingBottom: 4 },
  skeleton: { paddingHorizontal: 8, paddingVertical: 10 },
  bars: { gap: 8 },
});
