/*
 * Edits an image step's shape, quality, format and count, and draws the placeholder that stands in
 * for an image in progress. The settings are rows built on one labelled layout, which the audio
 * panel uses too. Three of them are strips of segments that scroll sideways, and the count is a
 * stepper. Values come from the step's config, with defaults for what it lacks, and each control
 * reports only the field it changed.
 */
import ImageIcon from 'lucide-react-native/icons/image';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import type { PlanImageConfig } from '@/plans/data/planDocument';
import {
  clamp,
  PLAN_IMAGE_ASPECT_RATIOS,
  PLAN_IMAGE_MAX_COUNT,
  PLAN_IMAGE_OUTPUT_FORMATS,
  placeholderAspect,
} from '@/plans/data/steps/stepSettings';
import { Icon } from '@/ui/controls/Icon';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { type Segment, SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Stepper } from '@/ui/controls/Stepper';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { Row } from '@/ui/Row';
import { SideScroll } from '@/ui/SideScroll';
import { usePlanText, useTint } from '../planLook';
import { layout, Panel, PlanEyebrow, Spinner } from '../planParts';
import { useChoiceStrip } from '../useChoiceStrip';

/**
 * `changes` holds a single field per call, so the receiver has to merge it into the config to keep
 * the others.
 */
type Props = { config: PlanImageConfig; editable: boolean; onChange: (changes: PlanImageConfig) => void };

/**
 * These labels are the values themselves and need no translation, so they are built once. The
 * quality labels are translated and have to be built in the component.
 */
const RATIOS = PLAN_IMAGE_ASPECT_RATIOS.map((value) => ({ value, label: value }));
const FORMATS = PLAN_IMAGE_OUTPUT_FORMATS.map((value) => ({ value, label: value.toUpperCase() }));

export function ImageStepConfigPanel({ config, editable, onChange }: Props) {
  const { t } = useLocalization();
  const text = usePlanText();
  // Three labels are among the texts of recipes. In English, `recipe.preview` is "Shape", `recipe.selection` is
  // "Format", and `recipe.value` is "Count".
  const { recipe, canvas } = useCopy(getIosSecondarySurfacesCopy);
  // A missing count becomes 1, and one out of range moves to the nearest limit. The stepper counts
  // from this number: with a stored 0 it shows 1, and one more stores 2.
  const count = clamp(config.n ?? 1, 1, PLAN_IMAGE_MAX_COUNT);
  const qualities = [
    { value: 'low', label: text('Low') },
    { value: 'medium', label: text('Medium') },
    { value: 'high', label: text('High') },
  ];

  // The fallbacks in the rows are only shown; they aren't written to the config until the user
  // presses one. The stepper's conditions keep the stored count from 1 to the maximum.
  return (
    <Panel role="group" aria-disabled={!editable} style={!editable && styles.fixed}>
      <SegmentedRow
        label={recipe.preview}
        options={RATIOS}
        value={config.aspect_ratio ?? '1:1'}
        disabled={!editable}
        onChange={(aspect_ratio) => onChange({ aspect_ratio })}
      />
      <SegmentedRow
        label={text('THINKING')}
        options={qualities}
        value={config.quality ?? 'low'}
        disabled={!editable}
        onChange={(quality) => onChange({ quality })}
      />
      <SegmentedRow
        label={recipe.selection}
        options={FORMATS}
        value={config.output_format ?? 'png'}
        disabled={!editable}
        onChange={(output_format) => onChange({ output_format })}
      />
      <SettingRow label={recipe.value}>
        <Stepper
          value={String(count)}
          lessLabel={`${t('actions.back')} · ${t('mode.image')}`}
          moreLabel={`${canvas.add} · ${t('mode.image')}`}
          canDecrease={editable && count > 1}
          canIncrease={editable && count < PLAN_IMAGE_MAX_COUNT}
          onStep={(direction) => onChange({ n: count + direction })}
        />
      </SettingRow>
    </Panel>
  );
}

/**
 * The label's minimum width makes the controls of different rows start at the same place as long
 * as the labels are short.
 */
export const SettingRow = ({ label, children }: PropsWithChildren<{ label: string }>) => (
  <Row gap={8}>
    <PlanEyebrow size={9.5} style={styles.label}>
      {label}
    </PlanEyebrow>
    {children}
  </Row>
);

/**
 * Plain strings instead of each setting's own type, so that one component can serve all three
 * lists.
 */
type SegmentedRowProps = {
  label: string;
  options: Segment<string>[];
  value: string;
  disabled: boolean;
  onChange: (value: string) => void;
};

/**
 * Only the selected segment gets `onLayout`, so the strip scrolls to the choice once its place is
 * known. Segments keep their natural width and may overflow, which is what makes the strip scroll.
 * They stay at full opacity when disabled, because the panel already fades as a whole.
 */
function SegmentedRow(control: SegmentedRowProps) {
  const [strip, scrollToChosen] = useChoiceStrip();
  return (
    <SettingRow label={control.label}>
      {/* Disabled segments can't be focused, so the keyboard scrolls the strip itself. */}
      <SideScroll ref={strip} tabIndex={control.disabled ? 0 : undefined} style={styles.strip}>
        <SegmentedControl
          {...control}
          // Pressing a default that is already selected stores it in the step.
          allowsReselection
          segmentProps={(isSelected) => ({
            textSize: 11.5,
            disabledOpacity: 1,
            style: styles.segment,
            ...(isSelected && { fill: 'foreground', color: 'background', onLayout: scrollToChosen }),
          })}
        />
      </SideScroll>
    </SettingRow>
  );
}

/**
 * Alternating directions make the opacity go from 0.6 to 1 and back in 1.8 seconds, without a jump
 * where the animation repeats.
 */
const pulse = defineMotion({
  frames: { from: { opacity: 0.6 }, to: { opacity: 1 } },
  animationDuration: '900ms',
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
});

/**
 * The placeholder takes its shape from the requested ratio, which is also named in the caption.
 * With reduced motion it gets no animation and stays still, while the spinner below is still
 * drawn.
 */
export function ImageSkeleton({ aspectRatio, accent }: { aspectRatio: string; accent: string }) {
  const { t } = useLocalization();
  const tint = useTint();
  return (
    <View style={layout.stack}>
      <MotionView
        motion={useReduceMotion() ? null : pulse}
        style={[
          styles.skeleton,
          { aspectRatio: placeholderAspect(aspectRatio), backgroundColor: tint('foreground', 0.05) },
        ]}
      >
        <Icon source={ImageIcon} size={28} color="mutedForeground" />
      </MotionView>
      <Row gap={6}>
        <Spinner color={accent} />
        <SecondaryText>{`${t('contextUpload.processing')} · ${aspectRatio} · ${t('mode.image')}`}</SecondaryText>
      </Row>
    </View>
  );
}

/**
 * The segments neither grow nor shrink, and their basis is their content. If they shrank to fit,
 * long labels would be squeezed instead of scrolled.
 */
const styles = StyleSheet.create({
  fixed: { opacity: 0.8 },
  label: { minWidth: 54 },
  strip: { flexGrow: 1, flexShrink: 1 },
  segment: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', minHeight: 28, paddingHorizontal: 10 },
  skeleton: { width: '100%', borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
});
