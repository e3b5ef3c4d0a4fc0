/*
 * Turns the form's entries into a prompt, to preview or to run. The first required variable
 * without a value decides what the Run button does: it reports that variable, or, if none is
 * missing, fills the recipe and passes it to `useRunRecipe`. That hook may pause a run and hand
 * back a prompt to confirm, which opens a second sheet. The answer given there lets the run go on
 * or ends it.
 */
import AudioLines from 'lucide-react-native/icons/audio-lines';
import Calendar from 'lucide-react-native/icons/calendar';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import FileText from 'lucide-react-native/icons/file-text';
import Play from 'lucide-react-native/icons/play';
import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useOwnContexts } from '@/contexts/data/ownContexts';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { isVoiceRecipe, type RecipeRecord } from '../data/recipeRecord';
import { getFirstUnfilledKey } from '../data/recipeRuntime';
import type { RecipeForm } from '../inputs/recipeForm';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import { useRunRecipe } from './useRunRecipe';

type RecipeActionsBarProps = {
  recipe: RecipeRecord;
  /**
   * Holds the entries in a store that the bar reads, and makes both the filled recipe and the
   * function that discards the entries.
   */
  form: RecipeForm;
  /**
   * Space to keep free below the bar. Less than 8 is raised to 8, so 34 stays 34 and 0 becomes 8.
   */
  bottomInset: number;
  /** Called if the user presses Run while this required variable is empty. */
  onMissing: (variableKey: string) => void;
};

/** Previews and runs a recipe. The calendar button only says that recipes can't be scheduled. */
export function RecipeActionsBar({ recipe, form, bottomInset, onMissing }: RecipeActionsBarProps) {
  const { colors } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  // While a run waits for the user to read a prompt, `promptToConfirm` is set and `isBusy` stays
  // true.
  const { isBusy, promptToConfirm, run } = useRunRecipe();
  // The same contexts go into the check for missing values, the preview and the run, so all three
  // judge the same input.
  const contexts = useOwnContexts().data;
  const missingKey = useStore(form.entries, (entries) =>
    getFirstUnfilledKey(recipe.variables, { ...entries, projects: contexts }),
  );
  // The prompt is filled when the preview opens, so it doesn't follow later changes to the form.
  // Closing changes only `isOpen` and keeps the text, so the sheet doesn't go blank if it is still
  // sliding away.
  const [preview, setPreview] = useState({ isOpen: false, prompt: '' });
  // `prepareDiscard` returns a function that discards the entries once they are sent.
  const runButton = !missingKey
    ? { onPress: () => run(form.fill(recipe, contexts), form.prepareDiscard()) }
    : ({
        fill: 'muted',
        color: 'mutedForeground',
        feedback: 'none',
        haptic: 'lightImpact',
        accessibilityHint: text('run.helper'),
        // The button looks muted but isn't disabled, because the press has to get through to lead
        // the user to the empty variable.
        onPress: () => onMissing(missingKey),
      } as const);

  // The second sheet is visible for as long as a prompt waits for an answer. Closing it has to
  // count as a refusal: the run awaits a promise that only `answer` settles, so without that call
  // the button would stay busy and ignore further presses.
  return (
    <View
      style={[
        centredColumn,
        styles.bar,
        { borderTopColor: colors.border, paddingBottom: Math.max(8, bottomInset) },
      ]}
    >
      {recipe.prompt_template ? (
        <Button
          variant="plain"
          size="small"
          color="mutedForeground"
          weight="medium"
          icon={FileText}
          trailingIcon={ChevronUp}
          label={text('preview.title')}
          haptic="lightImpact"
          onPress={() => setPreview({ isOpen: true, prompt: form.fill(recipe, contexts).finalPrompt })}
        />
      ) : null}
      <Row gap={10}>
        <IconButton
          icon={Calendar}
          label={text('a11y.schedule')}
          size={52}
          fill="inputSurface"
          haptic="lightImpact"
          onPress={() => showAlert(text('alert.scheduleTitle'), text('alert.scheduleDescription'))}
          style={styles.schedule}
        />
        <Button
          size="large"
          {...(isVoiceRecipe(recipe)
            ? { icon: AudioLines, label: text('run.voice') }
            : { icon: Play, label: text('run.recipe') })}
          busy={isBusy}
          spinnerReplaces="icon"
          {...runButton}
          style={[styles.run, isBusy && styles.busy]}
        />
      </Row>
      {missingKey && (
        <Text size={12} color="mutedForeground" align="center">
          {text('run.helper')}
        </Text>
      )}
      <PromptSheet
        visible={preview.isOpen}
        onClose={() => setPreview({ ...preview, isOpen: false })}
        prompt={preview.prompt}
      />
      <PromptSheet
        // The user has to read the prompts of strangers' agents, and of recipes that have changed, before they are
        // sent.
        visible={promptToConfirm !== undefined}
        onClose={() => promptToConfirm?.answer(false)}
        description={text(recipe.mode === 'agent' ? 'description.agent' : 'alert.changedTitle')}
        prompt={promptToConfirm?.prompt ?? ''}
        footer={
          <Button
            size="large"
            icon={Play}
            label={text('run.recipe')}
            haptic="mediumImpact"
            onPress={() => promptToConfirm?.answer(true)}
          />
        }
      />
    </View>
  );
}

/**
 * Picked from the sheet's own props, so their types follow `BottomSheet`. The title and the
 * content's style are missing because `PromptSheet` sets them itself.
 */
type PromptSheetProps = Pick<
  ComponentProps<typeof BottomSheet>,
  'visible' | 'onClose' | 'description' | 'footer'
> & {
  /**
   * Empty while no prompt is waiting or has been previewed, since both sheets stay mounted.
   */
  prompt: string;
};

/**
 * Serves the preview as well as the confirmation, so a prompt looks the same in both. The text is
 * selectable, so the user can copy it.
 */
function PromptSheet({ prompt, ...sheet }: PromptSheetProps) {
  const { text } = useCopy(getRecipeDetailCopy);
  return (
    <BottomSheet {...sheet} title={text('preview.title')} contentStyle={styles.preview}>
      <Text selectable size={13.5} lineHeight={21} weight="mono" align="start">
        {prompt}
      </Text>
    </BottomSheet>
  );
}

/**
 * The Run button's `flex: 1` gives it the width that the calendar button and the gap leave over.
 */
const styles = StyleSheet.create({
  bar: { gap: 6, paddingTop: 6, paddingHorizontal: 20, borderTopWidth: StyleSheet.hairlineWidth },
  schedule: { borderRadius: 14 },
  run: { flex: 1 },
  busy: { opacity: 0.6 },
  preview: { paddingHorizontal: 20, paddingBottom: 16 },
});
