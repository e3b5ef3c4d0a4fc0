/*
 * Scores a quiz from the card's answers and shows how each question went. `useScore` sorts out the
 * missed questions and builds the score text; `QuizResults` puts that text on top and uses the
 * missed list for its filter and for a practice round. Each `Result` runs the same check on the
 * same answer as `useScore` does, so the marks in the list agree with the score. Questions,
 * answers and the lock all come from `useQuestionCard`, and only the filter is local state.
 */
import Check from 'lucide-react-native/icons/check';
import Trophy from 'lucide-react-native/icons/trophy';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatAnswer } from '@/chat/activity/data/questions/cardLayout';
import { isCorrectQuizAnswer } from '@/chat/activity/data/questions/quiz';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { useTheme } from '@/theme/ThemeProvider';
import type { HarnessQuestion } from '@/turns/data/turnTypes';
import { Chip } from '@/ui/controls/Chip';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useQuestionCard } from './CardContext';
import { ShadedBox, SmallText, WrapRow } from './cardParts';

export function useScore() {
  const { formatNumber } = useLocalization();
  const { questions, layout } = useQuestionCard();
  // Answers are looked up by question id. A question that has no entry is still checked, with
  // undefined as its answer.
  const missed = questions.filter(
    (question) => !isCorrectQuizAnswer(question, layout.answersView[question.id]),
  );
  // The right answers are what remains after the missed ones, so the two add up to the total. With
  // 5 questions and 2 missed, this gives 3, and the score text is built from 3 and 5.
  const right = questions.length - missed.length;
  return { missed, score: `${formatNumber(right)} / ${formatNumber(questions.length)}` };
}

export function QuizResults() {
  const { colors } = useTheme();
  const t = useIosUiCopy(questionTexts);
  const { control, questions, layout, isLocked } = useQuestionCard();
  // Affects only which results are listed; the score and the card's answers stay as they are.
  const [missedOnly, setMissedOnly] = useState(false);
  const { answersView } = layout;
  const { missed, score } = useScore();
  // Only the ids are handed over, in the order of the questions, since `filter` and `map` both
  // keep it.
  const practiseMissed = () => control.edit({ retryIds: missed.map(({ id }) => id) });

  return (
    <View style={styles.results}>
      <ShadedBox tint={colors.primary} style={styles.score}>
        <Icon source={Trophy} size={24} color="primary" />
        <Text size={24} weight="semiBold">
          {score}
        </Text>
        <SmallText color="foreground" align="center">
          {t(missed.length === 0 ? 'You got them all. Nicely done.' : 'Here’s what to revisit.')}
        </SmallText>
      </ShadedBox>
      {missed.length > 0 && (
        <WrapRow>
          <Chip
            label={t(missedOnly ? 'Review all answers' : 'Review missed answers')}
            disabled={isLocked}
            onPress={() => setMissedOnly(!missedOnly)}
          />
          <Chip label={t('Practice missed questions')} disabled={isLocked} onPress={practiseMissed} />
        </WrapRow>
      )}
      {(missedOnly ? missed : questions).map((question) => (
        <Result key={question.id} question={question} answer={answersView[question.id]} />
      ))}
    </View>
  );
}

function Result({ question, answer }: { question: HarnessQuestion; answer?: string | string[] }) {
  const t = useIosUiCopy(questionTexts);
  const isRight = isCorrectQuizAnswer(question, answer);
  // A question without quiz data falls back to an empty object, so the right answer shows as a
  // dash and the explanation is left out.
  const { correctOption = '—', explanation } = question.quiz ?? {};
  return (
    <ShadedBox>
      <Text size={14} lineHeight={20} weight="medium">
        {question.question}
      </Text>
      <View style={styles.verdict}>
        <Icon source={isRight ? Check : X} size={14} color={isRight ? 'success' : 'destructive'} />
        <SmallText style={styles.words}>{`${t('Your answer')}: ${formatAnswer(answer) || '—'}`}</SmallText>
      </View>
      <SmallText color="foreground" weight="medium">
        {isRight ? t('Correct') : `${t('Answer')}: ${correctOption}`}
      </SmallText>
      {explanation ? <SmallText>{explanation}</SmallText> : null}
    </ShadedBox>
  );
}

const styles = StyleSheet.create({
  results: { gap: 10 },
  score: { alignItems: 'center', paddingVertical: 18 },
  verdict: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  words: { flexShrink: 1 },
});
