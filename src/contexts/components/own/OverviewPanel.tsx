/*
 * Builds the overview of a context from the user's rights and three separate queries. The rows at
 * the top depend only on the `context` record: what the user may do decides which facts and
 * actions appear. Below them, `ContextNeedsReview` reads suggestions and file requests, and
 * `ContextRecentActivity` reads the latest events. Each loads and fails by itself, so a slow or
 * failed read doesn't hold back the rows above. Adding documents and sharing are left to the
 * parent through callbacks.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check';
import FileUp from 'lucide-react-native/icons/file-up';
import Globe from 'lucide-react-native/icons/globe';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import Share2 from 'lucide-react-native/icons/share-2';
import Upload from 'lucide-react-native/icons/upload';
import Users from 'lucide-react-native/icons/users';
import { StyleSheet, View } from 'react-native';
import { contextScreenTexts } from '@/contexts/contextScreenTexts.copy';
import {
  useContextActivity,
  useContextFileRequests,
  useContextSuggestions,
} from '@/contexts/data/collaboration';
import { contextActivityLabel } from '@/contexts/data/contextActivityLabel';
import { getContextDetailCopy, joinFacts } from '@/contexts/data/contextDetailCopy';
import { sharedWithLabel } from '@/contexts/data/contextLabels';
import type { ContextRecord } from '@/contexts/data/contextRecord';
import { getOwnContextCopy } from '@/contexts/ownContext.copy';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import type { ContextId } from '@/services/ids';
import { useCardStyle } from '@/ui/Card';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { useNow } from '@/ui/hooks/useNow';
import { Row } from '@/ui/Row';
import { RowsCard } from '@/ui/RowsCard';
import { ActorAvatar, ReadFailure, Section } from './DetailPieces';

type Props = { context: ContextRecord; onAddDocuments: () => void; onShare: () => void };

/** A context's first tab: who shares it, what waits for the user's decision, and what happened last. */
export function OverviewPanel({ context, onAddDocuments, onShare }: Props) {
  const copy = useCopy(getContextDetailCopy);
  const { manageSharing } = useCopy(getOwnContextCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy).contexts;
  const ui = useIosUiCopy(contextScreenTexts);
  const card = useCardStyle();
  const { id, can_edit_content: canEdit, can_manage_access: canManage } = context;
  // The name of the person who shared it counts only for access of the kind 'direct'. Otherwise
  // this is null, which hides the row and also plays a part in the empty state at the end.
  const sharedBy = context.access_source === 'direct' ? context.shared_by_display_name : null;
  // Only people who manage access are shown whom the context is shared with.
  const sharedWith = canManage ? sharedWithLabel(context, copy) : null;
  // For the two rows that only state a fact. They have no `onPress` or chevron, unlike the action
  // rows, and cut a long list of names to one line.
  const factProps = { style: card, descriptionProps: { numberOfLines: 1 } };

  // The empty state needs all three to be missing: the right to edit, the right to manage and a
  // known sharer. A read-only user with a sharer's name sees that row instead.
  return (
    <>
      {sharedBy ? (
        <ListRow {...factProps} icon={Share2} label={copy.text('share.sharedBy')} description={sharedBy} />
      ) : null}
      {sharedWith ? (
        <ListRow {...factProps} icon={Users} label={copy.text('share.sharedWith')} description={sharedWith} />
      ) : null}
      {canEdit ? (
        <ListRow
          chevron
          icon={Upload}
          label={labels.addDocuments}
          description={labels.addDocumentsSubtitle}
          onPress={onAddDocuments}
          style={card}
        />
      ) : null}
      {canManage ? (
        <ListRow
          chevron
          icon={Globe}
          label={manageSharing}
          description={labels.accessSubtitle}
          onPress={onShare}
          style={card}
        />
      ) : null}
      <ContextNeedsReview projectId={id} canEdit={canEdit} />
      <ContextRecentActivity projectId={id} />
      {canEdit || canManage || sharedBy ? null : (
        <EmptyState
          icon={Users}
          title={labels.nothingToManage}
          description={ui('You have read-only access to this context.')}
        />
      )}
    </>
  );
}

/**
 * Sums up what is waiting in this context. Both queries feed the summary row, so it says
 * "Checking…" until neither is loading any more.
 */
function ContextNeedsReview({ projectId, canEdit }: { projectId: ContextId; canEdit: boolean }) {
  const ui = useIosUiCopy(contextScreenTexts);
  const { text } = useCopy(getContextDetailCopy);
  const { fileRequests } = useCopy(getIosSurfaceLabelsCopy).contexts;
  const suggestions = useContextSuggestions(projectId);
  const requests = useContextFileRequests(projectId, canEdit);

  // All six texts exist, such as "{{p0}} open requests". TypeScript can't tell, so the cast names one of them.
  const count = (thing: 'suggestion' | 'submission' | 'open request', p0: number) =>
    ui(`{{p0}} ${thing}${p0 === 1 ? '' : 's'}` as '{{p0}} suggestion', { p0 });
  // The fallback to 0 covers the time before the data arrives. It isn't mistaken for a real 0,
  // because `isChecking` and `failedQueries` take precedence in what is shown.
  const suggestionCount = suggestions.data?.length ?? 0;
  // Adds up the pending submissions of all requests, whatever their status: two requests with 2
  // and 1 pending give 3.
  const submissionCount = (requests.data ?? []).reduce((sum, { pendingCount }) => sum + pendingCount, 0);
  // Counts requests, not submissions, so an open request with nothing pending still adds 1.
  const openRequestCount = (requests.data ?? []).filter(({ status }) => status === 'open').length;
  const isChecking = suggestions.isLoading || requests.isLoading;
  // Open requests don't count here, since they wait on other people's files. With 0 suggestions, 0
  // submissions and 2 open requests, the summary is "All clear" above "2 open requests".
  const isClear = !isChecking && suggestionCount + submissionCount === 0;
  // A list that couldn't be read shows an error, not a count of 0.
  const failedQueries = [suggestions, requests].filter(({ isError, data }) => isError && !data);

  // The summary has to stay first, because people who can't edit get only the first row. While
  // loading, a single space takes the place of the description, so the row doesn't claim a count
  // that isn't known yet.
  const rows = [
    <ListRow
      key="summary"
      icon={
        <Icon source={isClear ? CircleCheck : Lightbulb} size={20} color={isClear ? 'success' : 'primary'} />
      }
      label={ui(isChecking ? 'Checking…' : isClear ? 'All clear' : 'Waiting on you')}
      description={
        isChecking
          ? ' '
          : joinFacts(count('suggestion', suggestionCount), count('submission', submissionCount))
      }
    />,
    <ListRow
      key="requests"
      icon={<Icon source={FileUp} size={20} color="mutedForeground" />}
      label={fileRequests}
      description={
        requests.isLoading
          ? ' '
          : openRequestCount
            ? count('open request', openRequestCount)
            : ui('No open requests')
      }
    />,
  ];

  // Only people who can edit the context see its file requests.
  const visibleRows = canEdit ? rows : rows.slice(0, 1);

  // One unreadable list replaces both rows, as the summary would otherwise be based on half the
  // facts. A failed reload with earlier data still present doesn't count as a failure. Retrying
  // fetches only the queries that failed, and the button is busy while any of those is fetching.
  return (
    <Section label={ui('NEEDS REVIEW')}>
      {failedQueries.length > 0 ? (
        <ReadFailure
          message={text('preview.failed')}
          busy={failedQueries.some(({ isFetching }) => isFetching)}
          onRetry={() => Promise.all(failedQueries.map((query) => query.refetch()))}
        />
      ) : (
        <RowsCard rows={visibleRows} />
      )}
    </Section>
  );
}

/**
 * Lists the events in the order in which the query returns them.
 */
function ContextRecentActivity({ projectId }: { projectId: ContextId }) {
  const ui = useIosUiCopy(contextScreenTexts);
  const { relativeTime } = useCopy(getContextDetailCopy);
  const now = useNow();
  const { data: events, isError } = useContextActivity(projectId);
  // The section is an extra, so it disappears while loading, after an error and when there are no
  // events, without a spinner or message. This return has to stay below the hooks, which must run
  // on every render.
  if (isError || !events?.length) return null;

  // An event without a known actor name starts with "Someone", and one without a time leaves out
  // its second line.
  const rows = events.map(({ id, actor, actionType, createdAt }) => (
    <Row key={id} gap={12} style={styles.event}>
      <ActorAvatar actor={actor} />
      <View style={styles.fill}>
        <Text size={14} align="start" numberOfLines={2}>
          <Text weight="semiBold">{actor.name ?? ui('Someone')}</Text> {contextActivityLabel(actionType)}
        </Text>
        {createdAt ? (
          <Text size={12} color="mutedForeground" align="start">
            {relativeTime(createdAt, now)}
          </Text>
        ) : null}
      </View>
    </Row>
  ));
  return (
    <Section label={ui('RECENT ACTIVITY')}>
      <RowsCard rows={rows} />
    </Section>
  );
}

/**
 * `fill` gives the event's text the width left beside the avatar, so long lines wrap or are cut
 * instead of running out of the row.
 */
const styles = StyleSheet.create({
  event: { paddingHorizontal: 12, paddingVertical: 10 },
  fill: { flex: 1 },
});
