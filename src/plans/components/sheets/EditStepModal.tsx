/*
 * Edits one plan step in a bottom sheet: its title, prompt and mode, plus a thinking level or
 * research depth for the modes that use them. The values are held by `useUnsentForm`, and each
 * control reports only the field it changes. The plan is not touched until `save` passes the
 * fields to `onSave`. Closing the sheet discards the form and then tells the parent.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { insertedIn } from '@/chat/composer/data/draft';
import { rememberPasted } from '@/chat/messages/data/pastedTexts';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { PLAN_STEP_THINKING_LEVELS, type PlanStep, type ThinkingLevel } from '@/plans/data/planDocument';
import {
  defaultStepThinkingLevel,
  EDITABLE_STEP_MODES,
  stepModeSupportsThinking,
} from '@/plans/data/steps/stepSettings';
import { asOneOf } from '@/services/parse';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { Row } from '@/ui/Row';
import { SideScroll } from '@/ui/SideScroll';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { PLAN_ACCENT, STEP_SHEET, stepModeMeta, usePlanText, useTint } from '../planLook';
import { layout } from '../planParts';
import { useChoiceStrip } from '../useChoiceStrip';
import { CloseSheetButton } from './CloseSheetButton';

export type StepSheetProps = {
  /** The reply that contains the plan. */
  messageId: string | null;
  step: PlanStep;
  /**
   * The changes can contain keys whose value is undefined, which is how a setting is cleared. A
   * receiver that ignores such keys would keep the old setting.
   */
  onSave: (changes: Partial<PlanStep>) => void;
  onClose: () => void;
};

export function EditStepModal({ messageId, step, onSave, onClose }: StepSheetProps) {
  const { t } = useLocalization();
  const text = usePlanText();
  const tint = useTint();
  const { height } = useWindowDimensions();
  // The form is identified by the reply and the step's key, with 'new plan' standing in for a
  // missing reply id, so the edits of different steps stay apart. A step without a mode starts as
  // 'deep_think'. `asOneOf` checks the step's thinking level against the known levels, so an
  // unknown one isn't taken over.
  const { fields, change, discard, isChanged } = useUnsentForm(messageId ?? 'new plan', `step ${step.key}`, {
    title: step.title,
    prompt: step.prompt,
    mode: step.mode || 'deep_think',
    thinking: asOneOf(PLAN_STEP_THINKING_LEVELS, step.text_config?.thinking),
    fast: step.research_config?.fast,
  });
  // `fast` has three states. The depth control shows 'Thorough' only for false, so an unset depth
  // looks like 'Fast' but is still saved as unset unless the user picks one.
  const { title, prompt, mode, thinking, fast } = fields;
  // Both texts must have more than white space, as a title of one space trims to an empty string
  // and disables the save button.
  const isComplete = Boolean(title.trim() && prompt.trim());

  // Trimming waits until here, because doing it on each change would remove a space just typed at
  // the end. A null `thinking` clears `text_config`, which leaves the step on its mode's default.
  // `fast` is compared with undefined because false is a real choice and has to be saved as `{
  // fast: false }`.
  const save = () =>
    onSave({
      title: title.trim(),
      prompt: prompt.trim(),
      mode,
      text_config: thinking ? { thinking } : undefined,
      research_config: fast === undefined ? undefined : { fast },
    });

  // Runs for saving and cancelling alike. The edits are dropped before the parent hears about it,
  // so they don't come back the next time this step is opened.
  function close() {
    discard();
    onClose();
  }

  // The cancel button has no `onPress`, so `CloseSheetButton` dismisses the sheet and unsaved
  // changes are asked about. The save button has one, so it saves first and then closes without
  // that question.
  return (
    <BottomSheet
      visible
      avoidKeyboard
      unsaved={isChanged && 'storedOnDevice'}
      title={`${text('Edit')} · ${t('mode.plan')}`}
      onClose={close}
      backdropColor={STEP_SHEET.backdropColor}
      style={{ maxHeight: height * STEP_SHEET.height }}
      contentStyle={styles.form}
      footer={
        <Row gap={10}>
          <CloseSheetButton variant="secondary" label={t('actions.cancel')} style={layout.fill} />
          <CloseSheetButton
            label={t('actions.save')}
            color="#ffffff"
            fill={tint(PLAN_ACCENT, isComplete ? 1 : 0.3)}
            disabled={!isComplete}
            disabledOpacity={0.6}
            onPress={save}
            style={layout.fill}
          />
        </Row>
      }
    >
      <TextField
        label={text('Title')}
        placeholder={text('Title')}
        value={title}
        onChangeText={(title) => change({ title })}
      />
      <ModeChips mode={mode} onChange={(mode) => change({ mode })} />
      <TextField
        multiline
        label={t('chat.inputPlaceholder')}
        placeholder={t('chat.inputPlaceholder')}
        value={prompt}
        onChangeText={(next) => {
          // `prompt` is still the text from before this edit, as `change` takes effect in a later
          // render. Together with `next` it lets `insertedIn` work out what was added.
          rememberPasted(insertedIn(prompt, next));
          change({ prompt: next });
        }}
        style={styles.prompt}
      />
      {stepModeSupportsThinking(mode) && (
        <Thinking mode={mode} override={thinking} onChange={(thinking) => change({ thinking })} />
      )}
      {mode === 'research' && (
        <View style={layout.stack}>
          <Label>{text('Research depth')}</Label>
          <SegmentedControl
            label={text('Research depth')}
            options={[
              { value: 'fast', label: text('Fast') },
              { value: 'thorough', label: text('Thorough') },
            ]}
            value={fast === false ? 'thorough' : 'fast'}
            onChange={(depth) => change({ fast: depth === 'fast' })}
          />
          <SecondaryText>{text('Thorough runs a multi-step search.')}</SecondaryText>
        </View>
      )}
    </BottomSheet>
  );
}

const Label = ({ children }: { children: string }) => (
  <Text size={13} weight="medium" color="mutedForeground">
    {children}
  </Text>
);

/**
 * Covers the editable modes except 'agent', whose label comes from `t` in `ModeChips`. Any other
 * mode added to `EDITABLE_STEP_MODES` needs a name here.
 */
const MODE_NAMES = {
  fast: 'Fast',
  deep_think: 'Deep Think',
  code: 'Code',
  creative: 'Creative',
  research: 'Research',
  images: 'Images',
  audio: 'Audio',
  music: 'Music',
  video: 'Video',
} as const;

/**
 * Offers the modes as a row of radio chips that scrolls sideways. If the step's mode isn't in
 * `EDITABLE_STEP_MODES`, no chip is marked, and the mode stays as it is until one is pressed.
 */
function ModeChips({ mode, onChange }: { mode: string; onChange: (mode: string) => void }) {
  const { t } = useLocalization();
  const text = usePlanText();
  const tint = useTint();
  const { colorMode } = useTheme();
  // `scrollToChosen` is attached only to the chosen chip's `onLayout`, so it runs once that chip
  // has a measured position.
  const [strip, scrollToChosen] = useChoiceStrip();
  return (
    <View style={layout.stack}>
      <Label>{text('Choose by goal')}</Label>
      <SideScroll
        ref={strip}
        inset={20}
        role="radiogroup"
        aria-label={text('Choose by goal')}
        contentContainerStyle={layout.stack}
      >
        {EDITABLE_STEP_MODES.map((option) => {
          const { icon, accent } = stepModeMeta(option, colorMode);
          const isChosen = option === mode;
          return (
            <Chip
              key={option}
              role="radio"
              icon={icon}
              label={option === 'agent' ? t('mode.custom') : text(MODE_NAMES[option])}
              selected={isChosen}
              color={isChosen ? accent : 'mutedForeground'}
              fill={isChosen ? tint(accent, 0.16) : tint('foreground', 0.04)}
              onLayout={isChosen ? scrollToChosen : undefined}
              onPress={() => onChange(option)}
              style={isChosen && { borderColor: accent }}
            />
          );
        })}
      </SideScroll>
    </View>
  );
}

/**
 * Needs an entry for each value of `PLAN_STEP_THINKING_LEVELS`, as the options, the default's name
 * and the description are all looked up here.
 */
const LEVELS = {
  off: { label: 'Off', blurb: 'Answers straight away. Fastest, cheapest.' },
  low: { label: 'Quick', blurb: 'A short pass first — everyday questions.' },
  medium: { label: 'Normal', blurb: 'Balanced reasoning. The sweet spot.' },
  high: { label: 'Deep', blurb: 'Longest chain of thought. Hard problems.' },
} as const;

type ThinkingProps = {
  mode: string;
  override: ThinkingLevel | null;
  onChange: (override: ThinkingLevel | null) => void;
};

/** `override` is null for the default level of the step's mode. */
function Thinking({ mode, override, onChange }: ThinkingProps) {
  const text = usePlanText();
  const defaultLevel = defaultStepThinkingLevel(mode);
  // With no override and a default of 'medium', 'Normal' is shown as selected. An override stays
  // in force when the mode changes, because the mode chips change only `mode`.
  const level = override ?? defaultLevel;
  // Choosing the default level reports null instead of that level. If the default is 'medium',
  // picking 'Normal' stores no override, so the step follows the new default if its mode is
  // changed later.
  return (
    <View style={layout.stack}>
      <Row gap={8} style={styles.apart}>
        <Label>{text('Thinking')}</Label>
        <SecondaryText>
          {text('Mode default: {{p0}}', { p0: text(LEVELS[defaultLevel].label) })}
        </SecondaryText>
      </Row>
      <SegmentedControl
        label={text('Thinking')}
        options={PLAN_STEP_THINKING_LEVELS.map((value) => ({ value, label: text(LEVELS[value].label) }))}
        value={level}
        allowsReselection
        onChange={(chosen) => onChange(chosen === defaultLevel ? null : chosen)}
      />
      <SecondaryText>{text(LEVELS[level].blurb)}</SecondaryText>
    </View>
  );
}

/**
 * The prompt field stays between 140 and 240 points high, so a long prompt doesn't push the
 * settings below it far out of view.
 */
const styles = StyleSheet.create({
  form: { gap: 16, paddingHorizontal: 20 },
  prompt: { minHeight: 140, maxHeight: 240 },
  apart: { justifyContent: 'space-between' },
});
