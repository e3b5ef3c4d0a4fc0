/*
 * Building blocks for the step panels: a row of choices, a row for one media file and a picker for
 * a video frame. They keep no state of their own. They show the values from their props and report
 * presses through callbacks, so a choice shows up after the parent has passed the new value down.
 */
import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { DEFAULT_FRAMES, type FrameSelection } from '@/plans/data/planDocument';
import { nudgeFrame } from '@/plans/data/steps/stepSettings';
import { Chip } from '@/ui/controls/Chip';
import { IconButton } from '@/ui/controls/IconButton';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Stepper } from '@/ui/controls/Stepper';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { usePlanText } from '../planLook';
import { layout, Panel, PlanSection } from '../planParts';

/**
 * Handed to `segmentProps` uncalled, so it has to stay a function.
 */
export const compactSegment = () => ({ textSize: 12, style: { minHeight: 32 } });

type ChipRowProps = {
  label: string;
  /**
   * Used both as keys and as labels, so they must be unique and are shown untranslated.
   */
  options: string[];
  /**
   * If undefined or not among the `options`, no chip is selected.
   */
  value?: string;
  editable: boolean;
  onPick: (option: string) => void;
};

/**
 * A press calls `onPick` without checking whether that option is already selected.
 */
export function ChipRow({ label, options, value, editable, onPick }: ChipRowProps) {
  return (
    <Row role="radiogroup" aria-label={label} gap={6} style={layout.wrap}>
      {options.map((option) => (
        <Chip
          key={option}
          role="radio"
          label={option}
          textSize={12}
          haptic="selection"
          selected={option === value}
          disabled={!editable}
          disabledOpacity={0.7}
          onPress={() => onPick(option)}
        />
      ))}
    </Row>
  );
}

type InputRowProps = {
  leading: ReactNode;
  tag: string;
  kind: string;
  /**
   * Empty if no file is set yet: the row then says "Not set" in a muted colour.
   */
  reference: string;
  detail?: string;
  removeLabel: string;
  /** Undefined if the input can't be removed. */
  onRemove?: () => void;
};

/**
 * Shows a media file that a step uses. For example, `tag` is "FIRST FRAME", `kind` "extracted from a video", and
 * `detail` "At 4s".
 */
export function InputRow({ leading, tag, kind, reference, detail, removeLabel, onRemove }: InputRowProps) {
  const text = usePlanText();
  return (
    <Row gap={10}>
      {leading}
      <View style={[layout.fill, layout.tight]}>
        <Row gap={6}>
          <Tag label={tag} />
          <SecondaryText size={11} numberOfLines={1} style={layout.shrink}>
            {kind}
          </SecondaryText>
        </Row>
        <SecondaryText color={reference ? 'foreground' : 'mutedForeground'} numberOfLines={2}>
          {reference || text('Not set')}
        </SecondaryText>
        {detail ? <SecondaryText size={11}>{detail}</SecondaryText> : null}
      </View>
      {onRemove && (
        <IconButton
          // A new button for each file: otherwise a double press would remove two.
          key={`${tag} ${kind} ${reference}`}
          icon={X}
          label={removeLabel}
          size={28}
          iconSize={14}
          color="mutedForeground"
          haptic="selection"
          onPress={onRemove}
        />
      )}
    </Row>
  );
}

type FramePickerProps = {
  /**
   * Undefined if the step has no frame yet. The picker then shows the default for `tail`, but
   * doesn't save it.
   */
  frame?: FrameSelection;
  editable: boolean;
  hint?: string;
  onChange: (frame: FrameSelection) => void;
};

/**
 * Switching the mode doesn't convert the old value, but starts from that mode's entry in
 * `DEFAULT_FRAMES`. The picker sets no limits for the seconds: its stepper gets no `canDecrease`
 * or `canIncrease`, so `nudgeFrame` decides what a step leads to.
 */
export function FramePicker({ frame, editable, hint, onChange }: FramePickerProps) {
  const text = usePlanText();
  const shownFrame = frame ?? DEFAULT_FRAMES.tail;
  // Decides which field holds the seconds: `timestamp_seconds` for an exact time, otherwise
  // `offset_seconds`, measured back from the end. An offset of 2 shows as "2s" beside "Before the
  // end".
  const isExact = shownFrame.mode === 'timestamp';
  return (
    <Panel>
      <PlanSection title={text('WHICH FRAME?')}>
        <SegmentedControl
          label={text('WHICH FRAME?')}
          options={
            [
              { value: 'tail', label: text('From ending') },
              { value: 'timestamp', label: text('At timestamp') },
            ] as const
          }
          value={isExact ? 'timestamp' : 'tail'}
          disabled={!editable}
          allowsReselection
          segmentProps={compactSegment}
          // Pressing the selected mode again resets the frame.
          onChange={(mode) => onChange(DEFAULT_FRAMES[mode])}
        />
        {editable && (
          <Row gap={8}>
            <SecondaryText style={layout.fill}>{text(isExact ? 'Seek to' : 'Before the end')}</SecondaryText>
            <Stepper
              value={`${isExact ? shownFrame.timestamp_seconds : shownFrame.offset_seconds}s`}
              lessLabel={text('Earlier')}
              moreLabel={text('Later')}
              onStep={(direction) => frame && onChange(nudgeFrame(frame, direction))}
            />
          </Row>
        )}
        {hint ? <SecondaryText size={11}>{hint}</SecondaryText> : null}
      </PlanSection>
    </Panel>
  );
}
