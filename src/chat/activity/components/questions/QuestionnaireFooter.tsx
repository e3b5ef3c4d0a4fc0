/*
 * Chooses the buttons under a questionnaire from the current layout. Before the submit point the
 * main button moves through the steps by way of the control; at the submit point it sends the
 * draft. Dismissing and delegating use the same submit function, but with an action. The note
 * field itself is drawn by the parent, so this only reports the toggle.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import WandSparkles from 'lucide-react-native/icons/wand-sparkles';
import {
  DELEGATE_ACTION,
  DISMISS_ACTION,
  hasUnfinishedQuestionnaireOther,
} from '@/chat/activity/data/questionnaireAnswers';
import { isAnswerTooLong } from '@/chat/activity/data/questions/questionnaireDraft';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import type { HarnessQuestion } from '@/turns/data/turnTypes';
import { Chip } from '@/ui/controls/Chip';
import { useQuestionCard } from './CardContext';
import { CardFooter, TextButton } from './cardParts';

/** Whether the assistant can choose the answer. */
const canBeDelegated = ({ recommended, kind }: HarnessQuestion) =>
  Boolean(recommended) || kind === 'text' || kind === 'number' || kind === 'date';

/** The buttons below the assistant's questions. */
export function QuestionnaireFooter({
  noteOpen,
  onToggleNote,
}: {
  noteOpen: boolean;
  onToggleNote: () => void;
}) {
  const t = useIosUiCopy(questionTexts);
  const { control, questions, draft, layout, showAdvanced, isLocked, hasComposerText, submit } =
    useQuestionCard();
  // `atSubmitPoint`: the main button sends the answers instead of showing the next step.
  const { mode, applicable, steps, step, stepIndex, stepped, onReview, isLastStep, atSubmitPoint } = layout;
  // A note of only spaces doesn't count, neither for enabling the main button nor for the colour
  // of the note button.
  const hasNote = draft.notes.trim() !== '';
  const isNextSteps = mode === 'next_steps';

  // Settings take precedence over a custom label, which in turn takes precedence over the default
  // for the mode. The custom label is read from the first question alone.
  function submitLabel() {
    // Settings of a generated image, such as its quality.
    if (questions.some(({ setting }) => setting)) return t('Use these choices');
    const customLabel = questions[0]?.presentation?.submitLabel;
    return customLabel ?? t(isNextSteps ? 'Start selected step' : 'Continue with these settings');
  }

  // Any one of these is enough: a user who only typed in the composer can send without picking an
  // option.
  const hasSomethingToSend = Object.keys(layout.answersView).length > 0 || hasNote || hasComposerText;
  // `editing`: the user has left the review to change one answer.
  const leadsToReview = Boolean(draft.editing) || isLastStep;
  // Sending checks the "other" answers of all applicable questions, while moving on checks only
  // those of the current step, so a later step can't block an earlier one.
  const primary = atSubmitPoint
    ? {
        label: submitLabel(),
        disabled: !hasSomethingToSend || hasUnfinishedQuestionnaireOther(applicable, draft),
        // Wrapped so that the press event isn't passed on as the `action`.
        onPress: () => submit(),
      }
    : {
        label: t(leadsToReview ? 'Review answers' : 'Next'),
        disabled:
          hasUnfinishedQuestionnaireOther(step, draft) ||
          step.some((question) => isAnswerTooLong(question, draft)),
        // The last step has no successor, so it passes its own index. With 3 steps, index 0 calls
        // `goToStep(1, false)` and index 2 calls `goToStep(2, true)`. While editing from the
        // review, the flag is true on any step.
        onPress: () => control.goToStep(isLastStep ? stepIndex : stepIndex + 1, leadsToReview),
      };
  // With 3 steps, the review leads back to index 2. On the first step this is -1, which disables
  // the back button.
  const previousStep = onReview ? steps.length - 1 : stepIndex - 1;

  // The choice of next steps gets only "Not now" beside the main button. The other buttons wait
  // for the submit point, and the delegate chip also needs at least one applicable question that
  // can be delegated. The note button keeps its stronger colour when a closed field still holds
  // text.
  return (
    <CardFooter
      primary={primary}
      back={
        stepped ? { disabled: previousStep < 0, onPress: () => control.goToStep(previousStep) } : undefined
      }
      beforePrimary={
        isNextSteps && <TextButton label={t('Not now')} onPress={() => submit(DISMISS_ACTION)} />
      }
    >
      {!isNextSteps && atSubmitPoint && (
        <>
          {questions.some(({ advanced }) => advanced) && (
            <TextButton
              label={t(showAdvanced ? 'Fewer settings' : 'More settings')}
              trailingIcon={showAdvanced ? ChevronUp : ChevronDown}
              onPress={control.toggleAdvanced}
            />
          )}
          <TextButton
            label={t('Add a note')}
            expanded={noteOpen}
            color={noteOpen || hasNote ? 'foreground' : 'mutedForeground'}
            onPress={onToggleNote}
          />
          {applicable.some(canBeDelegated) && (
            <Chip
              usesTypedText
              icon={WandSparkles}
              label={t('Decide for me')}
              disabled={isLocked}
              onPress={() => submit(DELEGATE_ACTION)}
            />
          )}
        </>
      )}
    </CardFooter>
  );
}
