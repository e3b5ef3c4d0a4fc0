/*
 * Lists the updates found in a context's watched sources under a headline that sums up the week.
 * The data arrives ready in `watched`; the panel itself sends only two changes, marking updates as
 * seen and rating one. Showing the panel to someone who can edit is enough to mark the updates as
 * seen. The panel also holds which card is expanded, and each `UpdateCard` reports taps back
 * through callbacks.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import ThumbsDown from 'lucide-react-native/icons/thumbs-down';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { contextScreenTexts } from '@/contexts/contextScreenTexts.copy';
import { getContextDetailCopy, joinFacts } from '@/contexts/data/contextDetailCopy';
import {
  type ContextWatch,
  type ContextWatchUpdate,
  type UpdateRating,
  useMarkUpdatesSeen,
  useUpdateFeedback,
} from '@/contexts/data/contextWatch';
import type { DocumentReference } from '@/contexts/data/documents/contextDocument';
import { countThisWeek, isImportant, isSummary, sourceLabelOf } from '@/contexts/data/watchSummary';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import type { ContextId } from '@/services/ids';
import { openOutside } from '@/services/links/links';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { useNow } from '@/ui/hooks/useNow';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';

type Props = {
  projectId: ContextId;
  // `watched.watch` says whether the updates are paused, and how the user is told of them.
  watched: ContextWatch;
  /**
   * Called for the document of a summary as well as for documents an update has made outdated.
   */
  onOpenDocument: (document: DocumentReference) => void;
};

/** Shows what has changed in a context's live sources (external pages and files). */
export function ContextUpdatesPanel({ projectId, watched, onOpenDocument }: Props) {
  const { formatNumber } = useLocalization();
  const ui = useIosUiCopy(contextScreenTexts);
  const { watch, updates, unreadCount, canEdit, skippedCount, sources } = watched;
  const marking = useMarkUpdatesSeen(projectId);
  const feedback = useUpdateFeedback(projectId);
  // Holds a single id, so expanding one card collapses the one before it. Null means that all are
  // collapsed.
  const [expandedId, setExpandedId] = useState<string | null>(null);

  // As an effect event it sees the latest `marking` without being a dependency of the effect, so a
  // change in the mutation's state doesn't run the effect again. Nothing is sent while an earlier
  // call is still pending.
  const markSeen = useEffectEvent(() => marking.isPending || marking.mutate());
  // Runs on mount and when either value changes, so updates that arrive while the panel is open
  // are marked too. Once the unread count is back to 0, there is nothing to send. People who can't
  // edit never trigger it.
  useEffect(() => {
    if (canEdit && unreadCount > 0) markSeen();
  }, [canEdit, unreadCount]);

  // With 3 changes of which 1 is important, the English headline reads "3 changes this week, 1
  // important." With 1 change and none important it is "1 change this week." When there are no
  // changes, the headline is built but another sentence is shown.
  const { changes, important } = countThisWeek(updates);
  const importantCount = important ? `, ${formatNumber(important)} ${ui('important')}` : '';
  const headline = `${formatNumber(changes)} ${ui(changes === 1 ? 'change this week' : 'changes this week')}${importantCount}.`;
  // Without a `watch` this is false, and the note below the headline is left out altogether.
  const isPaused = watch?.status === 'paused';
  // Any way of telling other than 'weekly' gets the second text. A paused watch shows "Paused"
  // instead of either.
  const deliveryNote =
    watch?.tell === 'weekly'
      ? 'You get these as one weekly summary.'
      : 'Important ones also go to your notifications.';

  // An empty list explains itself differently when paused, since then no check is about to fill
  // it. The skipped count appears only below actual updates. `onRate` is left undefined for people
  // who can't edit, which is how the cards know to hide the rating.
  return (
    <>
      <View>
        <Text size={16} weight="semiBold" align="start">
          {changes ? headline : ui('No changes that matter this week.')}
        </Text>
        {watch ? <Text {...NOTE}>{ui(isPaused ? 'Paused' : deliveryNote)}</Text> : null}
      </View>
      {updates.length === 0 ? (
        <Card>
          <Text {...NOTE}>
            {ui(
              isPaused
                ? 'Watching is paused. Resume it on the Sources tab.'
                : 'Nothing yet. The first check reads each page as it is today; changes that matter show up here after that.',
            )}
          </Text>
        </Card>
      ) : null}
      {updates.map((update) => (
        <UpdateCard
          key={update.id}
          update={update}
          sourceLabel={sourceLabelOf(update, sources)}
          isExpanded={update.id === expandedId}
          onToggle={() => setExpandedId(update.id === expandedId ? null : update.id)}
          onRate={canEdit ? (status) => feedback.mutate({ updateId: update.id, status }) : undefined}
          onOpenDocument={onOpenDocument}
        />
      ))}
      {updates.length > 0 && skippedCount > 0 ? (
        <Text
          {...NOTE}
        >{`${formatNumber(skippedCount)} ${ui("skipped in the last 30 days: small changes that didn't matter to what you asked (layout, dates, wording).")}`}</Text>
      ) : null}
    </>
  );
}

/**
 * Maps an update's `kind` to its tag. Every kind needs an entry, because the card reads `label`
 * and `color` without a fallback. `as const` keeps the exact strings as types, so that `ui` can
 * check the labels as known texts.
 */
const KINDS = {
  new: { label: 'New', color: 'info' },
  briefing: { label: 'Briefing', color: 'warning' },
  dossier: { label: 'Where things stand', color: 'warning' },
  change: { label: 'Change', color: 'success' },
} as const;

/**
 * The card keeps no state of its own: whether it is expanded and how it is rated both come from
 * the panel.
 */
type UpdateCardProps = Pick<Props, 'onOpenDocument'> & {
  update: ContextWatchUpdate;
  sourceLabel: string;
  isExpanded: boolean;
  onToggle: () => void;
  onRate?: (rating: UpdateRating) => void;
};

/**
 * Shows one update, leaving out each part that has no value. The quote and the link to the page
 * wait until the card is expanded, while the old and new text and the reason are visible from the
 * start.
 */
function UpdateCard({ update, sourceLabel, isExpanded, onToggle, onRate, onOpenDocument }: UpdateCardProps) {
  const ui = useIosUiCopy(contextScreenTexts);
  const { relativeTime } = useCopy(getContextDetailCopy);
  const now = useNow();
  const { colors } = useTheme();
  const {
    kind,
    status,
    title,
    before_text,
    after_text,
    why,
    quote,
    url,
    document_id,
    outdated_documents,
    created_at,
  } = update;

  // The dot marks updates whose status is still 'new'. With `onRate` given, a status of 'useful'
  // replaces both thumbs with "Thanks", and any other status keeps them. A summary's document is
  // opened under the update's title, while outdated documents bring their own names.
  return (
    <Card>
      <Row gap={6}>
        {isImportant(update) ? <Tag label={ui('Important')} color="destructive" /> : null}
        <Tag label={ui(KINDS[kind].label)} color={KINDS[kind].color} />
        {status === 'new' ? <Dot color={colors.primary} /> : null}
        <Text {...NOTE} size={12} numberOfLines={1} style={styles.fill}>
          {joinFacts(sourceLabel, created_at && relativeTime(created_at, now))}
        </Text>
      </Row>
      <Text weight="semiBold" align="start">
        {title}
      </Text>
      {before_text ? (
        <Text {...NOTE} size={14}>
          {ui('Was')}: <Text style={styles.struck}>{before_text}</Text>
        </Text>
      ) : null}
      {after_text ? (
        <Text size={14} align="start">
          <Text weight="semiBold" color="success">
            {ui('Now')}:{' '}
          </Text>
          {after_text}
        </Text>
      ) : null}
      {why ? <Text {...NOTE}>{`${ui('Why it matters')}: ${why}`}</Text> : null}
      {isSummary(update) && document_id ? (
        <LinkButton
          label={ui(kind === 'dossier' ? 'Read it' : 'Read the briefing')}
          onPress={() => onOpenDocument({ id: document_id, name: title })}
        />
      ) : null}
      {outdated_documents.length > 0 ? (
        <Card tint="warning" style={styles.outdated}>
          <Row gap={6}>
            <Icon source={TriangleAlert} size={14} color="warning" />
            <Text size={13} weight="medium">
              {ui('Still says the old thing:')}
            </Text>
          </Row>
          {outdated_documents.map((document) => (
            <LinkButton key={document.id} label={document.name} onPress={() => onOpenDocument(document)} />
          ))}
        </Card>
      ) : null}
      {isExpanded && quote ? <Text {...NOTE} style={styles.quote}>{`“${quote}”`}</Text> : null}
      {isExpanded && url ? (
        <LinkButton label={ui('Open page')} trailingIcon={ExternalLink} onPress={() => openOutside(url)} />
      ) : null}
      <Row gap={8}>
        <View style={styles.fill}>
          {quote ? (
            <LinkButton
              label={ui(isExpanded ? 'Hide source' : 'See source')}
              expanded={isExpanded}
              onPress={onToggle}
            />
          ) : null}
        </View>
        {onRate && status === 'useful' ? (
          <Text size={13} weight="medium" color="success">
            {ui('Thanks')}
          </Text>
        ) : null}
        {onRate && status !== 'useful' ? (
          <>
            <IconButton {...THUMB} icon={ThumbsUp} label={ui('Useful')} onPress={() => onRate('useful')} />
            <IconButton
              {...THUMB}
              icon={ThumbsDown}
              label={ui('Not useful: hide it')}
              onPress={() => onRate('not_useful')}
            />
          </>
        ) : null}
      </Row>
    </Card>
  );
}

/**
 * The caller's props are spread last and so win over these defaults. A `style` passed in would
 * replace `styles.link` entirely, not add to it.
 */
const LinkButton = (button: ButtonProps) => (
  <Button variant="plain" size="small" numberOfLines={1} style={styles.link} {...button} />
);

/**
 * Spread first on a `Text`, so props written after it win: with `size={14}` the old text gets
 * larger but keeps the line height of 19.
 */
const NOTE = { size: 13, lineHeight: 19, color: 'mutedForeground', align: 'start' } as const;
/**
 * Shared by both rating buttons so that they stay the same size.
 */
const THUMB = { size: 36, iconSize: 16, color: 'mutedForeground' } as const;

/**
 * `link` has no horizontal padding, so a button's label lines up with the text above it, and its
 * maximum width keeps a long document name inside the card.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  struck: { textDecorationLine: 'line-through' },
  quote: { fontStyle: 'italic' },
  outdated: { gap: 0, paddingTop: 10, paddingBottom: 2 },
  link: { alignSelf: 'flex-start', maxWidth: '100%', paddingHorizontal: 0 },
});
