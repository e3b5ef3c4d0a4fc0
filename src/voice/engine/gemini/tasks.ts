/*
 * Connects a call to its task bridge. The bridge's notes go into the call's queue, tool calls
 * reach it through call.runTaskTool, and the active task is copied to the island's fields and to
 * the screens' state. The returned Stop ends all of this and empties the fields.
 */
import { patch, type Stop, stopAll, watch } from '@/services/watchStores';
import { voiceTaskFieldsChanged, voiceTaskIslandFields } from '@/voice/tasks/taskActivityFields';
import { toActiveTask } from '@/voice/tasks/voiceTask';
import { queueNote } from '../notes/notes';
import { ensureChatId } from '../session/callChat';
import type { Call, Gemini } from './gemini';

/** The tasks are the call's, and so outlast its reconnects. */
export function startTasks(gemini: Gemini, call: Call): Stop {
  const { state, scope, taskFields, world } = gemini;
  const bridge = world.createTaskBridge({
    addOperationalContext: (text) => queueNote(call, 'silent', text),
    announceOperationalEvent: (text) => queueNote(call, 'spoken', text),
    ensureChatId: () => ensureChatId(gemini, call),
    // A function, so that the bridge gets what is selected at the time it asks, not at the start
    // of the call.
    getContext: () => ({
      attachments: state.snapshot().settings.attachments,
      selectedProjectIds: scope.projectIds,
      selectedMeetingIds: scope.meetings.map(({ id }) => id),
      selectedMeetingPeople: scope.people,
    }),
    // Leaves out turns without words, such as speech whose transcript hasn't come yet.
    getTurns: () => state.snapshot().turns.filter(({ transcript }) => transcript.trim()),
  });
  call.runTaskTool = bridge.onCustomToolCall;

  const stopFollowing = watch([bridge.activeTask], () => {
    const task = bridge.activeTask.snapshot();
    const fields = voiceTaskIslandFields(task);
    if (voiceTaskFieldsChanged(taskFields.snapshot(), fields)) taskFields.set(fields);
    const [shown, next] = [state.snapshot().voiceActiveTask, toActiveTask(task)];
    // Most changes of a task are to what the screens don't show of it.
    if (JSON.stringify(shown) !== JSON.stringify(next)) patch(state, { voiceActiveTask: next });
  });
  return stopAll([stopFollowing, bridge.close, () => taskFields.set({})]);
}
