import { pickRecoverableHarnessRun } from '@/chat/activity/data/runSelection';
import type { ScopeLists } from '@/chat/data/chatScope';
import { ALL_MEETINGS_ID } from '@/chat/data/chatScope';
import { markAllStale } from '@/chat/data/chats';
import { listHarnessRuns } from '@/chat/data/turns/harnessControls';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { VoiceWorkHandoff } from '@/services/appEvents';
import { haptics } from '@/services/device/system/haptics';
import { type Stop, stopAll, watch, watchValue } from '@/services/watchStores';
import type { LivePlace } from '@/voice/engine/livePlace';
import { isCallActive, type LiveSavedMessage, type LiveVoiceState } from '@/voice/engine/liveVoice';
import { runningCall } from '@/voice/engine/runningCall';
import { onPlanProgress } from '@/voice/tasks/planProgress';
import { nextVoiceWorkFromTask, titleOrTask } from '@/voice/tasks/voiceWork';
import { onVoiceWorkHandoff } from '@/voice/tasks/workHandoff';
import { captionsMode } from '@/voice/ui/stores/captionsMode';
import type { ChatSession } from '../chatSession';
import { takeChat } from '../choices/scope';
import { chatIdOf, detailOf, folderForNewChat, goAhead, visitOf } from '../conversation/conversation';
import { openConversation } from '../conversation/openConversation';
import { requestChatTitle } from '../conversation/titles';
import { closeSheet } from '../sheets';
import { attachHarnessRun } from '../turn/joinRun';
import { isBusy, isRunning } from '../turn/turn';
import { liveCaptionMessages } from './liveCaptions';
import { isCallsConversation, NO_VOICE, showOfCall } from './voice';

const RUN_LIST_INTERVAL_MS = 2500;
const TITLE_DELAY_MS = 400;

/** Keeps a live voice call and the conversation in step, for as long as the screen lives. */
export function connectLiveVoice(chat: ChatSession): Stop {
  const { call, callPersona } = chat;
  const state = call.snapshot;

  function showCallsChat(chatId: string) {
    if (chatIdOf(chat) === chatId) return;
    if (!isCallsConversation(chat, chatId)) return openConversation(chat, chatId);
    takeChat(chat, chatId, chat.conversation.snapshot().isMinted);
  }

  function takeBootstrapped(started: LiveVoiceState['lastBootstrappedChat']) {
    if (!started) return;
    if (isCallsConversation(chat, started.chatId)) showCallsChat(started.chatId);
    if (started.initialTranscript)
      requestChatTitle(chat, started.chatId, started.initialTranscript, TITLE_DELAY_MS);
  }

  function mergeSavedVoiceChat(saved: LiveVoiceState['lastSavedChat']) {
    if (!saved) return;
    const { chatId, insteadOf = chatId, isLate } = saved;
    // An earlier call's chat must not become that of a new conversation, nor of the call that runs in it.
    const isShown = isLate ? chatIdOf(chat) === insteadOf : isCallsConversation(chat, insteadOf);
    if (isShown && insteadOf !== chatId) openConversation(chat, chatId);
    else if (isShown) {
      const news = saved.messages.filter(({ id }) => !chat.messages.getMessage(id)).map(toMessage);
      chat.messages.append(news);
      goAhead(visitOf(chat));
      showCallsChat(chatId);
    }
    markAllStale();
  }

  /** A new conversation leaves the call running: its words go on into its own chat. */
  const isOtherChatsCall = () =>
    isCallActive(state()) && chatIdOf(chat) !== null && !isCallsConversation(chat);

  function showCaptions() {
    const isShown = captionsMode.snapshot() === 'full' && isCallsConversation(chat);
    const { captions } = chat.voice.snapshot();
    showOfCall(chat, { captions: isShown ? liveCaptionMessages(state(), captions) : NO_VOICE.captions });
  }

  /** A task that begins takes no field from whoever writes in it. */
  let postponed: VoiceWorkHandoff | null = null;
  const isWriting = () =>
    isCallActive(state()) && chat.sheets.snapshot().liveVoice === true && call.isComposing.snapshot();

  /** Whoever has left the call for another conversation isn't called away from there. */
  const isAtCall = () => chat.sheets.snapshot().liveVoice === true || isCallsConversation(chat);

  function takeOver(workChatId: string | null) {
    const chatId = workChatId ?? state().sessionChatId ?? chatIdOf(chat);
    closeSheet(chat, 'liveVoice');
    if (chatId) showCallsChat(chatId);
    markAllStale();
  }

  return stopAll([
    watch([call, captionsMode, chat.conversation], showCaptions),
    watchValue(
      [call],
      () => isCallActive(state()),
      (isActive) => (isActive ? lookForRuns(chat) : undefined),
    ),
    watchValue([call, chat.conversation], isOtherChatsCall, (isOthers) => {
      if (!isOthers) return;
      void call.disconnect();
      closeSheet(chat, 'liveVoice');
    }),
    syncLiveVoiceContext(chat),
    watchValue([call], () => state().lastBootstrappedChat, takeBootstrapped),
    watchValue([call], () => state().lastSavedChat, mergeSavedVoiceChat),
    watchValue(
      [call],
      () => state().voiceActiveTask?.runId,
      (runId) => {
        if (runId && isCallsConversation(chat)) attachHarnessRun(chat, runId);
      },
    ),
    followWork(chat),
    onVoiceWorkHandoff((event) => {
      // A notification may have laid this screen over the one whose call it is.
      const running = runningCall.snapshot();
      if (running && running !== call) return;
      if (!event.isAsked && isWriting()) postponed = event;
      else if (event.isAsked || isAtCall()) takeOver(event.chatId);
    }),
    watchValue([call, call.isComposing, chat.sheets], isWriting, (isStillWriting) => {
      if (!isStillWriting && postponed && isCallActive(state())) takeOver(postponed.chatId);
      if (!isStillWriting) postponed = null;
    }),
    passOnPlanProgress(chat),
    watchValue(
      [chat.sheets, call],
      () => !chat.sheets.snapshot().liveVoice && !isCallActive(state()),
      (isOver) => {
        if (!isOver) return;
        callPersona.forgetPick();
        call.isComposing.set(false);
        // What was written for the call, and hasn't left, is a message like any other now. It may come back late.
        return watch([call.message], () => chat.draft.prepend(call.message.takeOut()));
      },
    ),
    callPersona.start(),
    call.start(),
    () => showOfCall(chat, NO_VOICE),
  ]);
}

const toMessage = ({
  createdAt,
  voiceMetadata,
  modelName,
  liveTurnKey,
  ...said
}: LiveSavedMessage): ChatMessage => ({
  ...said,
  createdAt: Date.parse(createdAt) || undefined,
  voiceMetadata: voiceMetadata ?? { v: 1, kind: 'speech' },
  model_used: modelName ?? 'google/gemini-live',
  liveTurnKey: liveTurnKey ?? undefined,
});

const placeOf = (chat: ChatSession): LivePlace => {
  const { contexts, meetings, people } = chat.scope.snapshot();
  const chatId = chatIdOf(chat);
  return {
    visit: visitOf(chat).key,
    chatId,
    folderId: chatId ? (detailOf(chat)?.folder_id ?? null) : folderForNewChat(chat),
    selectedProjects: contexts,
    selectedMeetings: meetings,
    selectedMeetingPeople: people,
  };
};

/** Where a call takes place and what it may draw on: told all the time, also between calls. */
function syncLiveVoiceContext(chat: ChatSession): Stop {
  const { call } = chat;
  let told = chat.scope.snapshot();

  return watch([chat.scope, chat.conversation, chat.stored, chat.explorer], () => {
    const scope = chat.scope.snapshot();
    const before = told;
    told = scope;
    call.setPlace(placeOf(chat));
    if (call.snapshot().connectionState !== 'connected') return;

    const added = (list: keyof ScopeLists, from: ScopeLists = before, to: ScopeLists = scope) =>
      to[list].map(({ id }) => id).filter((id) => !from[list].some((one) => one.id === id));
    const meetingIds = added('meetings');
    const needsScopeSync =
      (['contexts', 'meetings', 'people'] as const).some((list) => added(list, scope, before).length > 0) ||
      added('people').length > 0 ||
      meetingIds.includes(ALL_MEETINGS_ID);
    const projectIds = added('contexts');
    if (!needsScopeSync && projectIds.length + meetingIds.length === 0) return;
    haptics.success();
    void call.addContext({
      projectIds,
      meetingIds: meetingIds.filter((id) => id !== ALL_MEETINGS_ID),
      needsScopeSync,
    });
  });
}

/** A call may start a run without telling its id. */
function lookForRuns(chat: ChatSession): Stop {
  let isStopped = false;

  async function look() {
    const visit = visitOf(chat);
    const chatId = chatIdOf(chat);
    if (!chatId || isBusy(chat)) return;
    const runs = await listHarnessRuns(chatId).catch(() => []);
    const run = pickRecoverableHarnessRun(
      runs,
      visit.settledRunIds,
      chat.call.snapshot().voiceActiveTask?.runId,
    );
    if (!run || isStopped || visit !== visitOf(chat) || isBusy(chat)) return;
    attachHarnessRun(chat, run.runId, run.messageId);
    showOfCall(chat, {
      work: chat.voice.snapshot().work ?? { title: titleOrTask(run.title), phase: 'running' },
    });
  }

  void look();
  const timer = setInterval(look, RUN_LIST_INTERVAL_MS);
  return () => {
    isStopped = true;
    clearInterval(timer);
  };
}

/** The line of work follows the call's task. One that came with a found run ends with that. */
const followWork = (chat: ChatSession): Stop =>
  watch([chat.call, chat.voice, chat.turn, chat.conversation], () => {
    const task = chat.call.snapshot().voiceActiveTask;
    const { work } = chat.voice.snapshot();
    const next = visitOf(chat).settledRunIds.has(task?.runId ?? '') ? null : nextVoiceWorkFromTask(task);
    if (!next) return showOfCall(chat, { work: !task && isRunning(chat) ? work : null });
    if (work?.title !== next.title || work.phase !== next.phase) showOfCall(chat, { work: next });
  });

function passOnPlanProgress(chat: ChatSession): Stop {
  const { call } = chat;
  let lastSignature = '';

  return onPlanProgress(({ chatId, messageId, status, stepProgress, announcement, update }) => {
    const openId = chatIdOf(chat);
    if (call.snapshot().connectionState !== 'connected' || (chatId && openId && chatId !== openId)) return;
    const { completed, currentStepTitle, needsInputStepTitle, failedStepTitle } = stepProgress;
    const signature = [
      messageId,
      status,
      completed,
      currentStepTitle,
      needsInputStepTitle,
      failedStepTitle,
    ].join('|');
    if (signature === lastSignature) return;
    lastSignature = signature;

    const hasEnded = status === 'completed' || status === 'failed';
    if (hasEnded) showOfCall(chat, { work: null });
    if (hasEnded || needsInputStepTitle) call.announceOperationalEvent(announcement);
    else call.addOperationalContext(update);
  });
}
