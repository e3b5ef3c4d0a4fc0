/*
 * Lists a meeting's action items as checkboxes, with the owner, the due date and a link to the
 * transcript under each. An item is known by its position in the list: the stored record holds the
 * positions that are done, and a press sends the position with its new state. What is shown is the
 * stored list with the ticks still under way laid over it, so a box changes at once and falls back
 * to the stored state if the request fails. Longer lists start folded.
 */
import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { type MeetingActionItem, type MeetingRecord, type Tick, withTick } from '@/meetings/data/meeting';
import { useTickActionItem } from '@/meetings/data/meetings';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { showAlert } from '@/services/alerts';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { Divider } from '@/ui/Divider';
import { Row } from '@/ui/Row';
import { CitationLink, type CitationProps, SummaryLink } from './SummaryLink';

/**
 * Also decides whether the footer appears: three items show no link, while four show the first
 * three and a link to view all 4.
 */
const FOLDED_COUNT = 3;

type ActionItemsProps = {
  meeting: MeetingRecord;
  /**
   * The order must match the one behind completed_action_items, since an index in this array is
   * what gets compared and sent.
   */
  items: MeetingActionItem[];
  /**
   * Without it the boxes still show their state but can't be pressed.
   */
  canEdit: boolean;
  citationProps: CitationProps;
};

export function ActionItems({ meeting, items, canEdit, citationProps }: ActionItemsProps) {
  const uiText = useIosUiCopy(meetingTexts);
  const { formatNumber } = useCopy(getMeetingDetailCopy);
  const [showsAll, setShowsAll] = useState(false);
  // Holds positions, not item ids.
  const [completed, toggle] = useCompletedItems(meeting);

  return (
    <View>
      {(showsAll ? items : items.slice(0, FOLDED_COUNT)).map((item, position) => {
        // Folding cuts the list only at its end, so a position means the same item whether the
        // list is folded or not.
        const isDone = completed.includes(position);
        // A missing owner or due date drops out together with its separator. With owner Ana and
        // due date Friday the English line is “Ana · Due Friday”; with neither it is empty and no
        // text is rendered.
        const facts = [item.owner, item.due_date && uiText('Due {{p0}}', { p0: item.due_date })]
          .filter(Boolean)
          .join(' · ');
        // Only the first citation gets a link; an empty list gives undefined, and then no link is
        // shown.
        const [citation] = item.citations;
        // An item with an empty id falls back to its position as the key.
        return (
          <Fragment key={item.id || position}>
            {position > 0 ? <Divider /> : null}
            <Row gap={10} align="flex-start" style={styles.item}>
              <IconButton
                role="checkbox"
                icon={isDone ? CircleCheck : Circle}
                size={24}
                color={isDone ? 'primary' : 'mutedForeground'}
                label={uiText('{{p0}} action: {{p1}}', {
                  p0: uiText(isDone ? 'Completed' : 'Incomplete'),
                  p1: item.description,
                })}
                selected={isDone}
                disabled={!canEdit}
                onPress={() => toggle(position)}
              />
              <View style={styles.texts}>
                <Text
                  lineHeight={23}
                  color={isDone ? 'mutedForeground' : 'foreground'}
                  style={isDone && styles.done}
                >
                  {item.description}
                </Text>
                <Row gap={4} style={styles.facts}>
                  {facts ? (
                    <Text size={13} color="mutedForeground">
                      {citation ? `${facts} ·` : facts}
                    </Text>
                  ) : null}
                  {citation ? <CitationLink citation={citation} {...citationProps} /> : null}
                </Row>
              </View>
            </Row>
          </Fragment>
        );
      })}
      {items.length > FOLDED_COUNT ? (
        <>
          <Divider />
          <View style={styles.footer}>
            <SummaryLink
              label={
                showsAll ? uiText('Show less') : uiText('View all {{p0}}', { p0: formatNumber(items.length) })
              }
              onPress={() => setShowsAll(!showsAll)}
            />
          </View>
        </>
      ) : null}
    </View>
  );
}

/** Shows a tick at once, before the service has it. */
function useCompletedItems({ id, completed_action_items: stored }: MeetingRecord) {
  const uiText = useIosUiCopy(meetingTexts);
  const { text } = useCopy(getMeetingDetailCopy);
  const { mutateAsync: tick } = useTickActionItem();
  // Ticks whose request hasn't finished yet, oldest first.
  const [ticks, setTicks] = useState<Tick[]>([]);
  // Worked out anew on each render, so a record that changes in the meantime is picked up without
  // losing the pending ticks. They are applied in the order of the presses, on top of the stored
  // list.
  const completed = ticks.reduce(withTick, stored);

  async function toggle(position: number) {
    // Sends the wanted state, not a command to flip it, so the request doesn't depend on what the
    // service holds by then.
    const newTick = { position, isDone: !completed.includes(position) };
    // The updater form keeps ticks that other calls have added since this render.
    setTicks((current) => [...current, newTick]);
    // The rejection is handled here so that the line after it runs in both cases; otherwise a
    // failed tick would stay on screen.
    await tick({ id, ...newTick }).catch(() =>
      showAlert(text('status.error'), uiText('Failed to update the action item.')),
    );
    // Compares by object identity, because two presses on one item can produce ticks with equal
    // contents, and only the one that has finished may go.
    setTicks((current) => current.filter((other) => other !== newTick));
  }

  return [completed, toggle] as const;
}

const styles = StyleSheet.create({
  item: { paddingTop: 12, paddingBottom: 8 },
  texts: { flex: 1 },
  done: { textDecorationLine: 'line-through' },
  facts: { flexWrap: 'wrap', rowGap: 0 },
  footer: { paddingTop: 6 },
});
