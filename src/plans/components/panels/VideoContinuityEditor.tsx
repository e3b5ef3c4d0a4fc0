/*
 * Lists a clip's media inputs in order and lets the user add, remove and adjust them. The inputs
 * live in the step's config; each edit builds a new array and hands it to `onChange`, so nothing
 * is changed in place. Roles and sources are turned into translated labels through one table. An
 * input taken from a video's frame also brings up a picker for which frame to use.
 */
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import FileVideo from 'lucide-react-native/icons/file-video-camera';
import ImageIcon from 'lucide-react-native/icons/image';
import Plus from 'lucide-react-native/icons/plus';
import type { FrameSelection, PlanVideoInput } from '@/plans/data/planDocument';
import type { PlanText } from '@/plans/planTexts.copy';
import { Icon } from '@/ui/controls/Icon';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { usePlanText, usePlanWordings } from '../planLook';
import { Panel, PlanSection, TintButton } from '../planParts';
import { FramePicker, InputRow } from './panelParts';
import type { VideoPanelProps } from './VideoStepConfigPanel';

/** For an input's `role` and `source`. */
const LABELS = new Map<string, PlanText>([
  ['first_frame', 'FIRST FRAME'],
  ['last_frame', 'END FRAME'],
  ['reference', 'REFERENCE'],
  ['attachment', 'attachment'],
  ['step_output', 'from an earlier step'],
  ['video_frame', 'extracted from a video'],
]);

/**
 * Adding twice puts this same object in the list twice. That works because edits copy an input
 * first and removal goes by position, not by identity.
 */
const NEW_INPUT: PlanVideoInput = { role: 'reference', source: 'attachment', media_type: 'image', ref: '' };

/**
 * The source is tested first, so an extracted frame has its own icon whatever its media type is.
 */
function iconFor({ source, media_type }: PlanVideoInput) {
  if (source === 'video_frame') return Clapperboard;
  return media_type === 'video' ? FileVideo : ImageIcon;
}

/** Edits the media that a clip begins with, ends with or uses as a reference. */
export function VideoContinuityEditor({ config: { inputs = [] }, editable, onChange }: VideoPanelProps) {
  const text = usePlanText();
  const wordings = usePlanWordings();
  // A reader who can't edit would see only an empty box. An editor still gets the panel, since it
  // holds the button that adds the first input.
  if (inputs.length === 0 && !editable) return null;

  // Only the first such input gets the picker. If there is none, the index is -1, the lookup gives
  // undefined, and the picker below stays hidden.
  const frameInputIndex = inputs.findIndex(({ source }) => source === 'video_frame');
  const frame = inputs[frameInputIndex]?.frame_selection;
  // A value missing from the table is shown as it is, so an unknown role or source still has a
  // label.
  function labelOf(value: string) {
    const label = LABELS.get(value);
    return label ? wordings[label] : value;
  }
  // A timestamp counts from the start and an offset from the end: 12 gives "At 12s", and 0.5 gives
  // "From ending · 0.5s before the end".
  const describeSelection = (selection: FrameSelection) =>
    selection.mode === 'timestamp'
      ? text('At {{p0}}s', { p0: selection.timestamp_seconds })
      : text('From ending · {{p0}}s before the end', { p0: selection.offset_seconds });
  // A new input goes to the end, because the order of the array is the order in the timeline.
  const add = editable && (
    <TintButton
      icon={Plus}
      label={text('Add')}
      accessibilityLabel={text('Add a video input')}
      haptic="selection"
      onPress={() => onChange({ inputs: [...inputs, NEW_INPUT] })}
    />
  );

  // Removal compares positions: taking out index 1 of three inputs keeps 0 and 2 in their order.
  // The picker replaces `frame_selection` in a copy of its own input and passes the others on
  // unchanged. Its hint follows the current mode, and the hint for an offset also covers a frame
  // that has no selection yet.
  return (
    <Panel>
      <PlanSection title={text('INPUTS IN TIMELINE ORDER')} trailing={add}>
        {inputs.length === 0 && (
          <SecondaryText>
            {text('No pinned media — this clip is generated from its prompt alone.')}
          </SecondaryText>
        )}
        {inputs.map((input, index) => (
          <InputRow
            // biome-ignore lint/suspicious/noArrayIndexKey: an input has nothing but its place.
            key={index}
            leading={
              <Panel>
                <Icon source={iconFor(input)} size={14} color="mutedForeground" />
              </Panel>
            }
            tag={labelOf(input.role)}
            kind={labelOf(input.source)}
            reference={input.ref}
            detail={input.frame_selection && describeSelection(input.frame_selection)}
            removeLabel={text('Remove {{p0}}', { p0: labelOf(input.role) })}
            onRemove={
              editable ? () => onChange({ inputs: inputs.filter((_, other) => other !== index) }) : undefined
            }
          />
        ))}
        {frameInputIndex >= 0 && editable && (
          <FramePicker
            editable
            frame={frame}
            hint={text(
              frame?.mode === 'timestamp'
                ? 'An exact seek, 0–3600s.'
                : '0.05–10s from the end. Use a timestamp for an exact seek.',
            )}
            onChange={(frame_selection) =>
              onChange({
                inputs: inputs.map((input, index) =>
                  index === frameInputIndex ? { ...input, frame_selection } : input,
                ),
              })
            }
          />
        )}
      </PlanSection>
    </Panel>
  );
}
