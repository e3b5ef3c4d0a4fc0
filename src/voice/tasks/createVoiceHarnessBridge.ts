/*
 * Connects the bridge of a call to the app's real services: turn controls, outbox, network state
 * and clock. The bridge code reaches them through this one `world` object.
 */
import {
  shouldIgnoreQuestionnaire,
  wasQuestionnaireDismissed,
} from '@/chat/activity/stores/questionnaireMemory';
import { randomUuid } from '@/services/device/system/randomUuid';
import { untilUserChange } from '@/services/session/userChange';
import { untilOnline } from '@/services/useNetworkStatus';
import {
  answerApproval,
  answerQuestion,
  cancelHarnessTurn,
  listHarnessRuns,
  steerRun,
} from '@/turns/data/harnessControls';
import { startHarnessTurn } from '@/turns/data/voiceTurn';
import { realClock } from '@/voice/engine/clock';
import type { BridgeOptions } from './bridge/bridge';
import { openBridge } from './bridge/openBridge';
import { voiceOrders } from './orders';
import { emitVoiceWorkHandoff } from './workHandoff';

/**
 * Runs the tasks of a call as turns of the assistant (the "harness"). Each call has its own bridge, which survives
 * reconnects.
 */
export const createVoiceHarnessBridge = (call: BridgeOptions) =>
  openBridge(call, {
    startHarnessTurn,
    orders: voiceOrders,
    isDismissed: wasQuestionnaireDismissed,
    async findRunOfAnswer(requestId, chatId) {
      // While this is false, the lookup ends without a request for the runs. Null leaves the task
      // parked, and the bridge's watchdog asks again on its next tick.
      if (!shouldIgnoreQuestionnaire({ requestId, questions: [] })) return null;
      const runs = await listHarnessRuns(chatId).catch(() => []);
      // Takes the last run in the list, which can still be the one that asked;
      // `followAnswerInChat` therefore ignores a run id equal to the task's own. A failed listing
      // counts as an empty list, so it also gives null and is tried again later.
      return runs.at(-1)?.runId ?? null;
    },
    untilOnline: () => untilOnline(untilUserChange()),
    answerApproval,
    answerQuestion,
    steerRun,
    cancelHarnessTurn,
    handOff: (chatId) => emitVoiceWorkHandoff(chatId),
    clock: realClock,
    createId: randomUuid,
  });
