import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet, View } from 'react-native';
import { withSentAnswers } from '@/plans/data/questions/answerDrafts';
import { useTheme } from '@/theme/ThemeProvider';
import { extractPlanInterviewFromContent } from '@/turns/data/marks/planQuestions';
import { usePlanText, useTint } from '../planLook';
import { PlanNote } from '../planParts';
import { PlanInterviewCard, type PlanInterviewCardProps } from './PlanInterviewCard';

/** A reply's interview: the questions before a plan. */
export type InterviewInReply = Pick<PlanInterviewCardProps, 'isSubmitting' | 'onSubmit'> & {
  /** Whether the questions are shown above the composer. */
  isDocked?: boolean;
  /** The interview's marker with the answers, until the service has received them. */
  answeredContent?: string;
  /** What the user wrote after the reply, which may be the answers. */
  textsAfter?: string[];
};

/** While the questions are above the composer, the reply only has a hint. */
export function ReplyInterview({
  content,
  isDocked,
  answeredContent,
  textsAfter = [],
  ...card
}: InterviewInReply & { content: string; chatId: string | null }) {
  const { colors } = useTheme();
  const text = usePlanText();
  const tint = useTint();
  const interview = extractPlanInterviewFromContent(answeredContent ?? content);
  if (!interview) return null;
  const payload = withSentAnswers(interview, textsAfter);

  const count = payload.questions.length;
  return isDocked ? (
    <View style={styles.stub}>
      <PlanNote icon={Sparkles} iconColor="primary" size={14} numberOfLines={1}>
        {count === 1
          ? text('1 quick question — answer below')
          : text('{{p0}} quick questions — answer below', { p0: count })}
      </PlanNote>
    </View>
  ) : (
    <View style={[styles.card, { backgroundColor: colors.card, borderColor: tint('border', 0.6) }]}>
      <PlanInterviewCard payload={payload} isUnsent={answeredContent !== undefined} {...card} />
    </View>
  );
}

const styles = StyleSheet.create({
  stub: { marginBottom: 12 },
  card: { gap: 14, padding: 16, marginBottom: 12, borderRadius: 18, borderWidth: 1 },
});
