/*
 * Lists the questions that apply, each with its answer or the default that stands in for it.
 * `ReviewPage` puts the advanced questions in a section of their own below the others, and
 * `ReviewRow` decides what to say about one question. Pressing a row passes its question to
 * `control.editAnswer`, unless the card is locked.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import { StyleSheet, View } from 'react-native';
import { hasUnfinishedQuestionnaireOther } from '@/chat/activity/data/questionnaireAnswers';
import { formatAnswer } from '@/chat/activity/data/questions/cardLayout';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useTheme } from '@/theme/ThemeProvider';
import type { HarnessQuestion } from '@/turns/data/turnTypes';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useQuestionCard } from './CardContext';
import { CardLabel, SmallText } from './cardParts';

/** Shows all answers before they are sent. */
export function ReviewPage() {
  const t = useIosUiCopy(questionTexts);
  const { applicable, answersView } = useQuestionCard().layout;
  // These two filters use opposite conditions on the same list, so each applicable question
  // appears in exactly one section, in its original order. The notice about defaults looks only at
  // the main section.
  const main = applicable.filter(({ advanced }) => !advanced);
  const optional = applicable.filter(({ advanced }) => advanced);
  // A plain function that returns an element, not a component, so both sections can pass it
  // straight to `map`. The key has to be set here for that reason.
  const row = (question: HarnessQuestion) => <ReviewRow key={question.id} question={question} />;

  return (
    <View>
      {main.some(({ id }) => !answersView[id]) && (
        <SmallText>{t('Unanswered questions use the defaults shown below.')}</SmallText>
      )}
      {main.map(row)}
      {optional.length > 0 && <CardLabel style={styles.section}>{t('Optional details')}</CardLabel>}
      {optional.map(row)}
    </View>
  );
}

function ReviewRow({ question }: { question: HarnessQuestion }) {
  const { colors } = useTheme();
  const t = useIosUiCopy(questionTexts);
  const { control, draft, layout, isLocked } = useQuestionCard();
  // An empty text here means there is nothing to show, and both the wording and the font weight
  // below depend on that.
  const answer = formatAnswer(layout.answersView[question.id]);

  // The order of the checks matters. An unfinished custom answer comes first, so that its warning
  // isn't hidden by other options that were already chosen for the same question. Next comes the
  // answer itself, and the default is the last resort.
  function describe() {
    if (hasUnfinishedQuestionnaireOther([question], draft)) {
      return { text: t('Finish your custom answer'), color: 'destructive' };
    }
    if (answer) return { text: answer, color: 'foreground' };
    return { text: t('Default: {{value}}', { value: question.defaultAssumption }), color: 'mutedForeground' };
  }
  const { text, color } = describe();

  return (
    <Pressable
      accessibilityLabel={t('Edit answer: {{question}}', { question: question.question })}
      accessibilityHint={text}
      disabled={isLocked}
      onPress={() => control.editAnswer(question)}
      style={[styles.row, { borderBottomColor: colors.border }]}
    >
      <View style={styles.texts}>
        <SmallText numberOfLines={1}>{question.question}</SmallText>
        <Text
          numberOfLines={2}
          size={14}
          lineHeight={20}
          weight={answer ? 'medium' : 'regular'}
          color={color}
        >
          {text}
        </Text>
      </View>
      <Icon source={Pencil} size={14} color="mutedForeground" />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: 14 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1 },
});
