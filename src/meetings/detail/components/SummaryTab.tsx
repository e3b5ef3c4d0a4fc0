/*
 * Lays out the summary tab: the summary, action items, decisions, key topics and participants.
 * Except for the summary, a section without entries is left out. The insights are derived from the
 * meeting record on each render, and the citation links in both lists share one set of props that
 * leads back to the caller's onJump. The right to edit is handed down to the summary text and the
 * action items, which do their own saving.
 */
import { Fragment, type PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { SectionLabel } from '@/meetings/components/StepControls';
import type { MeetingDetail } from '@/meetings/data/meeting';
import { meaningfulTopics, WIDE_DOT } from '@/meetings/data/meetingLabels';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { Divider } from '@/ui/Divider';
import { Dot } from '@/ui/Dot';
import { Row } from '@/ui/Row';
import { ScreenScroll } from '@/ui/ScreenScroll';
import { shownInsights, summaryPlaceholder } from '../data/summary';
import { ActionItems } from './ActionItems';
import { CitationLink } from './SummaryLink';
import { SummaryText } from './SummaryText';

type SummaryTabProps = {
  detail: MeetingDetail;
  /**
   * Affects only the choice of the placeholder.
   */
  isSummaryLate: boolean;
  /**
   * Gets the segment index of the citation that was pressed.
   */
  onJump: (segmentIndex: number) => void;
};

export function SummaryTab({
  detail: { meeting, participants, capabilities },
  isSummaryLate,
  onJump,
}: SummaryTabProps) {
  const { text, formatNumber } = useCopy(getMeetingDetailCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy).meetings;
  const uiText = useIosUiCopy(meetingTexts);
  const { colors } = useTheme();
  // ActionItems uses an index in actions as the position to tick, so sorting or filtering the list
  // here would tick the wrong items.
  const { actions, decisions, hasTimings } = shownInsights(meeting);
  // Bundled because the action items and the decisions spread the same two props into their links.
  const citationProps = { hasTimings, onJump };
  // While there is a placeholder, it replaces SummaryText, and with it the means to edit the
  // summary.
  const placeholder = summaryPlaceholder(meeting, isSummaryLate);
  // Each topic serves as its own React key below, so duplicates must go. The Set keeps the first
  // of each in order: Budget, Hiring, Budget becomes Budget, Hiring.
  const topics = [...new Set(meaningfulTopics(meeting.key_topics))];

  // Each decision shows at most its first citation; an empty list leaves the link out. Its key
  // falls back to the position if the id is empty. Hosts are marked in the list of participants,
  // so a host called Ana reads “Ana (host)” if that is the translated word.
  return (
    <ScreenScroll contentContainerStyle={styles.content}>
      <Section label={text('detail.summary')}>
        {placeholder ? (
          <Text lineHeight={22} color="mutedForeground" align="start">
            {text(placeholder)}
          </Text>
        ) : (
          <SummaryText meeting={meeting} canEdit={capabilities.canEdit} />
        )}
      </Section>
      {actions.length > 0 ? (
        <View>
          <SectionLabel label={labels.actionItems} count={formatNumber(actions.length)} />
          <ActionItems
            meeting={meeting}
            items={actions}
            canEdit={capabilities.canEdit}
            citationProps={citationProps}
          />
        </View>
      ) : null}
      {decisions.length > 0 ? (
        <View>
          <SectionLabel label={text('detail.decisions')} count={formatNumber(decisions.length)} />
          {decisions.map(({ id, description, citations: [citation] }, position) => (
            <Fragment key={id || position}>
              {position > 0 ? <Divider /> : null}
              <Row gap={10} align="flex-start" style={styles.decision}>
                <View style={styles.bullet}>
                  <Dot color={colors.primary} />
                </View>
                <View style={styles.grow}>
                  <Text lineHeight={23}>{description}</Text>
                  {citation ? (
                    <CitationLink citation={citation} prefix={uiText('Evidence ·')} {...citationProps} />
                  ) : null}
                </View>
              </Row>
            </Fragment>
          ))}
        </View>
      ) : null}
      {topics.length > 0 ? (
        <Section label={text('detail.keyTopics')}>
          <Row gap={8} style={styles.topics}>
            {topics.map((topic) => (
              <View key={topic} style={[styles.topic, { borderColor: colors.border }]}>
                <Text size={13}>{topic}</Text>
              </View>
            ))}
          </Row>
        </Section>
      ) : null}
      {participants.length > 0 ? (
        <Section label={labels.participants}>
          <Text size={14} lineHeight={22} align="start">
            {participants
              .map(({ name, is_host }) => (is_host ? `${name} (${text('detail.host')})` : name))
              .join(WIDE_DOT)}
          </Text>
        </Section>
      ) : null}
    </ScreenScroll>
  );
}

/**
 * Wraps a label and its content with an even gap. The action items and decisions use SectionLabel
 * directly instead, as they show a count and their rows bring their own top padding.
 */
const Section = ({ label, children }: PropsWithChildren<{ label: string }>) => (
  <View style={styles.section}>
    <SectionLabel label={label} />
    {children}
  </View>
);

/**
 * The bullet's box is 24 points high, close to the text's line height of 23, so the dot sits level
 * with the first line of a decision even when the text wraps.
 */
const styles = StyleSheet.create({
  content: { gap: 24, padding: 20, paddingBottom: 100 },
  section: { gap: 10 },
  decision: { paddingTop: 12, paddingBottom: 8 },
  bullet: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  grow: { flex: 1 },
  topics: { flexWrap: 'wrap' },
  topic: { flexShrink: 1, paddingHorizontal: 12, paddingVertical: 6, borderRadius: 16, borderWidth: 1 },
});
