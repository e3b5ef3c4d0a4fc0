/*
 * Draws a numbered list of questions, with fields and two buttons while the payload is pending, or
 * with the given answers and assumptions afterwards. The drafts belong to the caller: a field
 * reports its change as a function, which is wrapped here so that it merges into the latest
 * drafts. On each render `collectAnswers` reduces the drafts to one result, which feeds the submit
 * label, the button states and the submission itself.
 */
import Check from 'lucide-react-native/icons/check';
import SkipForward from 'lucide-react-native/icons/skip-forward';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { QuestionTextInput } from '@/chat/screen/components/list/QuestionTextInput';
import {
  type AnswerDraft,
  type AnswerDrafts,
  collectAnswers,
  draftToText,
  EMPTY_DRAFT,
  isTooLong,
  isUploading,
  MAX_ANSWER_LENGTH,
  type QuestionListResult,
  roomForFiles,
  toggleOption,
} from '@/plans/data/questions/answerDrafts';
import type {
  PlanInterviewAnswer,
  PlanInterviewQuestion,
  PlanQuestions,
} from '@/turns/data/marks/planQuestions';
import { Button } from '@/ui/controls/Button';
import { Chip } from '@/ui/controls/Chip';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { Text } from '@/ui/controls/Text';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { askToDiscard } from '@/ui/dialog/askToDiscard';
import { useFocusInView } from '@/ui/hooks/useFocusInView';
import { Row } from '@/ui/Row';
import { useFormatNumber, usePlanText, useTint } from '../planLook';
import { layout, PlanNote, TintButton } from '../planParts';
import { InterviewFileInput } from './InterviewFileInput';

type PlanQuestionListProps = {
  payload: PlanQuestions;
  /** Stored outside, because the list is unmounted when it scrolls away. */
  drafts: AnswerDrafts;
  /**
   * Takes an updater rather than a finished value, so two changes that come close together can
   * both build on the latest drafts.
   */
  onChangeDrafts: (next: (drafts: AnswerDrafts) => AnswerDrafts) => void;
  /** The chat for uploads, if answers can have files. */
  files?: { chatId: string | null };
  scrolls?: boolean;
  isSubmitting?: boolean;
  /** Without `onSubmit`, nothing can be entered. */
  onSubmit?: (result: QuestionListResult) => void;
  /**
   * `answered` leaves out skipped questions, while `total` counts all of them.
   */
  submitLabel: (answered: number, total: number) => string;
  /** Whether the submit button is disabled until a question is answered. */
  needsAnswer?: boolean;
  skipLabel: string;
  busyLabel: string;
};

/** Shows the planner's or a step's questions, with fields for the answers, or with the given answers. */
export function PlanQuestionList(props: PlanQuestionListProps) {
  const {
    payload,
    drafts,
    onChangeDrafts,
    files,
    scrolls,
    isSubmitting = false,
    onSubmit,
    submitLabel,
    needsAnswer = false,
    skipLabel,
    busyLabel,
  } = props;
  const text = usePlanText();
  const formatNumber = useFormatNumber();
  const scroller = useFocusInView();
  const { questions, answers, status } = payload;
  const isPending = status === 'pending';
  // Applies to the text fields, the option chips, the file input and both buttons, so nothing can
  // change while the answers are being sent.
  const disabled = !onSubmit || isSubmitting;
  // Derived from the current drafts on each render, so the submit button sends what the fields
  // show. Its `skipAll` flag also decides whether skipping needs a confirmation and, with
  // `needsAnswer`, whether submitting is disabled.
  const result = collectAnswers(questions, drafts);
  // Checks all drafts together, so an upload under one question holds back the submit button for
  // the whole list. The skip button stays enabled, as skipping sends no drafts.
  const isFileUploading = isUploading(drafts);
  // One answer over the limit is enough to disable submitting. A question that has no draft yet is
  // checked as an empty one.
  const isOverLimit = questions.some((question) => isTooLong(question, drafts[question.id] ?? EMPTY_DRAFT));
  // With 3 questions of which 1 is skipped, the caller's function gets 2 and 3.
  const label = submitLabel(result.answers.filter(({ skipped }) => !skipped).length, questions.length);

  // Built ahead of the return because the same rows go into either a scroll view or a plain view.
  const rows = questions.map((question, index) => {
    const { id } = question;
    const draft = drafts[id] ?? EMPTY_DRAFT;
    // `next` gets the latest draft, as an upload may end late.
    const change: ChangeDraft = (next) =>
      onChangeDrafts((all) => {
        // Read inside the updater, not taken from `draft` above, which belongs to this render and
        // may be outdated when an upload ends.
        const current = all[id] ?? EMPTY_DRAFT;
        // Only the fields that `next` returns are replaced. If the draft has typed text and `next`
        // returns just `selected`, the text stays. The other questions' drafts are carried over
        // untouched.
        return { ...all, [id]: { ...current, ...next(current) } };
      });
    // Given answers are matched by question id, not by position, and if an id occurs twice the
    // last answer counts. `roomForFiles` gets all the drafts as well as the id, so the file limit
    // can depend on more than this one question.
    return (
      <Row key={id} role="group" aria-label={question.question} gap={8} align="flex-start">
        <SecondaryText weight="semiBold" lineHeight={20}>
          {formatNumber(index + 1)}
        </SecondaryText>
        <View style={[layout.fill, layout.stack]}>
          <Text size={14} lineHeight={20} weight="medium">
            {question.question}
          </Text>
          {isPending ? (
            <AnswerFields question={question} draft={draft} disabled={disabled} onChange={change}>
              {files && (
                <InterviewFileInput
                  draft={draft}
                  maxNewFiles={roomForFiles(drafts, id)}
                  chatId={files.chatId}
                  disabled={disabled}
                  onChange={change}
                />
              )}
            </AnswerFields>
          ) : (
            <GivenAnswer question={question} given={answers?.findLast((answer) => answer.id === id)} />
          )}
        </View>
      </Row>
    );
  });

  // A question without a draft counts as skipped.
  const skipAll = () => onSubmit?.(collectAnswers(questions, {}));

  // Skipping sends a result made from no drafts, so it goes ahead at once if `result.skipAll` is
  // set and otherwise goes through `askToDiscard` first. On the submit button, the text for
  // sending takes precedence over the one for uploading, and both replace the normal label. The
  // accessibility label stays the normal one throughout.
  return (
    <>
      {scrolls ? (
        <ScrollView
          ref={scroller}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.questions}
          style={styles.scroll}
        >
          {rows}
        </ScrollView>
      ) : (
        <View style={styles.questions}>{rows}</View>
      )}
      {isPending && (
        <Row gap={6} style={styles.footer}>
          <TintButton
            tintOpacity={0}
            color="mutedForeground"
            label={skipLabel}
            numberOfLines={3}
            haptic="selection"
            disabled={disabled}
            onPress={() => (result.skipAll ? skipAll() : askToDiscard(skipAll))}
            style={styles.skip}
            textStyle={styles.skipLabel}
          />
          <Button
            size="small"
            icon={isSubmitting || isFileUploading ? null : Check}
            label={isSubmitting ? busyLabel : isFileUploading ? text('Uploading…') : label}
            accessibilityLabel={label}
            haptic="lightImpact"
            disabled={disabled || isFileUploading || isOverLimit || (needsAnswer && result.skipAll)}
            onPress={() => onSubmit?.(result)}
            style={styles.submit}
          />
        </Row>
      )}
    </>
  );
}

/**
 * The function returns just the fields that change, and the list merges them into the question's
 * latest draft.
 */
type ChangeDraft = (next: (draft: AnswerDraft) => Partial<AnswerDraft>) => void;

type AnswerFieldsProps = {
  question: PlanInterviewQuestion;
  draft: AnswerDraft;
  disabled: boolean;
  onChange: ChangeDraft;
  children: ReactNode;
};

/**
 * Chips and typed text write to separate draft fields, so a change to one doesn't overwrite the
 * other here. A chip press takes `selected` from the latest draft instead of the rendered one, so
 * quick presses on two chips both count. The length warning measures the text built by
 * `draftToText`, not just what was typed.
 */
function AnswerFields({ question, draft, disabled, onChange, children }: AnswerFieldsProps) {
  // A question without options gets an empty list, which leaves out the chips and changes the
  // placeholder to 'Type your answer…'.
  const { why, options = [], default_assumption } = question;
  const text = usePlanText();
  const tint = useTint();
  return (
    <>
      {why ? <SecondaryText>{why}</SecondaryText> : null}
      {options.length > 0 && (
        <Row gap={6} style={layout.wrap}>
          {options.map((option) => (
            <Chip
              key={option}
              label={option}
              numberOfLines={undefined}
              haptic="selection"
              selected={draft.selected.includes(option)}
              disabled={disabled}
              onPress={() =>
                onChange(({ selected }) => ({ selected: toggleOption(question, selected, option) }))
              }
              style={styles.option}
            />
          ))}
        </Row>
      )}
      <QuestionTextInput
        size={13}
        accessibilityLabel={text('Answer: {{p0}}', { p0: question.question })}
        placeholder={text(options.length > 0 ? 'Or type your own…' : 'Type your answer…')}
        value={draft.text}
        readOnly={disabled}
        onChangeText={(typed) => onChange(() => ({ text: typed }))}
        style={[styles.input, { backgroundColor: tint('inputSurface', 1), borderColor: tint('border', 1) }]}
      />
      <TooLongWarning text={draftToText(question, draft)} limit={MAX_ANSWER_LENGTH} />
      {children}
      {default_assumption ? (
        <SecondaryText size={11}>{`${text('If skipped:')} ${default_assumption}`}</SecondaryText>
      ) : null}
    </>
  );
}

/**
 * An answer is shown only if it exists, isn't marked as skipped and isn't blank. An answer of two
 * spaces trims to an empty string, so the question's default assumption is shown instead.
 */
function GivenAnswer({ question, given }: { question: PlanInterviewQuestion; given?: PlanInterviewAnswer }) {
  const text = usePlanText();
  return given && !given.skipped && given.answer.trim() ? (
    <PlanNote size={13} icon={Check} iconColor="success" color="foreground">
      {given.answer}
    </PlanNote>
  ) : (
    <PlanNote size={13} icon={SkipForward}>
      {text('Assumed: {{p0}}', { p0: question.default_assumption })}
    </PlanNote>
  );
}

/**
 * `scroll` can shrink but not grow: a short list takes just its own height, and a long one gives
 * way to the footer and scrolls.
 */
const styles = StyleSheet.create({
  questions: { gap: 16 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  option: { maxWidth: '100%' },
  input: { minHeight: 40, paddingHorizontal: 12, borderRadius: 10, borderWidth: StyleSheet.hairlineWidth },
  footer: { justifyContent: 'space-between' },
  skip: { flex: 1, justifyContent: 'flex-start', paddingHorizontal: 0 },
  skipLabel: { textAlign: 'auto' },
  submit: { maxWidth: '62%', minHeight: 38 },
});
