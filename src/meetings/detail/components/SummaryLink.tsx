/*
 * Provides the small inline links of the summary: a plain text button, and on top of it a link
 * that passes the segment index of a citation to onJump.
 */
import { StyleSheet } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import type { TranscriptCitation } from '@/meetings/data/meeting';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { Row } from '@/ui/Row';
import { citationTime } from '../data/summary';

/**
 * The style comes after the spread, so a caller can replace variant, size and weight but not the
 * style.
 */
export const SummaryLink = (button: ButtonProps) => (
  <Row>
    <Button variant="plain" size="small" weight="medium" {...button} style={styles.link} />
  </Row>
);

/** With timings, a link shows the time of its line. */
export type CitationProps = { hasTimings: boolean; onJump: (segmentIndex: number) => void };

/** Links to the transcript's line on which a part of the summary is based. */
export function CitationLink({
  citation,
  prefix,
  hasTimings,
  onJump,
}: CitationProps & { citation: TranscriptCitation; prefix?: string }) {
  const { text } = useCopy(getMeetingDetailCopy);
  const uiText = useIosUiCopy(meetingTexts);
  const { inOwnDigits } = useLocalization();
  const clock = citationTime(citation.start_time, hasTimings);
  // Without a clock time the link falls back to the word for the transcript. A clock of 1:05 with
  // the prefix “Evidence ·” reads “Evidence · 1:05”.
  const time = clock ? inOwnDigits(clock) : text('detail.transcript');
  return (
    <SummaryLink
      label={prefix ? `${prefix} ${time}` : time}
      accessibilityLabel={uiText('Jump to transcript at {{p0}}', { p0: time })}
      onPress={() => onJump(citation.segment_index)}
    />
  );
}

/**
 * Removes the button's side padding, so the link lines up with the text around it.
 */
const styles = StyleSheet.create({ link: { minHeight: 28, minWidth: 24, paddingHorizontal: 0 } });
