/*
 * Renders a single-choice or multi-choice question, with a field for an answer in the user's own
 * words. The selection isn't kept here: it arrives as `value`, and a press hands the complete new
 * value to `onPick`. Own text takes a second path, from `draft.other` under the question's id and
 * back through `control.setOwnAnswer`, while `value` only holds the marker OTHER_ANSWER. A quiz
 * returns early, with lettered options and without the field.
 */
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { OTHER_ANSWER } from '@/chat/activity/data/questionnaireAnswers';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { lookUp } from '@/services/parse';
import { Chip } from '@/ui/controls/Chip';
import { IconButton } from '@/ui/controls/IconButton';
import { useQuestionCard } from '../CardContext';
import { SmallText, useOptionBorderColor, WrapRow } from '../cardParts';
import type { AnswerProps } from './answerProps';
import { OptionPill, OptionRow } from './Options';
import { QuestionVoiceInput } from './QuestionVoiceInput';

const MAX_PILL_CHARS = 20;
const CLEAR_BUTTON = 30;
const MAX_SWATCHES = 5;

/**
 * A value that isn't an array, such as undefined, counts as nothing picked. The result is a new
 * array in the order of picking: with ['A', 'B'], toggling 'A' gives ['B'], and toggling 'C' gives
 * ['A', 'B', 'C'].
 */
const toggleMultiSelect = (value: AnswerProps['value'], option: string) => {
  const picked = Array.isArray(value) ? value : [];
  return picked.includes(option) ? picked.filter((one) => one !== option) : [...picked, option];
};

/** Shows the options as pills, or as rows if they are long, or belong to a quiz or to next steps. */
export function SelectAnswer({ question, value, disabled, onPick }: AnswerProps) {
  const t = useIosUiCopy(questionTexts);
  const { control, draft, layout } = useQuestionCard();
  const outline = useOptionBorderColor();
  const {
    id,
    options = [],
    recommended,
    optionDescriptions = {},
    optionSwatches = {},
    presentation,
  } = question;
  const isQuiz = layout.mode === 'quiz';
  const isMulti = question.kind === 'multi_select';
  // A single option of more than 20 characters turns all of them into rows, so pills and rows are
  // never mixed.
  const isStacked =
    isQuiz || presentation?.mode === 'next_steps' || options.some(({ length }) => length > MAX_PILL_CHARS);
  // `flat` brings both shapes into a list: 'A' becomes ['A'], and ['A', 'B'] stays as it is.
  // Without an answer the list is [undefined], which matches no option.
  const picked = [value].flat();
  const isOtherSelected = picked.includes(OTHER_ANSWER);
  // Only a single choice can have its description below the pills, since the value of a
  // multi-select is an array and gives false here.
  const description = typeof value === 'string' && lookUp(optionDescriptions, value);

  /** The field only takes the focus after a press, not when a card is scrolled back into view. */
  const [hasToggledOther, setToggled] = useState(false);

  function toggleOther() {
    setToggled(true);
    // A multi-select adds or removes just the marker and keeps the other picks. A single choice
    // must replace the value, so closing the field goes back to the recommended option, or to ''
    // if there is none. Neither call passes `advance`, unlike a press on an option.
    if (isMulti) onPick(toggleMultiSelect(value, OTHER_ANSWER));
    else onPick(isOtherSelected ? (recommended ?? '') : OTHER_ANSWER);
  }

  const Option = isStacked ? OptionRow : OptionPill;
  // The Set drops repeated options, which would otherwise share a React key. Quiz letters count
  // what remains: position 0 gives character code 65, 'A', and position 2 gives 'C'.
  const choices = [...new Set(options)].map((option, position) => (
    <Option
      key={option}
      label={option}
      selected={picked.includes(option)}
      disabled={disabled}
      // `true`: a single choice may lead to the next step.
      onPress={() => onPick(isMulti ? toggleMultiSelect(value, option) : option, true)}
      {...(isQuiz
        ? { letter: String.fromCharCode(65 + position) }
        : {
            isRecommended: option === recommended,
            description: lookUp(optionDescriptions, option),
            swatches: lookUp(optionSwatches, option)
              ?.filter((color) => /^#[\da-f]{6}$/i.test(color))
              .slice(0, MAX_SWATCHES),
          })}
    />
  ));
  if (isQuiz) return <View style={styles.stack}>{choices}</View>;

  const otherChip = (
    <Chip
      label={t('Something else…')}
      selected={isOtherSelected}
      disabled={disabled}
      textSize={14}
      onPress={toggleOther}
      style={[styles.otherChip, !isOtherSelected && { borderColor: outline }]}
    />
  );
  const Choices = isStacked ? View : WrapRow;

  return (
    <View style={styles.stack}>
      <Choices style={styles.stack}>
        {choices}
        {otherChip}
      </Choices>
      {isOtherSelected && (
        <View>
          <QuestionVoiceInput
            autoFocusOnDesktop={hasToggledOther}
            accessibilityLabel={t('Your answer')}
            placeholder={t('Enter an answer to continue')}
            rightInset={CLEAR_BUTTON}
            editable={!disabled}
            value={draft.other[id] ?? ''}
            onChangeText={(text) => control.setOwnAnswer(question, text)}
          />
          <IconButton
            icon={X}
            label={t('Cancel custom answer')}
            size={CLEAR_BUTTON}
            iconSize={16}
            color="mutedForeground"
            hitSlop={0}
            disabled={disabled}
            onPress={toggleOther}
            style={styles.clear}
          />
        </View>
      )}
      {!isStacked && description ? <SmallText>{description}</SmallText> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { gap: 8 },
  otherChip: { alignSelf: 'flex-start', minHeight: 38, borderStyle: 'dashed' },
  clear: { position: 'absolute', right: 4, bottom: 6 },
});
