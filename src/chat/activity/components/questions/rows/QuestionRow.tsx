/*
 * Lays out one question with its heading, origin tag, answer control and length warning. The
 * control is looked up in `ANSWERS` by the question's kind, and each control gets the same props:
 * the current value from the draft, whether it is disabled, and `onPick` to report a change. Typed
 * answers go through `fieldProps`, which adapts those props to a text field. Answers made of files
 * don't use the value, but read and write the draft's files themselves.
 */
import WandSparkles from 'lucide-react-native/icons/wand-sparkles';
import type { ComponentType } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { initialQuestionnaireAnswers, typedAnswer } from '@/chat/activity/data/questions/questionnaireDraft';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { QuestionTextInput } from '@/chat/screen/components/list/QuestionTextInput';
import { useIosUiCopy } from '@/i18n/uiText';
import { haptics } from '@/services/device/system/haptics';
import type { HarnessQuestion, HarnessQuestionKind } from '@/turns/data/turnTypes';
import { Text } from '@/ui/controls/Text';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { Tag } from '@/ui/Tag';
import { useQuestionCard } from '../CardContext';
import { SmallText, WrapRow } from '../cardParts';
import { AssetAnswer } from './AssetAnswer';
import type { AnswerProps } from './answerProps';
import { FileAnswer } from './FileAnswer';
import { QuestionVoiceInput, useFieldStyle } from './QuestionVoiceInput';
import { SelectAnswer } from './SelectAnswer';

/**
 * The `Record` type requires an entry for each question kind, so a new kind fails type checking
 * until it has a control here.
 */
const ANSWERS: Record<HarnessQuestionKind, ComponentType<AnswerProps>> = {
  single_select: SelectAnswer,
  multi_select: SelectAnswer,
  text: TextAnswer,
  number: NumberOrDateAnswer,
  date: NumberOrDateAnswer,
  file: FileAnswer,
  asset: AssetAnswer,
};

/**
 * Settings with another key are labelled "Format", the fallback where this map is read.
 */
const SETTING_LABELS = new Map<string, 'Quality' | 'Resolution'>([
  ['quality', 'Quality'],
  ['size', 'Resolution'],
]);

type Props = {
  question: HarnessQuestion;
  /** Whether the quiz has already shown the right answer. */
  isFinal?: boolean;
  /** Moves the focus to the first question when a page opens. */
  focusProps?: ViewProps;
};

/** Shows a question and the control for its kind. */
export function QuestionRow({ question, isFinal = false, focusProps }: Props) {
  const t = useIosUiCopy(questionTexts);
  const { control, draft, layout, inferred, isLocked } = useQuestionCard();
  const { id, kind, setting, why, remembered } = question;
  const value = draft.answers[id];
  // True only while the answer is still the one the question starts with, so the tag goes away
  // once the user changes it. The values may be arrays, which `===` would compare by identity; as
  // JSON text they are compared by content, including the order of the items.
  const isRemembered =
    remembered !== undefined &&
    value !== undefined &&
    JSON.stringify(value) === JSON.stringify(initialQuestionnaireAnswers([question])[id]);
  // Needs a capital letter, since JSX would take a lowercase name for a built-in element.
  const Answer = ANSWERS[kind];

  function onPick(answer: string | string[], advance?: boolean) {
    haptics.selection();
    control.pick(question, answer, advance);
  }

  // For a setting, the short label becomes the heading and the question moves below it. An answer
  // inferred from the message takes precedence over a remembered one, so at most one tag is shown.
  // The reason for asking is hidden in a quiz.
  return (
    <View role="group" aria-label={question.question} {...focusProps} style={styles.row}>
      <View style={styles.head}>
        <WrapRow style={styles.label}>
          <Text lineHeight={21} weight="medium" style={styles.words}>
            {setting ? t(SETTING_LABELS.get(setting.key) ?? 'Format') : question.question}
          </Text>
          {Object.hasOwn(inferred, id) ? (
            <Tag color="foreground" tint="primary" icon={WandSparkles} label={t('From your message')} />
          ) : (
            isRemembered && <Tag color="foreground" tint="primary" label={t('From last time')} />
          )}
        </WrapRow>
        {setting && <SmallText>{question.question}</SmallText>}
        {why && layout.mode !== 'quiz' ? <SmallText>{why}</SmallText> : null}
      </View>
      <Answer question={question} value={value} disabled={isLocked || isFinal} onPick={onPick} />
      <TooLongWarning {...typedAnswer(question, draft)} />
    </View>
  );
}

/**
 * A value that is a list or undefined becomes an empty string, which keeps the field controlled.
 */
const fieldProps = ({ question, value, disabled, onPick }: AnswerProps) => ({
  accessibilityLabel: question.question,
  value: typeof value === 'string' ? value : '',
  editable: !disabled,
  // Leaves out `advance`, so typing doesn't ask the card to move on.
  onChangeText: (text: string) => onPick(text),
});

function TextAnswer(props: AnswerProps) {
  return <QuestionVoiceInput {...fieldProps(props)} placeholder={props.question.defaultAssumption} />;
}

function NumberOrDateAnswer(props: AnswerProps) {
  const t = useIosUiCopy(questionTexts);
  const isDate = props.question.kind === 'date';
  // A date is typed as text because its format contains hyphens, which a decimal keyboard may not
  // offer.
  return (
    <QuestionTextInput
      {...fieldProps(props)}
      placeholder={isDate ? 'YYYY-MM-DD' : t('Your answer')}
      inputMode={isDate ? 'text' : 'decimal'}
      style={useFieldStyle()}
    />
  );
}

const styles = StyleSheet.create({
  row: { gap: 10 },
  head: { gap: 2 },
  label: { rowGap: 2 },
  words: { flexShrink: 1 },
});
