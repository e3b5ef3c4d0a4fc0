/*
 * Shows the number of tasks a step will have or had, explains it on request and offers three ways
 * to set it. The plan's spec, the user's override and the result of a run come in as props and are
 * merged here on each render. An edit sends a whole new override to the parent, or undefined to
 * drop it. The only local state is whether the explanation is open.
 */
import Info from 'lucide-react-native/icons/info';
import Palette from 'lucide-react-native/icons/palette';
import { useState } from 'react';
import type { FanoutOverride, FanoutSpec } from '@/plans/data/planDocument';
import type { FanoutResolution } from '@/plans/data/run/stepOutputs';
import { FANOUT_HARD_MAX, fixedFanout, intentOf } from '@/plans/data/steps/stepSettings';
import { Icon } from '@/ui/controls/Icon';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Stepper } from '@/ui/controls/Stepper';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { usePlanText, useTint } from '../planLook';
import { Disclosure, layout, Panel, PlanEyebrow, PlanNote } from '../planParts';
import { compactSegment } from './panelParts';

/**
 * Without `override`, the spec alone decides. `resolution` brings the numbers of a run, and the
 * explanation is offered only when it is there.
 */
type FanoutPanelProps = {
  fanout: FanoutSpec;
  override?: FanoutOverride;
  resolution?: FanoutResolution;
  notes?: string[];
  editable: boolean;
  onOverride: (override?: FanoutOverride) => void;
};

/**
 * Keyed by intent, so the line under the control always describes the selected segment.
 */
const BLURBS = {
  auto: 'The count follows the content — one task per item that asked for one.',
  fixed: 'A hard requirement. Everything past the count is dropped.',
  none: 'Skip this step entirely.',
} as const;

/**
 * Shows how many tasks a fan-out step has and why, and lets the user change their number. Usually, it has one for each
 * item of a list that needs one.
 */
export function FanoutPanel({
  fanout,
  override,
  resolution,
  notes = [],
  editable,
  onOverride,
}: FanoutPanelProps) {
  const text = usePlanText();
  const tint = useTint();
  const [showsWhy, setShowsWhy] = useState(false);
  // One value drives the headline, the selected segment, the stepper and the blurb, so they can't
  // disagree.
  const intent = intentOf(fanout, override);
  // `??` keeps an override of 0, where `||` would fall back to the limit. Without an override and
  // with a `max` of 8, this is 8; with an override of 5, it is 5.
  const countOrLimit = override?.count ?? fanout.max;
  // Unknown before the run.
  const itemsWithTask = resolution?.withField;
  // With a limit of 8, this reads "Up to 8" before the run and "6 of up to 8" once 6 items turned
  // out to need a task. It also labels the segmented control.
  const planned =
    itemsWithTask === undefined
      ? text('Up to {{p0}}', { p0: countOrLimit })
      : text('{{p0}} of up to {{p1}}', { p0: itemsWithTask, p1: countOrLimit });
  // What each segment sends. "Auto" clears the override. "Exactly…" starts from the number of
  // items that needed a task, or from the spec's `max` while that is unknown. "None" has no mode
  // of its own: it is a fixed count of 0.
  const overrides = {
    auto: undefined,
    fixed: fixedFanout(itemsWithTask ?? fanout.max),
    none: { mode: 'fixed', count: 0 },
  } as const;

  // The explanation needs both the open state and a resolution, so it goes away if the resolution
  // does, even when left open. The stepper shows only for a fixed count; it adds its direction to
  // the number shown and passes the sum through `fixedFanout`, like the segment does. Notes use
  // their text as the key, so they must differ from each other.
  return (
    <Panel>
      <Row gap={8}>
        <SecondaryText size={13} weight="semiBold" color="foreground">
          {intent === 'none' ? text('None') : planned}
        </SecondaryText>
        {resolution && (
          <Disclosure
            expanded={showsWhy}
            accessibilityLabel={text('Why this count?')}
            onPress={() => setShowsWhy(!showsWhy)}
          >
            <Tag label={text(showsWhy ? 'Hide' : 'Why?')} />
          </Disclosure>
        )}
      </Row>
      {showsWhy && resolution && (
        <Panel style={layout.tight}>
          <WhyLine label={resolution.sourcePath} value={resolution.collectionSize} />
          <WhyLine label={text('asked for one')} value={itemsWithTask ?? 0} />
          {resolution.skippedNull > 0 && (
            <WhyLine dim label={text('skipped (none asked)')} value={resolution.skippedNull} />
          )}
          <WhyLine dim label={text('cap')} value={resolution.cap} />
          {resolution.capApplied && (
            <SecondaryText color="primary">{text('The cap truncated this run.')}</SecondaryText>
          )}
        </Panel>
      )}
      {resolution?.sharedDirection ? (
        <>
          <Row gap={6}>
            <Icon source={Palette} size={12} color="mutedForeground" />
            <PlanEyebrow>{text('EVERY TASK INHERITS')}</PlanEyebrow>
          </Row>
          <SecondaryText color="foreground">{resolution.sharedDirection}</SecondaryText>
        </>
      ) : null}
      {editable && (
        <>
          <SegmentedControl
            label={planned}
            options={
              [
                { value: 'auto', label: text('Auto') },
                { value: 'fixed', label: text('Exactly…') },
                { value: 'none', label: text('None') },
              ] as const
            }
            value={intent}
            allowsReselection
            segmentProps={(isSelected) => ({
              ...compactSegment(),
              ...(isSelected && { fill: tint('primary', 0.14), color: 'primary' }),
            })}
            // Pressing "Exactly…" again resets the count.
            onChange={(chosen) => onOverride(overrides[chosen])}
          />
          {intent === 'fixed' && (
            <Row gap={10}>
              <Stepper
                value={String(countOrLimit)}
                lessLabel={text('One fewer')}
                moreLabel={text('One more')}
                onStep={(direction) => onOverride(fixedFanout(countOrLimit + direction))}
              />
              <SecondaryText size={11}>{text('max {{p0}}', { p0: FANOUT_HARD_MAX })}</SecondaryText>
            </Row>
          )}
          <SecondaryText size={11}>{text(BLURBS[intent])}</SecondaryText>
        </>
      )}
      {notes.map((note) => (
        <PlanNote key={note} icon={Info}>
          {note}
        </PlanNote>
      ))}
    </Panel>
  );
}

/**
 * The label takes the free width and is cut to one line, so a long source path can't push the
 * number out of the row.
 */
const WhyLine = ({ label, value, dim }: { label: string; value: number; dim?: boolean }) => (
  <Row gap={8}>
    <SecondaryText numberOfLines={1} style={layout.fill}>
      {label}
    </SecondaryText>
    <SecondaryText color={dim ? 'mutedForeground' : 'foreground'}>{String(value)}</SecondaryText>
  </Row>
);
