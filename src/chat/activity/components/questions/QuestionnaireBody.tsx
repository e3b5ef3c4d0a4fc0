/*
 * Lays out a questionnaire or a choice of next steps from the layout that the card context
 * computes. Short sets show all visible questions together; stepped ones show the current step
 * under a progress bar and end with a review page. Answers and notes are written to the control's
 * draft, which changes the layout and renders this again. Only whether the note field is open is
 * local state, shared with the footer that toggles it.
 */
import { useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { NOTE_MAX_CHARS } from '@/chat/activity/data/questionnaireAnswers';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { usePageFocus } from '@/services/device/input/pageFocus';
import { useTheme } from '@/theme/ThemeProvider';
import type { HarnessQuestion } from '@/turns/data/turnTypes';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { useQuestionCard } from './CardContext';
import { CardLabel, SmallText, WrapRow } from './cardParts';
import { QuestionnaireFooter } from './QuestionnaireFooter';
import { RenderSettingsBlock } from './RenderSettingsBlock';
import { ReviewPage } from './ReviewPage';
import { QuestionRow } from './rows/QuestionRow';
import { QuestionVoiceInput } from './rows/QuestionVoiceInput';

/** Shows a few questions at once, or many step by step with a review. */
export function QuestionnaireBody() {
  const t = useIosUiCopy(questionTexts);
  const { control, draft, layout, isLocked } = useQuestionCard();
  const { mode, stepped, onReview, step, visible, atSubmitPoint } = layout;
  // Undefined until the user opens, writes or closes the note.
  const [wantsNote, setWantsNote] = useState<boolean>();
  // The user's own choice wins; before that, a saved note opens the field. A draft with "Use blue"
  // starts open, and one with just spaces starts closed.
  const noteOpen = wantsNote ?? draft.notes.trim() !== '';
  const isQuestionnaire = mode === 'questionnaire';
  // `first` is undefined if the step has no questions, hence the empty fallbacks below.
  const [first] = step;
  const focusProps = usePageFocus(
    onReview ? 'review' : (first?.id ?? ''),
    onReview ? t('Review your choices') : (first?.question ?? ''),
  );

  // Typing also counts as wanting the note. Without this, a field that opened because of a saved
  // note would vanish as soon as the user cleared its text.
  function writeNote(notes: string) {
    setWantsNote(true);
    control.edit({ notes });
  }

  // Passing `wantsNote` and not `noteOpen` for the focus matters: a field that is open just
  // because of a saved note doesn't ask for the focus on mount. The note belongs to the submit
  // point, so it isn't shown on the earlier steps.
  return (
    <>
      {stepped && <StepProgress />}
      {onReview ? (
        <View {...focusProps}>
          <ReviewPage />
        </View>
      ) : (
        <Questions questions={stepped ? step : visible} focusProps={stepped ? focusProps : undefined} />
      )}
      {isQuestionnaire && !onReview && step.some(({ setting }) => setting) && <RenderSettingsBlock />}
      {isQuestionnaire && atSubmitPoint && noteOpen && (
        <View>
          <QuestionVoiceInput
            autoFocusOnDesktop={wantsNote}
            accessibilityLabel={t('Additional instructions')}
            placeholder={t('Anything else you want us to keep in mind?')}
            editable={!isLocked}
            value={draft.notes}
            onChangeText={writeNote}
          />
          <TooLongWarning text={draft.notes} limit={NOTE_MAX_CHARS} />
        </View>
      )}
      <QuestionnaireFooter noteOpen={noteOpen} onToggleNote={() => setWantsNote(!noteOpen)} />
    </>
  );
}

/**
 * `focusProps` go to the first question as passed in, even if it is a setting and is therefore
 * drawn below the others. They are undefined when all questions show at once, since then there is
 * no page to move the focus to.
 */
function Questions({ questions, focusProps }: { questions: HarnessQuestion[]; focusProps?: ViewProps }) {
  const t = useIosUiCopy(questionTexts);
  const row = (question: HarnessQuestion) => (
    <QuestionRow
      key={question.id}
      question={question}
      focusProps={question === questions[0] ? focusProps : undefined}
    />
  );
  // Settings of a generated image have their own heading.
  const settings = questions.filter(({ setting }) => setting);
  // Both filters keep the given order within their group, and the heading appears only if there
  // are settings.
  return (
    <View style={styles.questions}>
      {questions.filter(({ setting }) => !setting).map(row)}
      {settings.length > 0 && <CardLabel>{t('Render settings')}</CardLabel>}
      {settings.map(row)}
    </View>
  );
}

/**
 * With 4 steps the divisor is 5: the first step shows 20%, the last one 80%, and only the review
 * fills the bar.
 */
function StepProgress() {
  const { colors } = useTheme();
  const t = useIosUiCopy(questionTexts);
  const { steps, stepIndex, onReview } = useQuestionCard().layout;
  // The bar also counts the review as a step.
  const percent = onReview ? 100 : Math.round((100 * (stepIndex + 1)) / (steps.length + 1));

  // `accessible` makes the bar a single element for screen readers, while the step label announces
  // its own changes politely.
  return (
    <View style={styles.progress}>
      <WrapRow style={styles.labels}>
        <SmallText aria-live="polite" weight="medium" color="foreground">
          {onReview
            ? t('Review your choices')
            : t('Step {{current}} of {{total}}', { current: stepIndex + 1, total: steps.length })}
        </SmallText>
        <SmallText size={12}>
          {t(onReview ? 'Edit anything before sending' : 'Review before sending')}
        </SmallText>
      </WrapRow>
      <View
        accessible
        role="progressbar"
        aria-label={t('Questionnaire progress')}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent}
        style={[styles.bar, { backgroundColor: colors.border }]}
      >
        <View style={[styles.bar, { width: `${percent}%`, backgroundColor: colors.primary }]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  questions: { gap: 18 },
  progress: { gap: 8 },
  labels: { justifyContent: 'space-between', rowGap: 0 },
  bar: { height: 4, borderRadius: 2 },
});
