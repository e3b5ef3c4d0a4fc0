/*
 * Lists what a step did, as a rail of icons joined by a line. The events are first turned into
 * rows, and both the list and the summary are derived from those. While the step runs, only the
 * latest rows are shown, with a count of the earlier ones; afterwards a summary row takes the
 * place of that count and opens or closes the full list. `ActivityRowItem` draws a row, which is a
 * link if it has a URL.
 */
import Check from 'lucide-react-native/icons/check';
import Dot from 'lucide-react-native/icons/dot';
import Globe from 'lucide-react-native/icons/globe';
import ImageIcon from 'lucide-react-native/icons/image';
import Info from 'lucide-react-native/icons/info';
import Loader from 'lucide-react-native/icons/loader';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import Search from 'lucide-react-native/icons/search';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import Wrench from 'lucide-react-native/icons/wrench';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PlanStepEvent } from '@/plans/data/run/stepOutputs';
import {
  buildActivityRows,
  type PlanActivityRow,
  summarizeActivity,
  toolkitLabel,
} from '@/plans/data/steps/stepActivity';
import { openLink } from '@/services/links/links';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { usePlanText, useTint } from '../planLook';
import { Caret, Disclosure, layout, PlanNote } from '../planParts';

const SHOWN_WHILE_RUNNING = 5;

/** Shows the latest actions of a step while it runs, and afterwards a single row that expands to all of them. */
export function PlanStepActivityRail({ events, isRunning }: { events: PlanStepEvent[]; isRunning: boolean }) {
  const text = usePlanText();
  // Has no effect while the step runs, since the rows are shown then anyway. It outlives a run, so
  // a list left open is still open after the next one.
  const [isOpen, setOpen] = useState(false);
  const rows = buildActivityRows(events);
  // Without rows there is no summary either, so the rail takes up no space.
  if (rows.length === 0) return null;

  // A negative start counts from the end: of 8 rows the last 5 are kept and `hiddenCount` is 3.
  // With 5 rows or fewer `slice` returns them all and the count is 0, as it is after the run.
  const shownRows = isRunning ? rows.slice(-SHOWN_WHILE_RUNNING) : rows;
  const hiddenCount = rows.length - shownRows.length;
  const { calls, failed, partial, apps } = summarizeActivity(rows);
  const actionsLabel = calls === 1 ? text('Ran 1 action') : text('Ran {{p0}} actions', { p0: calls });
  const stepsLabel = rows.length === 1 ? text('1 step') : text('{{p0}} steps', { p0: rows.length });
  // Actions are counted if there were any. Otherwise the rows are, so 7 rows without a call read
  // "7 steps" instead of "Ran 0 actions".
  const label = calls > 0 ? actionsLabel : stepsLabel;

  // Failures hide the count of partial results: with 1 failed and 2 partial, only "1 failed" is
  // shown. The last row is found by identity, which works because `at(-1)` reads the same array
  // that is being mapped.
  return (
    <View style={layout.tight}>
      {hiddenCount > 0 && (
        <SecondaryText size={11}>
          {hiddenCount === 1 ? text('+1 earlier step') : text('+{{p0}} earlier steps', { p0: hiddenCount })}
        </SecondaryText>
      )}
      {!isRunning && (
        <Disclosure
          expanded={isOpen}
          accessibilityLabel={text('{{p0}}. {{p1}} activity', {
            p0: label,
            p1: text(isOpen ? 'Hide' : 'Show'),
          })}
          onPress={() => setOpen(!isOpen)}
        >
          <SecondaryText weight="medium">{label}</SecondaryText>
          {apps ? <SecondaryText numberOfLines={1} style={layout.shrink}>{`· ${apps}`}</SecondaryText> : null}
          {failed > 0 && (
            <SecondaryText color="destructive">{`· ${text('{{p0}} failed', { p0: failed })}`}</SecondaryText>
          )}
          {failed === 0 && partial > 0 && (
            <SecondaryText color="warning">{`· ${text('{{p0}} partial', { p0: partial })}`}</SecondaryText>
          )}
          <View style={layout.fill} />
          <Caret isOpen={isOpen} />
        </Disclosure>
      )}
      {(isRunning || isOpen) &&
        shownRows.map((row) => (
          <ActivityRowItem
            key={row.id}
            row={row}
            isAtWork={isRunning && row.pending}
            isLast={row === shownRows.at(-1)}
          />
        ))}
    </View>
  );
}

/**
 * A `Map`, so that a kind that isn't listed gives undefined, and the row falls back to a dot.
 */
const ICONS = new Map(
  Object.entries({
    search: Search,
    source: Globe,
    image: ImageIcon,
    recovery: RefreshCw,
    info: Info,
    tool_call: Wrench,
    tool_result: Wrench,
  }),
);

/**
 * Spread into `PlanNote`. A success sets `iconColor` alone and leaves the text color to the note,
 * whereas a warning or failure sets `color`. The keys must cover the values of `result.status`.
 */
const OUTCOMES = {
  ok: { icon: Check, iconColor: 'success' },
  warn: { icon: TriangleAlert, color: 'warning' },
  failed: { icon: X, color: 'destructive' },
};

function ActivityRowItem({
  row,
  isAtWork,
  isLast,
}: {
  row: PlanActivityRow;
  /**
   * True only for a pending row of a running step. A row still pending when the run ends gets its
   * normal icon back instead of the loader.
   */
  isAtWork: boolean;
  isLast: boolean;
}) {
  const { kind, label, toolkitSlug, url, result } = row;
  const text = usePlanText();
  const tint = useTint();
  // Built once, because it is wrapped in either a link or a plain view, depending on `url`.
  const body = (
    <>
      <SecondaryText color={tint('foreground', isAtWork ? 1 : 0.8)}>
        {label}
        {toolkitSlug ? <SecondaryText size={11}>{`  ${toolkitLabel(toolkitSlug)}`}</SecondaryText> : null}
      </SecondaryText>
      {result && (
        <PlanNote size={11} {...OUTCOMES[result.status]}>
          {result.text}
        </PlanNote>
      )}
    </>
  );

  // `stretch` makes the rail as tall as the text beside it, and the line's `flex: 1` fills what
  // the icon leaves, so the line reaches down to the next row however long the text is. The last
  // row has no line, as nothing follows it.
  return (
    <Row gap={8} align="stretch">
      <View style={styles.rail}>
        <Icon
          source={isAtWork ? Loader : (ICONS.get(kind) ?? Dot)}
          size={13}
          color={isAtWork ? 'primary' : tint('mutedForeground', 0.7)}
        />
        {!isLast && <View style={[styles.line, { backgroundColor: tint('border', 0.6) }]} />}
      </View>
      {url ? (
        <Pressable
          role="link"
          accessibilityLabel={text('Open {{p0}}', { p0: label })}
          onPress={() => openLink(url)}
          style={styles.body}
        >
          {body}
        </Pressable>
      ) : (
        <View style={styles.body}>{body}</View>
      )}
    </Row>
  );
}

const styles = StyleSheet.create({
  rail: { width: 16, alignItems: 'center', gap: 3, paddingTop: 2 },
  line: { flex: 1, width: 1 },
  body: { flex: 1, minHeight: 24, paddingBottom: 6 },
});
