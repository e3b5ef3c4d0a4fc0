import { describeScope } from '@/chat/screen/data/turnRequest';
import type { Store } from '@/services/createStore';
import { patch, stopAll, watch } from '@/services/watchStores';
import type { LiveConversation } from '@/voice/engine/liveConversation';
import type { LiveEngineState } from '@/voice/engine/liveVoice';
import type { BridgeOptions } from './bridge/bridge';
import type { VoiceHarnessBridge } from './bridge/openBridge';
import { toActiveTask } from './voiceTask';

export type CreateTaskBridge = (call: BridgeOptions) => VoiceHarnessBridge;

type Options = Omit<BridgeOptions, 'getContext' | 'getTurns'> & {
  state: Store<LiveEngineState>;
  getConversation: () => LiveConversation;
};

/** Lets the model of a call pass tasks on to the assistant. Shows the active one in the state of the call's engine. */
export function openCallTasks(
  createTaskBridge: CreateTaskBridge,
  { state, getConversation, ...bridgeOptions }: Options,
) {
  const bridge = createTaskBridge({
    ...bridgeOptions,
    getContext() {
      const { selectedProjects, selectedMeetings, selectedMeetingPeople } = getConversation();
      const { hasAllMeetings, isHeavy, ...scope } = describeScope({
        contexts: selectedProjects,
        meetings: selectedMeetings,
        people: selectedMeetingPeople,
      });
      return { attachments: state.snapshot().settings.attachments, ...scope };
    },
    getTurns: () => state.snapshot().turns.filter(({ transcript }) => transcript.trim()),
  });
  const stopShowing = watch([bridge.activeTask], () => {
    const [shown, next] = [state.snapshot().voiceActiveTask, toActiveTask(bridge.activeTask.snapshot())];
    // Most changes of a task concern fields that the screens don't show.
    if (JSON.stringify(shown) !== JSON.stringify(next)) patch(state, { voiceActiveTask: next });
  });
  return { ...bridge, close: stopAll([stopShowing, bridge.close]) };
}
