/*
 * Shows one meeting, from loading through to reading its summary or transcript. The outer
 * component fetches by id and settles on a spinner, an error or the meeting itself; the inner one
 * then works with a loaded detail throughout. One `view` state links the tabs: a quote or a jump
 * from the summary stores a cited line there, and the transcript receives it. Header, banner and
 * tab bar are handed to the frame as its head, which the kept summary tab passes on only while it
 * is visible.
 */
import { useIsFocused } from 'expo-router';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { type PropsWithChildren, use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useCopy } from '@/i18n/useCopy';
import { useMeetingTitle } from '@/meetings/data/shownTitles';
import { showAlert } from '@/services/alerts';
import { useBackButton } from '@/services/device/screen/backButton';
import { unsentTextOf } from '@/services/unsent';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { ErrorState } from '@/ui/ErrorState';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useAskBeforeLeaving } from '@/ui/hooks/useUnsentForm';
import { ScreenContentContext } from '@/ui/ScreenContent';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { goBackOr } from '@/ui/ScreenHeader';
import { UnsavedTexts } from '@/ui/UnsavedTexts';
import { MeetingTabs } from '../components/MeetingTabs';
import type { MeetingDetail, MeetingRecord } from '../data/meeting';
import { isPermanentMeetingsError } from '../data/meetingsApi';
import { useShownMeeting } from '../data/useShownMeeting';
import { MeetingBanner } from '../detail/components/MeetingBanner';
import { MeetingHeader } from '../detail/components/MeetingHeader';
import { MeetingMenu } from '../detail/components/MeetingMenu';
import { SummaryTab } from '../detail/components/SummaryTab';
import { useChatAboutMeeting } from '../detail/data/useChatAboutMeeting';
import { currentPhase } from '../list/data/meetingList';
import { getMeetingDetailCopy } from '../meetingDetail.copy';
import { TranscriptViewer } from '../transcript/components/TranscriptViewer';
import type { CitedLine } from '../transcript/data/turns';

const LIST = '/meetings';
/**
 * The header, a finished deletion and the leave alert share this, so all three exits lead to the
 * same place.
 */
const goBack = () => goBackOr(LIST);

/** Shows a meeting's summary and transcript. A `quote` opens the transcript at the line that contains it. */
export function MeetingDetailScreen({ id, quote }: { id: string; quote?: string }) {
  const { text } = useCopy(getMeetingDetailCopy);
  const { colors } = useTheme();
  const { detail, isSummaryLate, error, isFetching, refetch } = useShownMeeting(id);
  // Being a hook, this has to run before the early return below, so the title is undefined until
  // the detail has loaded.
  useAskBeforeLeaving(id, detail?.meeting.title);

  // If the meeting was deleted elsewhere, its cached record isn't shown.
  const isMeetingGone = isPermanentMeetingsError(error);
  // A loaded detail wins over a temporary error, so a failed refetch doesn't replace a meeting
  // that is already on screen. The key remounts `Meeting` when the id changes; without it, the tab
  // and cited line of one meeting would carry over to the next.
  if (detail && !isMeetingGone)
    return <Meeting key={id} detail={detail} quote={quote} isSummaryLate={isSummaryLate} />;
  // Reached without a detail, or with a cached one whose meeting is gone. Texts that were never
  // sent are offered only in the second case, because after other errors a retry may still bring
  // the meeting back.
  return (
    <ScreenFrame onBack={goBack}>
      {error ? (
        <>
          <ErrorState
            variant="screen"
            title={text('detail.loadingError')}
            error={error}
            retryLabel={text('action.retry')}
            retrying={isFetching}
            onRetry={() => refetch()}
          />
          {isMeetingGone ? <UnsavedTexts texts={unsentTextOf(id)} /> : null}
        </>
      ) : (
        <View style={styles.centred}>
          <ActivityIndicator size="large" color={colors.primary} />
        </View>
      )}
    </ScreenFrame>
  );
}

type MeetingProps = { detail: MeetingDetail; isSummaryLate: boolean; quote?: string };

function Meeting({ detail, isSummaryLate, quote }: MeetingProps) {
  const { text } = useCopy(getMeetingDetailCopy);
  // The quote sets just the starting view. Later changes come from the tab bar, which drops the
  // cited line, and from jumps in the summary, which set a new one.
  const [view, setView] = useState<{ tab: 'summary' | 'transcript'; cited?: CitedLine }>(
    quote ? { tab: 'transcript', cited: { quote } } : { tab: 'summary' },
  );
  const { meeting, capabilities } = detail;
  // Derived on each render instead of corrected in the state. With a quote but no right to read
  // the transcript, `view.tab` is `transcript` while the summary is shown; if a refetch grants the
  // right, the transcript appears at the quote.
  const tab = capabilities.canReadTranscript ? view.tab : 'summary';
  useAskWhileLive(meeting);
  // Deleting takes time, and the user may have moved to another screen by then. Asking at that
  // moment keeps `goBack` from closing the wrong one.
  const isStillHere = useIsStillActive(useIsFocused());

  // The summary stays mounted behind the transcript, whereas the transcript is unmounted when its
  // tab is left and starts again from `view.cited`.
  return (
    <ScreenFrame
      name={useMeetingTitle(meeting.title)}
      onBack={goBack}
      entrance="fade"
      actions={
        capabilities.canEdit ? (
          <MeetingMenu meeting={meeting} onDeleted={() => isStillHere() && goBack()} />
        ) : null
      }
      head={
        <>
          <MeetingHeader detail={detail} showsPeople={tab === 'summary'} />
          <MeetingBanner detail={detail} />
          <MeetingTabs
            value={tab}
            onChange={(next) => setView({ tab: next })}
            tabs={[
              { value: 'summary', label: text('detail.summary') },
              ...(capabilities.canReadTranscript
                ? [{ value: 'transcript', label: text('detail.transcript') } as const]
                : []),
            ]}
          />
        </>
      }
    >
      <KeptTab isShown={tab === 'summary'}>
        <SummaryTab
          detail={detail}
          isSummaryLate={isSummaryLate}
          onJump={(segmentIndex) => setView({ tab: 'transcript', cited: { segmentIndex } })}
        />
      </KeptTab>
      {tab === 'transcript' ? (
        <TranscriptViewer meetingId={meeting.id} status={meeting.bot_status} cited={view.cited} />
      ) : null}
      {meeting.bot_status === 'done' ? <ChatBar meeting={meeting} /> : null}
    </ScreenFrame>
  );
}

/** Hides a tab without unmounting it, so that it keeps its position. Only the visible tab has the screen's head. */
function KeptTab({ isShown, children }: PropsWithChildren<{ isShown: boolean }>) {
  // A hidden tab gets `false` as its head, which React renders as nothing. Otherwise the header
  // and tab bar could be mounted twice while the transcript is open.
  const { head, ...content } = use(ScreenContentContext);
  return (
    <View style={isShown ? styles.fill : styles.hidden}>
      <ScreenContentContext value={{ ...content, head: isShown && head }}>{children}</ScreenContentContext>
    </View>
  );
}

/** Asks before the device's back button leaves a meeting that is still being joined or recorded. */
function useAskWhileLive(meeting: MeetingRecord) {
  const { text } = useCopy(getMeetingDetailCopy);
  const phase = currentPhase(meeting);
  // Pasted meetings are exempt in every phase, so leaving them never asks.
  const isLive = (phase === 'startup' || phase === 'recording') && meeting.platform !== 'paste';
  const ask = () =>
    showAlert(text('detail.leaveTitle'), text('detail.leaveBody'), [
      { text: text('detail.stay'), style: 'cancel' },
      { text: text('detail.leave'), style: 'destructive', onPress: goBack },
    ]);
  // `useIsFocused()` must stay on the left: after `isLive &&` it would be skipped in some renders,
  // which breaks the order of hooks. Passing null while another screen has the focus leaves the
  // button to that screen. The header's own back button calls `goBack` directly, without this
  // question.
  useBackButton(useIsFocused() && isLive ? ask : null);
}

function ChatBar({ meeting }: { meeting: MeetingRecord }) {
  const { text } = useCopy(getMeetingDetailCopy);
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const [isCreating, chat] = useChatAboutMeeting(meeting);
  // The larger value wins, so the button clears the system's bottom bar: an inset of 34 gives 34,
  // and an inset of 0 still gives 16.
  return (
    <View
      style={[centredColumn, styles.bar, { paddingBottom: Math.max(bottom, 16), borderColor: colors.border }]}
    >
      <Button
        size="large"
        icon={MessageCircle}
        label={text('detail.chatWithMeeting')}
        busy={isCreating}
        haptic="mediumImpact"
        onPress={() => chat()}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  hidden: { display: 'none' },
  centred: { flex: 1, justifyContent: 'center' },
  bar: { paddingHorizontal: 20, paddingTop: 12, borderTopWidth: StyleSheet.hairlineWidth },
});
