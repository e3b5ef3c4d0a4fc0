/*
 * Lists the live sources of a context below a heading with their number, a button for adding one
 * and a row of totals. One query feeds the number, the totals and the list, each of which works on
 * the same array. The area below the totals shows a spinner, a problem, an empty state or one card
 * per source. Adding happens in a separate sheet, which gets the context's id and a callback to
 * close it.
 */
import Plus from 'lucide-react-native/icons/plus';
import Radio from 'lucide-react-native/icons/radio';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { contextScreenTexts } from '@/contexts/contextScreenTexts.copy';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { type LiveSource, useLiveSources } from '@/contexts/data/live/liveSources';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { getUploadMediaCopy } from '@/i18n/uploadMedia.copy';
import { useCopy } from '@/i18n/useCopy';
import { hasStatus } from '@/services/apiErrors';
import type { ContextId } from '@/services/ids';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { ListSpinner } from '@/ui/list/ListStates';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { AddLiveSourceSheet } from './AddLiveSourceSheet';
import { LiveSourceCard } from './LiveSourceCard';
import { ProblemCard } from './sourcePieces';

/** Live sources are external pages and files that the service reads regularly. */
export function LiveSourcesPanel({ projectId }: { projectId: ContextId }) {
  const { text } = useCopy(getContextDetailCopy);
  const { formatNumber } = useLocalization();
  const { api } = useCopy(getUploadMediaCopy);
  // The empty default lets the code below read `sources.length` before there is data, which hides
  // the number and the totals. Should the hook return older data together with an error, both stay
  // visible above the problem card.
  const { data: sources = [], error, isLoading } = useLiveSources(projectId);
  // The sheet is mounted only while this is true, so its own component state starts afresh each
  // time it is opened.
  const [isAdding, setAdding] = useState(false);

  // The order of the checks matters. While loading or after a failure `sources` may be the empty
  // default, so testing the length first would claim that the context has no sources.
  function body() {
    if (isLoading) return <ListSpinner />;
    // A 403 means that the user may not read the sources, which trying again won't change, so it
    // has a message of its own.
    if (error)
      return <ProblemCard message={hasStatus(error, 403) ? api.permissionDenied : text('live.loadFailed')} />;
    if (sources.length === 0)
      return <EmptyState title={text('live.empty')} description={text('live.subtitle')} />;
    return sources.map((source) => <LiveSourceCard key={source.id} projectId={projectId} source={source} />);
  }

  return (
    <>
      <Row gap={8}>
        <Icon source={Radio} size={18} color="primary" />
        <Text role="heading" weight="semiBold" numberOfLines={1}>
          {text('live.title')}
        </Text>
        {sources.length > 0 ? <Tag label={formatNumber(sources.length)} /> : null}
        <View style={styles.fill} />
        <Button
          pill
          size="small"
          icon={Plus}
          label={text('live.add')}
          accessibilityLabel={text('a11y.addLiveSource')}
          onPress={() => setAdding(true)}
        />
      </Row>
      {sources.length > 0 ? <Stats sources={sources} /> : null}
      {body()}
      {isAdding ? <AddLiveSourceSheet projectId={projectId} onClose={() => setAdding(false)} /> : null}
    </>
  );
}

/**
 * Sums up the sources it is given. The figures are independent and needn't add up to the number of
 * sources: an `active` source with two consecutive errors counts in the first and the second, and
 * a `paused` one without errors in neither.
 */
function Stats({ sources }: { sources: LiveSource[] }) {
  const ui = useIosUiCopy(contextScreenTexts);
  // Goes by the error counter and not by the status, so a source counts from its first failure
  // until the counter is back at 0.
  const troubled = sources.filter(({ consecutive_errors }) => consecutive_errors > 0).length;
  // The labels also serve as React keys, so they must differ from one another in every language.
  // Only the second entry can turn red, and only above 0. The last adds up the items: sources with
  // 10, 0 and 5 give 15.
  const stats = [
    { label: ui('Active'), value: sources.filter(({ status }) => status === 'active').length },
    { label: ui('Needs attention'), value: troubled, isAlarming: troubled > 0 },
    {
      label: ui('Items tracked'),
      value: sources.reduce((sum, { total_items_tracked }) => sum + total_items_tracked, 0),
    },
  ];
  return (
    <Row gap={8} align="stretch">
      {stats.map(({ label, value, isAlarming }) => (
        <Card key={label} style={styles.stat}>
          <Text size={18} weight="semiBold" color={isAlarming ? 'destructive' : 'foreground'} align="center">
            {value}
          </Text>
          <Text size={11} color="mutedForeground" align="center">
            {label}
          </Text>
        </Card>
      ))}
    </Row>
  );
}

/**
 * `fill` is an empty stretch that pushes the add button to the end of the heading row. `stat`
 * gives the three cards equal widths.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  stat: { flex: 1, gap: 0, paddingHorizontal: 4, paddingVertical: 10 },
});
