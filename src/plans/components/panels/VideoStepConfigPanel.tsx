/*
 * Shows and edits the settings of a step that makes a video. `modelId` is looked up in the loaded
 * models, and `videoChoices` turns the result into the durations, ratios and resolutions on offer.
 * The chosen values come from `config`, and nothing is kept here: a press goes out through
 * `onChange`, and the new value shows once the parent passes it back in.
 */
import Cpu from 'lucide-react-native/icons/cpu';
import Dices from 'lucide-react-native/icons/dices';
import Volume2 from 'lucide-react-native/icons/volume-2';
import { StyleSheet } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useModels } from '@/models/data/modelsFromInit';
import { isSeedanceVideoModelId } from '@/models/data/videoModelRules';
import type { PlanVideoConfig } from '@/plans/data/planDocument';
import { videoChoices } from '@/plans/data/steps/stepSettings';
import { ListRow } from '@/ui/controls/ListRow';
import { Stepper } from '@/ui/controls/Stepper';
import { Tag } from '@/ui/Tag';
import { usePlanText } from '../planLook';
import { layout, Panel, PlanNote, PlanSection } from '../planParts';
import { ChipRow } from './panelParts';

export type VideoPanelProps = {
  config: PlanVideoConfig;
  editable: boolean;
  /**
   * Gets just the field that changed, such as `{ duration: 8 }`, so the receiver has to merge it
   * into the config.
   */
  onChange: (changes: PlanVideoConfig) => void;
};

export function VideoStepConfigPanel({
  config,
  modelId,
  editable,
  onChange,
}: VideoPanelProps & { modelId?: string }) {
  const text = usePlanText();
  const { inOwnDigits } = useLocalization();
  // Undefined while the models aren't loaded or if none has this id. Then the name is left out,
  // but `videoChoices` still has to return its lists.
  const model = useModels().data?.find(({ id }) => id === modelId);
  const { longest, durations, aspectRatios, resolutions, nextDuration } = videoChoices(model);
  // The ends of the range, which relies on `durations` being in ascending order. With an empty
  // list both are undefined, and the duration section is hidden.
  const [first, last] = [durations[0], durations.at(-1)];
  // An unset duration shows as the first choice. With choices of 4, 6 and 8 it reads 4s: "Shorter"
  // is off because 4 > 4 is false, and "Longer" is on because 4 < 8. Showing it doesn't write it
  // to the config.
  const duration = config.duration ?? first ?? 5;
  const row = { labelProps: { size: 13 }, descriptionProps: { size: 11 }, style: styles.row };

  return (
    <Panel style={layout.loose}>
      {model?.name ? (
        <PlanNote icon={Cpu} numberOfLines={1}>
          {text('{{p0}} · up to {{p1}}s', { p0: model.name, p1: longest })}
        </PlanNote>
      ) : null}
      {first && last ? (
        <PlanSection
          title={text('DURATION')}
          trailing={<Tag color="primary" label={inOwnDigits(`${duration}s`)} />}
        >
          {editable && (
            <Stepper
              value={`${first}s – ${last}s`}
              lessLabel={text('Shorter')}
              moreLabel={text('Longer')}
              canDecrease={duration > first}
              canIncrease={duration < last}
              onStep={(direction) => onChange({ duration: nextDuration(duration, direction) })}
            />
          )}
        </PlanSection>
      ) : null}
      <PlanSection title={text('ASPECT RATIO')}>
        <ChipRow
          label={text('ASPECT RATIO')}
          options={aspectRatios}
          value={config.aspect_ratio}
          editable={editable}
          onPick={(aspect_ratio) => onChange({ aspect_ratio })}
        />
      </PlanSection>
      {resolutions.length > 0 && (
        <PlanSection title={text('RESOLUTION')}>
          <ChipRow
            label={text('RESOLUTION')}
            options={resolutions}
            value={config.resolution}
            editable={editable}
            onPick={(resolution) => onChange({ resolution })}
          />
        </PlanSection>
      )}
      <ListRow
        {...row}
        icon={Volume2}
        label={text('Generate audio')}
        description={text('Native soundtrack from the model')}
        haptic="selection"
        disabled={!editable}
        disabledOpacity={0.6}
        toggle={{
          value: config.generate_audio === true,
          // An unset value counts as off, because the switch compares with `true`.
          onValueChange: (generate_audio) => onChange({ generate_audio }),
        }}
      />
      {isSeedanceVideoModelId(model?.openrouter_id) && (
        <ListRow
          {...row}
          icon={Dices}
          label={text('Seed')}
          description={text('Same seed re-creates this clip exactly')}
          trailing={<Tag label={String(config.seed ?? '—')} />}
        />
      )}
    </Panel>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, gap: 8, paddingHorizontal: 0, paddingVertical: 0 },
});
