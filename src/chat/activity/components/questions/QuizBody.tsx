/*
 * Walks through a quiz one question at a time and then shows the results. The position, the
 * checked questions and the results flag all live in the draft, so each button only edits the
 * draft and the next render follows from it. Practice adds a step per question, in which the
 * answer is checked and explained before the user moves on; a test goes straight to the next
 * question. Only whether a hint is open is local state.
 */
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isCorrectQuizAnswer, quizPosition } from '@/chat/activity/data/questions/quiz';
import { END_QUIZ_ACTION } from '@/chat/activity/data/questions/submission';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { usePageFocus } from '@/services/device/input/pageFocus';
import { useTheme } from '@/theme/ThemeProvider';
import type { HarnessQuestion } from '@/turns/data/turnTypes';
import { Text } from '@/ui/controls/Text';
import { Notice } from '@/ui/Notice';
import { useQuestionCard } from './CardContext';
import { CardFooter, ShadedBox, SmallText, TextButton } from './cardParts';
import { QuizResults, useScore } from './QuizResults';
import { QuestionRow } from './rows/QuestionRow';

/** A long quiz shows its progress in parts of this many questions. */
const BATCH_SIZE = 5;

/** Shows one question at a time, and then the score. */
export function QuizBody() {
  const t = useIosUiCopy(questionTexts);
  const { control, questions, draft, submit } = useQuestionCard();
  const { index, question, isPractice, isLast, isChecked } = quizPosition(questions, draft);
  const { results = false } = draft;
  const { score } = useScore();
  const focusProps = usePageFocus(
    results ? 'results' : (question?.id ?? ''),
    results ? score : (question?.question ?? ''),
  );
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!question) return null;
  // The hint disappears once the answer is checked, as the feedback takes its place.
  const hint = isPractice && !isChecked && question.quiz?.hint;

  // The order of the checks matters: a last practice question must be checked before it can lead
  // to the results. A practice quiz of 2 questions goes "Check answer", "Next question", "Check
  // answer", "See results", "Finish quiz".
  function describeNextButton(id: string) {
    if (results) return { label: t('Finish quiz'), onPress: () => submit() };
    if (isPractice && !isChecked) {
      // Builds a new array, as the current draft is what is on screen and shouldn't be changed in
      // place.
      return { label: t('Check answer'), onPress: () => control.edit({ checked: [...draft.checked, id] }) };
    }
    if (isLast) return { label: t('See results'), onPress: () => control.edit({ results: true }) };
    return { label: t('Next question'), onPress: () => control.edit({ index: index + 1 }) };
  }
  // A checked question can't be left backwards, and the results can't be left this way at all.
  const back = {
    disabled: index === 0 || results || isChecked,
    onPress: () => control.edit({ index: index - 1 }),
  };

  // For 12 questions, index 7 is in batch 2 of 3. The `key` on the question remounts its subtree,
  // so an opened hint doesn't carry over to the next question. The main button needs an answer
  // first, except on the results page.
  return (
    <>
      {!results && questions.length > 1 && <QuizProgress index={index} count={questions.length} />}
      {questions.length > BATCH_SIZE && (
        <SmallText size={12}>
          {t('Batch {{value0}} of {{value1}}', {
            value0: Math.floor(index / BATCH_SIZE) + 1,
            value1: Math.ceil(questions.length / BATCH_SIZE),
          })}
        </SmallText>
      )}
      {results ? (
        <View {...focusProps}>
          <QuizResults />
        </View>
      ) : (
        <View key={question.id} style={styles.question}>
          <QuestionRow question={question} isFinal={isChecked} focusProps={focusProps} />
          {hint ? <Hint text={hint} /> : null}
          {isChecked && <Feedback question={question} />}
        </View>
      )}
      <CardFooter
        back={questions.length > 1 ? back : undefined}
        beforePrimary={
          !results && <TextButton label={t('End quiz')} onPress={() => submit(END_QUIZ_ACTION)} />
        }
        primary={{ ...describeNextButton(question.id), disabled: !results && !draft.answers[question.id] }}
      />
    </>
  );
}

/**
 * Draws segments for the current batch only. Of 12 questions, index 7 gives `first` = 5 and the
 * positions 5 to 9, of which 5 to 7 are filled. At index 10 only 2 questions are left, so there
 * are 2 segments.
 */
function QuizProgress({ index, count }: { index: number; count: number }) {
  const { formatNumber } = useLocalization();
  const { colors } = useTheme();
  const t = useIosUiCopy(questionTexts);
  const first = index - (index % BATCH_SIZE);
  const positions = Array.from(
    { length: Math.min(BATCH_SIZE, count - first) },
    (_, offset) => first + offset,
  );

  // The accessible value and the text count through the whole quiz, unlike the segments.
  return (
    <View
      accessible
      role="progressbar"
      aria-label={t('Quiz progress')}
      aria-valuemin={0}
      aria-valuemax={count}
      aria-valuenow={index + 1}
      style={styles.progress}
    >
      {positions.map((position) => (
        <View
          key={position}
          style={[styles.segment, { backgroundColor: position <= index ? colors.primary : colors.border }]}
        />
      ))}
      <SmallText size={12}>{`${formatNumber(index + 1)}/${formatNumber(count)}`}</SmallText>
    </View>
  );
}

function Hint({ text }: { text: string }) {
  const t = useIosUiCopy(questionTexts);
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <View style={styles.hintButton}>
        <TextButton
          icon={Lightbulb}
          label={t(isOpen ? 'Hide hint' : 'Show a hint')}
          onPress={() => setOpen(!isOpen)}
        />
      </View>
      {isOpen && (
        <ShadedBox>
          <SmallText color="foreground">{text}</SmallText>
        </ShadedBox>
      )}
    </>
  );
}

/**
 * Rendered only for a checked question. It judges the answer as the layout presents it, not the
 * raw draft, and shows a dash if the quiz data names no correct option.
 */
function Feedback({ question }: { question: HarnessQuestion }) {
  const { colors } = useTheme();
  const t = useIosUiCopy(questionTexts);
  const isRight = isCorrectQuizAnswer(question, useQuestionCard().layout.answersView[question.id]);
  const { correctOption = '—', explanation } = question.quiz ?? {};
  return (
    <ShadedBox tint={isRight ? colors.success : colors.warning}>
      <Notice role="alert" style={styles.feedback}>
        <Text size={14} weight="semiBold">
          {t(isRight ? 'That’s right' : 'Not quite — here’s why')}
        </Text>
        <SmallText color="foreground" weight="medium">{`${t('Answer')}: ${correctOption}`}</SmallText>
        {explanation ? <SmallText color="foreground">{explanation}</SmallText> : null}
      </Notice>
    </ShadedBox>
  );
}

/**
 * `segment` shares the row's width equally, so a short last batch has wider segments.
 */
const styles = StyleSheet.create({
  question: { gap: 10 },
  feedback: { gap: 4 },
  progress: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  segment: { flex: 1, height: 4, borderRadius: 2 },
  hintButton: { alignItems: 'flex-start' },
});
