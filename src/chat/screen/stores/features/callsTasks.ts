import { outbox } from '@/chat/messages/stores/outbox';
import { type Stop, stopAll, watch, watchValue } from '@/services/watchStores';
import { isCallActive } from '@/voice/engine/liveVoice';
import { carryOutOrders } from '@/voice/tasks/orders';
import { onPlanProgress } from '@/voice/tasks/planProgress';
import { nextVoiceWorkFromTask, titleOrTask } from '@/voice/tasks/voiceWork';
import type { ChatSession } from '../chatSession';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { joinRunOfOpenedChat } from '../turn/recovery';
import { isRunning } from '../turn/turn';
import { changeVoice } from './voice';

const RUN_LIST_INTERVAL_MS = 2500;

/** Shows the call's tasks in the conversation, and reports the progress of its plans to the call. */
export const followCallsTasks = (chat: ChatSession): Stop =>
  stopAll([
    watchValue(
      [chat.call],
      () => isCallActive(chat.call.snapshot()),
      (isActive) => (isActive ? lookForRuns(chat) : undefined),
    ),
    watchValue(
      [chat.call],
      () => chat.call.snapshot().voiceActiveTask?.runId,
      (runId) => void (runId && joinRunOfOpenedChat(chat)),
    ),
    // Tasks that the user gave in a call ("orders") wait in the outbox.
    watch([outbox], carryOutOrders),
    followWork(chat),
    passOnPlanProgress(chat),
  ]);

/** A call may start a run without reporting its id. */
function lookForRuns(chat: ChatSession): Stop {
  let isStopped = false;

  async function look() {
    const run = await joinRunOfOpenedChat(chat);
    if (!run || isStopped) return;
    changeVoice(chat, {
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

/**
 * Shows what the call's task is doing (`work`). Without a task, a run that `lookForRuns` has found is shown until it
 * ends.
 */
const followWork = (chat: ChatSession): Stop =>
  watch([chat.call, chat.voice, chat.turn, chat.conversation], () => {
    const task = chat.call.snapshot().voiceActiveTask;
    const { work } = chat.voice.snapshot();
    // The chat may notice the end of the task's run before the call does.
    const next = visitOf(chat).settledRunIds.has(task?.runId ?? '') ? null : nextVoiceWorkFromTask(task);
    if (!next) return changeVoice(chat, { work: !task && isRunning(chat) ? work : null });
    if (work?.title !== next.title || work.phase !== next.phase) changeVoice(chat, { work: next });
  });

function passOnPlanProgress(chat: ChatSession): Stop {
  const { call } = chat;
  let lastReport = '';

  return onPlanProgress(({ chatId, status, stepProgress, announcement, update }) => {
    const openId = chatIdOf(chat);
    if (!isCallActive(call.snapshot()) || (chatId && openId && chatId !== openId)) return;
    // The same progress may be reported twice.
    const report = update + announcement;
    if (report === lastReport) return;
    lastReport = report;

    const hasEnded = status === 'completed' || status === 'failed';
    if (hasEnded) changeVoice(chat, { work: null });
    // The voice says an announcement aloud. Other updates only inform the model.
    if (hasEnded || stepProgress.needsInputStepTitle) call.announceOperationalEvent(announcement);
    else call.addOperationalContext(update);
  });
}
