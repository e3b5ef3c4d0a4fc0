/*
 * Draws the two controls that frame an editor step: a rail with the progress above it and a row of
 * buttons below it. The rail can only lead back, to steps before the current one. Moving forward
 * goes through the main button, which calls the session's `handleNext` and is disabled until the
 * state allows it. Both take their step names from one table, so a step is called the same in
 * either place.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import Check from 'lucide-react-native/icons/check';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { Button } from '@/ui/controls/Button';
import { Pressable } from '@/ui/controls/Pressable';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import { Divider } from '@/ui/Divider';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';
import { useEditorTexts } from '../data/editorTexts';
import { canProceed, isRewriting, type Step } from '../stores/editorState';
import { type EditorProps, layout } from './editorParts';

/**
 * Text keys, not texts. `as const` keeps them as literal types, so `text` can check them.
 */
const STEP_NAMES = { 1: 'step.promptShort', 2: 'step.variablesShort', 3: 'step.reviewShort' } as const;

/**
 * Used just for a new recipe, and keyed by its visibility: a private one is saved, an unlisted or
 * public one published, and one for a team or enterprise saved and shared.
 */
const SAVE_LABELS = {
  private: 'editor.save',
  unlisted: 'editor.publish',
  public: 'editor.publish',
  team: 'editor.saveAndShare',
  enterprise: 'editor.saveAndShare',
} as const;

/** Shows the steps of the recipe editor. Earlier ones can be pressed. */
export function StepRail({ currentStep, onJump }: { currentStep: Step; onJump: (step: Step) => void }) {
  // At step 2, segment 1 can be pressed, bars 1 and 2 have the primary colour and bar 3 is muted.
  // Segments 2 and 3 are disabled, but `disabledOpacity` keeps them from fading, so the bars'
  // colours alone show the progress.
  const { text, formatNumber } = useEditorTexts();
  const { colors } = useTheme();
  const textsOf = (step: Step) => ({ number: formatNumber(step), name: text(STEP_NAMES[step]) });

  return (
    <View style={[centredColumn, styles.rail]}>
      <Row gap={6}>
        {([1, 2, 3] as const).map((step) => (
          <Pressable
            key={step}
            accessibilityLabel={text(
              step < currentStep ? 'step.earlierSegment' : 'step.segment',
              textsOf(step),
            )}
            selected={step === currentStep}
            disabled={step >= currentStep}
            disabledOpacity={1}
            haptic="selection"
            onPress={() => onJump(step)}
            style={styles.segment}
          >
            <View
              style={[styles.bar, { backgroundColor: step <= currentStep ? colors.primary : colors.muted }]}
            />
          </Pressable>
        ))}
      </Row>
      <SectionLabel>{text('step.progress', textsOf(currentStep))}</SectionLabel>
    </View>
  );
}

export function StepButtons({ editor, onBack }: EditorProps & { onBack: () => void }) {
  const { text } = useEditorTexts();
  const { isRtl } = useReadingDirection();
  // Subscribes to the whole state, since readiness can depend on fields of every step. The buttons
  // thus render again at each keystroke.
  const state = useStore(editor.state);
  const { currentStep, activity } = state;
  // A running rewrite blocks the button even if the fields would allow the next step, because the
  // prompt is still changing.
  const isReady = canProceed(state) && !isRewriting(state);
  const saveLabel = text(editor.isEditing ? 'editor.update' : SAVE_LABELS[state.fields.visibility]);
  // Names the step that comes next: "variables" from step 1, "review" from step 2. At step 3 the
  // value goes unused, as the button shows `saveLabel`.
  const nextName = text(STEP_NAMES[currentStep === 1 ? 2 : 3]).toLowerCase();
  // Forward points to the left in right-to-left languages. The check mark of step 3 has no
  // direction.
  const arrow = isRtl ? ArrowLeft : ArrowRight;
  const icon = currentStep === 3 ? Check : arrow;
  const isCompact = useIsCompact();

  return (
    <>
      <Divider />
      <Row gap={8} style={[centredColumn, styles.buttons]}>
        <Button
          variant="plain"
          size="large"
          color="mutedForeground"
          label={text(currentStep === 1 ? 'prompt.cancel' : 'editor.back')}
          onPress={onBack}
        />
        <Button
          size="large"
          {...(!isReady && { fill: 'muted', color: 'mutedForeground' })}
          // On narrow screens and with large text, the label needs the icon's space.
          icon={isCompact ? null : icon}
          label={currentStep === 3 ? saveLabel : text('editor.next', { step: nextName })}
          numberOfLines={2}
          disabled={!isReady}
          disabledOpacity={1}
          busy={activity === 'analyzing' || activity === 'saving'}
          spinnerReplaces="content"
          onPress={() => {
            // Nothing can be typed during a save.
            Keyboard.dismiss();
            // Advances and saves alike. No step is passed, so the session goes by its own state.
            return editor.handleNext();
          }}
          style={layout.fill}
        />
      </Row>
    </>
  );
}

/**
 * A segment is 24 high while its bar is 4, which gives the finger more room than the visible line.
 * `flex: 1` splits the width evenly between the three.
 */
const styles = StyleSheet.create({
  rail: { paddingHorizontal: 20, paddingBottom: 8 },
  segment: { flex: 1, height: 24, justifyContent: 'center' },
  bar: { height: 4, borderRadius: 2 },
  buttons: { paddingStart: 8, paddingEnd: 20, paddingVertical: 12 },
});
