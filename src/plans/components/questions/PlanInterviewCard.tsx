/*
 * Renders a plan interview as a title, an optional coverage note and a question list, and turns
 * the list's result into a submission for the parent. The draft answers live in a store chosen by
 * chat and payload, so the card holds no state of its own. An edit goes from the list to that
 * store and comes back through `useStore`, and a submitted result passes through
 * `summarizeInterview` together with the questions.
 */
import ScanSearch from 'lucide-react-native/icons/scan-search';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { View } from 'react-native';
import type { currentDraftPhase } from '@/chat/activity/data/draftPhases';
import { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import { useCopy } from '@/i18n/useCopy';
import { type PlanInterviewSubmission, summarizeInterview } from '@/plans/data/questions/answerDrafts';
import { interviewDraftsOf } from '@/plans/stores/interviewDrafts';
import { useStore } from '@/services/createStore';
import type { PlanInterviewPayload } from '@/turns/data/marks/planQuestions';
import { Notice } from '@/ui/Notice';
import { usePlanText } from '../planLook';
import { layout, PlanNote } from '../planParts';
import { PlanQuestionList } from './PlanQuestionList';

export type PlanInterviewCardProps = {
  payload: PlanInterviewPayload;
  chatId: string | null;
  isSubmitting?: boolean;
  /** The service's current work on the plan, which the busy button shows. */
  submitPhase?: ReturnType<typeof currentDraftPhase>;
  /**
   * Without it, the list below gets no handler either, which disables its fields and buttons.
   */
  onSubmit?: (submission: PlanInterviewSubmission) => void;
  isUnsent?: boolean;
  /** In a sheet, the questions scroll, and the title leaves space for the sheet's button. */
  isInSheet?: boolean;
};

/**
 * Indexed by `payload.status`, so a new status needs an entry here.
 */
const TITLES = {
  pending: 'A few quick questions before I plan',
  skipped: 'Questions skipped — planned with best guesses',
  answered: 'Answers locked into the plan',
} as const;

/** Shows the questions that are asked before a plan. The parent component draws the frame. */
export function PlanInterviewCard({
  payload,
  chatId,
  isSubmitting,
  submitPhase,
  onSubmit,
  isUnsent,
  isInSheet,
}: PlanInterviewCardProps) {
  const text = usePlanText();
  const { draftPhases } = useCopy(getTurnToolsCopy);
  // The same store is read on the next line and written through `onChangeDrafts`, so an edit
  // becomes visible by way of that subscription.
  const draftStore = interviewDraftsOf(chatId, payload);
  const drafts = useStore(draftStore);
  // An unsent interview keeps the pending title even if its payload already holds answers: with
  // `isUnsent` and the status 'answered', the heading is still the one for 'pending'.
  const title = (
    <PlanNote
      role="heading"
      aria-level={3}
      icon={Sparkles}
      iconColor="primary"
      size={14}
      lineHeight={19}
      weight="semiBold"
      color="foreground"
    >
      {text(TITLES[isUnsent ? 'pending' : payload.status])}
    </PlanNote>
  );
  // With 2 of 3 questions answered, the submit button reads 'Generate plan (2/3)', and with none
  // it reads 'Generate plan with defaults'. `onSubmit` is wrapped only if it exists, because a
  // wrapper around nothing would make the list look answerable.
  return (
    <>
      <View style={[layout.tight, isInSheet && { marginEnd: 32 }]}>
        {/* Announces the title only in a sheet, as the questions in a reply may be old. */}
        {isInSheet ? <Notice role="status">{title}</Notice> : title}
        {payload.coverage_note ? <PlanNote icon={ScanSearch}>{payload.coverage_note}</PlanNote> : null}
      </View>
      <PlanQuestionList
        payload={payload}
        drafts={drafts}
        onChangeDrafts={draftStore.set}
        files={{ chatId }}
        scrolls={isInSheet}
        isSubmitting={isSubmitting}
        onSubmit={onSubmit && ((result) => onSubmit(summarizeInterview(payload.questions, result)))}
        submitLabel={(answered, total) =>
          answered > 0
            ? text('Generate plan ({{p0}}/{{p1}})', { p0: answered, p1: total })
            : text('Generate plan with defaults')
        }
        skipLabel={text('Skip — plan with best guesses')}
        busyLabel={submitPhase ? `${draftPhases[submitPhase]}…` : text('Planning…')}
      />
    </>
  );
}
