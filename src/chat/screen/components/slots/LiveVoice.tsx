/*
 * Shows a live voice call in one of two forms: the full overlay while the `liveVoice` entry is
 * `true`, or a bar above the composer while voice is active and the overlay is closed. Both use
 * the call object of the session, so expanding the bar changes the view and not the call.
 */
import { use, useEffect } from 'react';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { setScope, toggleContext, toggleMeeting } from '@/chat/screen/stores/choices/scope';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import { closeLiveVoice, useIsVoiceActive, useVoiceWorkLabel } from '@/chat/screen/stores/features/voice';
import { openSheet, useSheet } from '@/chat/screen/stores/sheets';
import { useStore } from '@/services/createStore';
import { useDelayedUnmount } from '@/ui/hooks/useDelayedUnmount';
import { lazyPart, lazySheet } from '@/ui/lazyPart';
import { IsScreenOnTop } from '@/ui/overlay/layers';
import { callOnScreen } from '@/voice/engine/runningCall';

const GeminiLiveOverlay = lazySheet(
  () => import('@/voice/ui/components/overlay/GeminiLiveOverlay'),
  'GeminiLiveOverlay',
);
const LiveVoiceBar = lazyPart(() => import('@/voice/ui/components/LiveVoiceBar'), 'LiveVoiceBar');

/** A little longer than the overlay takes to close. */
const LIVE_OVERLAY_UNMOUNT_MS = 420;

type Props = { chat: ChatSession };

export function VoiceOverlay({ chat }: Props) {
  const { call, callPersona } = chat;
  const visible = useSheet(chat, 'liveVoice') === true;
  // Remains true for 420 ms after `visible` turns false. The overlay thus stays mounted with
  // `visible` false and can finish its closing animation.
  const isPresent = useDelayedUnmount(visible, LIVE_OVERLAY_UNMOUNT_MS);
  const { contexts, meetings } = useStore(chat.scope);
  const voiceWorkLabel = useVoiceWorkLabel(chat);
  const hasOpenChat = Boolean(useChatId(chat));
  if (!isPresent) return null;

  return (
    <GeminiLiveOverlay
      {...{ call, callPersona, visible, voiceWorkLabel, hasOpenChat }}
      sources={{
        selectedProjects: contexts,
        selectedMeetings: meetings,
        onToggleProject: (context) => toggleContext(chat, context),
        onToggleMeeting: (meeting) => toggleMeeting(chat, meeting),
        // Empties the two lists that the overlay is given, contexts and meetings, and names no
        // other part of the scope.
        onClearAllContexts: () => setScope(chat, { contexts: [], meetings: [] }),
      }}
      onClose={() => closeLiveVoice(chat)}
    />
  );
}

export function VoiceBar({ chat }: Props) {
  const isActive = useIsVoiceActive(chat);
  const isCovered = useSheet(chat, 'liveVoice') === true;
  const workLabel = useVoiceWorkLabel(chat);
  const { call } = chat;
  const isOnTop = use(IsScreenOnTop);
  // Registers the call while this screen is on top, even if the bar itself is not shown. The
  // cleanup compares first: if another screen has stored call B by then, cleaning up for call A
  // leaves B in place.
  useEffect(() => {
    if (!isOnTop) return;
    // Other screens show a bar for a running call. This one has its own.
    callOnScreen.set(call);
    return () => callOnScreen.set((now) => (now === call ? null : now));
  }, [call, isOnTop]);

  return (
    isActive &&
    !isCovered && (
      <LiveVoiceBar call={call} workLabel={workLabel} onExpand={() => openSheet(chat, 'liveVoice', true)} />
    )
  );
}
