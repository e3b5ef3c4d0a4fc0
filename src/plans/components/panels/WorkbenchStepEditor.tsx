/*
 * Draws the sections for one workbench config: the operation, its inputs and the output, plus a
 * frame picker if the operation extracts a frame. The config belongs to the parent. A change
 * builds a new config and hands it to `onChange`, while the rules about operations, media types
 * and violations come from the workbench data module. The one state kept here is whether the list
 * of operations is open.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import FileText from 'lucide-react-native/icons/file-text';
import FileVideo from 'lucide-react-native/icons/file-video-camera';
import Music from 'lucide-react-native/icons/music';
import Plus from 'lucide-react-native/icons/plus';
import Scissors from 'lucide-react-native/icons/scissors';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { WorkbenchConfig } from '@/plans/data/planDocument';
import {
  extractsFrame,
  nextMediaType,
  operationOf,
  violationOf,
  WORKBENCH_OPERATIONS,
  WORKBENCH_OUTPUT_FORMATS,
  withOperation,
} from '@/plans/data/steps/workbench';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow } from '@/ui/controls/ListRow';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { usePlanText, usePlanWordings } from '../planLook';
import { Disclosure, layout, Panel, PlanNote, PlanSection, TintButton } from '../planParts';
import { ChipRow, FramePicker, InputRow } from './panelParts';

/**
 * `onChange` takes a whole config, not just the changes. So handlers spread the current `config`
 * first; leaving that out would drop the other fields.
 */
type Props = { config: WorkbenchConfig; editable: boolean; onChange: (config: WorkbenchConfig) => void };

/** Edits a step that cuts, joins or converts media. It shows what is missing, but corrects nothing. */
export function WorkbenchStepEditor(props: Props) {
  const { config, editable, onChange } = props;
  // `format` lies one level down, so `output` is spread as well when a format is picked. That
  // keeps `filename` as it is.
  const { output } = config;
  const text = usePlanText();
  return (
    <Panel style={layout.loose}>
      <Operation {...props} />
      <Inputs {...props} />
      {extractsFrame(config.operation) && (
        <FramePicker
          frame={config.frame_selection}
          editable={editable}
          onChange={(frame_selection) => onChange({ ...config, frame_selection })}
        />
      )}
      <PlanSection title={text('OUTPUT')}>
        <Row gap={8}>
          <SecondaryText color="foreground" numberOfLines={1} style={layout.shrink}>
            {output.filename}
          </SecondaryText>
          <Tag label={output.format} />
        </Row>
        {editable && (
          <ChipRow
            editable
            label={text('OUTPUT')}
            options={WORKBENCH_OUTPUT_FORMATS}
            value={output.format}
            onPick={(format) => onChange({ ...config, output: { ...output, format } })}
          />
        )}
      </PlanSection>
    </Panel>
  );
}

/**
 * Makes an identifier readable: `step_output` becomes "step output".
 */
const spaced = (name: string) => name.replaceAll('_', ' ');

/**
 * Shows the current operation as a row that opens the list of `WORKBENCH_OPERATIONS`. A pick goes
 * through `withOperation`, which builds the next config from the old one and the new id.
 */
function Operation({ config, editable, onChange }: Props) {
  const text = usePlanText();
  const wordings = usePlanWordings();
  // Read together with `editable` below, so the list disappears when editing is turned off. The
  // state itself stays true then, and the list is open again if editing comes back.
  const [isOpen, setOpen] = useState(false);
  // Empty if the operation is unknown. Then the row shows the raw id with spaces and no rule, and
  // nothing in the list is selected. The list compares by identity, so this has to be the very
  // object from `WORKBENCH_OPERATIONS`.
  const current = operationOf(config);
  const label = current && wordings[current.label];

  function pick(id: string) {
    setOpen(false);
    // Picking the current operation again closes the list but leaves the config alone.
    if (id !== config.operation) onChange(withOperation(config, id));
  }

  return (
    <PlanSection title={text('OPERATION')}>
      <Disclosure
        expanded={isOpen && editable}
        disabled={!editable}
        disabledOpacity={1}
        accessibilityLabel={text('Operation: {{p0}}', { p0: label ?? config.operation })}
        onPress={() => setOpen(!isOpen)}
        style={styles.operation}
      >
        <Icon source={Scissors} size={15} color="primary" />
        <View style={layout.fill}>
          <SecondaryText size={13} weight="semiBold" color="foreground">
            {label ?? spaced(config.operation)}
          </SecondaryText>
          {current && <SecondaryText size={11}>{wordings[current.rule]}</SecondaryText>}
        </View>
        {editable && <Icon source={ChevronDown} size={15} color="mutedForeground" />}
      </Disclosure>
      {isOpen && editable && (
        <View role="radiogroup" aria-label={text('OPERATION')}>
          {WORKBENCH_OPERATIONS.map((operation) => (
            <ListRow
              key={operation.id}
              label={wordings[operation.label]}
              description={wordings[operation.rule]}
              selected={operation === current}
              labelProps={{ size: 13, color: operation === current ? 'primary' : 'foreground' }}
              descriptionProps={{ size: 11 }}
              haptic="selection"
              onPress={() => pick(operation.id)}
            />
          ))}
        </View>
      )}
    </PlanSection>
  );
}

/**
 * Other media types get the `FileText` icon.
 */
const ICONS = new Map([
  ['audio', Music],
  ['video', FileVideo],
]);

/**
 * Lists the inputs, with buttons to change their type, remove them or add one. Inputs have no id,
 * so changes find them by object identity. An entry must therefore be an object of its own: the
 * same object twice in the array would be changed or removed in both places.
 */
function Inputs({ config, editable, onChange }: Props) {
  const { inputs } = config;
  const text = usePlanText();
  const wordings = usePlanWordings();
  // Worked out from the config at each redraw, so the note goes away once `violationOf` finds
  // nothing. It doesn't block any edits.
  const violation = violationOf(config);
  const setInputs = (next: typeof inputs) => onChange({ ...config, inputs: next });
  // The operation's `count` limits adding: with a count of 1 and one input, 1 >= 1 turns the
  // button off. Without a count, or for an unknown operation, `Infinity` leaves it on. Inputs
  // beyond the count stay in the list. A new input starts with an empty `ref`, which its row shows
  // as "Not set".
  const add = editable && (
    <TintButton
      icon={Plus}
      label={text('Add')}
      accessibilityLabel={text('Add an input')}
      haptic="selection"
      disabled={inputs.length >= (operationOf(config)?.count ?? Infinity)}
      disabledOpacity={0.4}
      onPress={() => setInputs([...inputs, { source: 'step_output', ref: '', media_type: 'video' }])}
    />
  );

  return (
    <PlanSection title={text('INPUTS')} trailing={add}>
      {inputs.map((input, index) => (
        <InputRow
          // biome-ignore lint/suspicious/noArrayIndexKey: an input has nothing but its place.
          key={index}
          leading={
            <IconButton
              icon={ICONS.get(input.media_type) ?? FileText}
              label={text('Input {{p0}} type: {{p1}}. Tap to change.', {
                p0: index + 1,
                p1: input.media_type,
              })}
              size={34}
              iconSize={15}
              fill="muted"
              haptic="selection"
              disabled={!editable}
              onPress={() =>
                setInputs(
                  inputs.map((other) =>
                    other === input ? { ...input, media_type: nextMediaType(input.media_type) } : other,
                  ),
                )
              }
              style={styles.type}
            />
          }
          tag={spaced(input.source)}
          kind={input.media_type}
          reference={input.ref}
          removeLabel={text('Remove input {{p0}}', { p0: index + 1 })}
          onRemove={editable ? () => setInputs(inputs.filter((other) => other !== input)) : undefined}
        />
      ))}
      {violation && (
        <PlanNote icon={CircleAlert} color="primary">
          {wordings[violation]}
        </PlanNote>
      )}
    </PlanSection>
  );
}

const styles = StyleSheet.create({ operation: { gap: 10 }, type: { borderRadius: 9 } });
