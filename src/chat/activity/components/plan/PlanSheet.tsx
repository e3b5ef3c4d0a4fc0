/*
 * Draws the steps of a plan in one of two forms: plain text while the run goes on, or text fields
 * while the plan is held and has a draft. All state lives in the control that the chip also uses;
 * edits, pausing and continuing go through its methods and come back as new state. The presence of
 * a draft picks the fields, the footer button and the sheet's `page` together, so these can't
 * disagree.
 */
import Check from 'lucide-react-native/icons/check';
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import Plus from 'lucide-react-native/icons/plus';
import { Keyboard, StyleSheet, View } from 'react-native';
import { getHarnessPlanCopy } from '@/chat/activity/harnessPlan.copy';
import { type PlanControl, planProgress } from '@/chat/activity/stores/planControl';
import { getComposerDetailCopy } from '@/chat/composer/composerDetail.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import type { HarnessTodo } from '@/turns/data/turnTypes';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { BottomSheet } from '@/ui/sheet/BottomSheet';

/** Shows every step of a run's to-do list. While the run is paused (`held`), the user can edit the steps. */
export function PlanSheet({ control }: { control: PlanControl }) {
  const copy = useCopy(getHarnessPlanCopy);
  const { tasks } = useCopy(getComposerDetailCopy);
  const reading = useReadingDirection();
  const state = useStore(control.state);
  const { plan, expanded, submitting, error } = state;
  const { status, completed, total, working } = planProgress(state);
  // A draft counts only while the plan is held. Once the run goes on, the sheet shows the plan's
  // own steps, even if the state still has a draft.
  const draft = plan.held ? state.draft : null;
  const isPausing = status === 'pausing';

  function close() {
    Keyboard.dismiss();
    control.setExpanded(false);
  }

  // The keyboard closes only if the control reports success. After a failure it stays up, so the
  // user can go on editing.
  async function continueRun() {
    if (await control.continueWithDraft()) Keyboard.dismiss();
  }

  // Three cases: with a draft the button continues the run, without one it pauses a working run,
  // and otherwise there is no footer. While the pause is pending the same button stays, but busy
  // and dimmed.
  const footer = draft ? (
    <Button
      icon={Play}
      label={copy.continue}
      busy={submitting}
      onPress={continueRun}
      style={submitting && styles.dimmed}
    />
  ) : (
    working && (
      <Button
        variant="secondary"
        icon={Pause}
        label={isPausing ? copy.pausing : copy.pause}
        busy={isPausing}
        onPress={control.pause}
        style={isPausing && styles.dimmed}
      />
    )
  );

  // While the draft is being submitted, the sheet is locked and the fields and the add button are
  // disabled, so the steps can't change under the request. The index serves as key, which keeps
  // the focus in a field while its text changes; this holds only as long as steps are never
  // reordered or removed from the middle.
  return (
    <BottomSheet
      avoidKeyboard
      visible={expanded}
      locked={submitting}
      onClose={close}
      // The sheet only becomes lower when `page` changes, not with each edit.
      page={draft ? 'editor' : 'steps'}
      title={tasks}
      description={`${copy[status]} · ${copy.ofSteps(completed, total)}${isPausing ? `\n${copy.finishingStep}` : ''}`}
      contentStyle={styles.content}
      footer={footer}
    >
      {(draft ?? plan.todos).map((todo, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: steps have no ids, and never change places
        <View key={index} style={[styles.step, reading.row]}>
          <View style={styles.mark}>
            <StepMark todo={todo} position={index + 1} working={working} />
          </View>
          {draft ? (
            <TextField
              multiline
              growsWithText
              accessibilityLabel={copy.stepOf(index + 1, draft.length)}
              value={todo.content}
              editable={!submitting}
              onChangeText={(content) => control.editStep(index, content)}
              containerStyle={styles.fill}
              style={styles.field}
            />
          ) : (
            <Text
              lineHeight={21}
              align="start"
              color={todo.status === 'completed' ? 'mutedForeground' : 'foreground'}
              style={[styles.fill, styles.text]}
            >
              {todo.content}
            </Text>
          )}
        </View>
      ))}
      {draft && (
        <Button
          variant="plain"
          color="foreground"
          icon={Plus}
          label={copy.addStep}
          disabled={submitting}
          onPress={control.addStep}
        />
      )}
      {error && (
        <Text role="alert" size={13} color="destructive" align="start">
          {copy[error]}
        </Text>
      )}
    </BottomSheet>
  );
}

/**
 * A step in progress gets the spinner only while the run is working. In a paused or ended run it
 * falls through to its number, so nothing seems to be moving. The number starts at 1: the step at
 * index 0 shows "1".
 */
function StepMark({ todo, position, working }: { todo: HarnessTodo; position: number; working: boolean }) {
  const { colors } = useTheme();
  if (todo.status === 'completed') return <Icon source={Check} size={18} color="success" />;
  if (todo.status === 'in_progress' && working) return <ActivityIndicator color={colors.primary} />;
  return (
    <Text size={13} color="mutedForeground">
      {position}
    </Text>
  );
}

/**
 * `mark` has a minimum width, so step texts line up whether the mark is an 18-point icon or a
 * digit.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: 20, gap: 8 },
  step: { alignItems: 'center', gap: 12 },
  mark: { minWidth: 22, alignItems: 'center' },
  fill: { flex: 1 },
  text: { paddingVertical: 6 },
  field: { minHeight: 0 },
  dimmed: { opacity: 0.65 },
});
