/*
 * Connects a call to the assistant's tasks: their news reaches the model as silent or spoken
 * notes, and the active task is mirrored to the lock screen until the returned `Stop` runs.
 */
import { type Stop, stopAll, watch } from '@/services/watchStores';
import { openCallTasks } from '@/voice/tasks/openCallTasks';
import { voiceTaskFieldsChanged, voiceTaskIslandFields } from '@/voice/tasks/taskActivityFields';
import type { Call, Gemini } from './gemini';
import { queueNote } from './notes/notes';
import { ensureChatId } from './session/saveConversation';

/** Lets the model pass tasks on to the assistant. They continue through the call's reconnects. */
export function startTasks(gemini: Gemini, call: Call): Stop {
  const { state, lockScreenTask, world } = gemini;
  const tasks = openCallTasks(world.createTaskBridge, {
    state,
    // A function, so that tasks see the call's conversation as it is when they ask.
    getConversation: () => call.conversation,
    addOperationalContext: (text, about) => queueNote(call, 'silent', text, about),
    announceOperationalEvent: (text, about, onSent) => queueNote(call, 'spoken', text, about, onSent),
    ensureChatId: () => ensureChatId(gemini, call),
  });
  call.runTaskTool = tasks.onCustomToolCall;
  // Writes only if the displayed fields differ, as a task can change in ways that the lock screen
  // doesn't show.
  const stopWatching = watch([tasks.activeTask], () => {
    const fields = voiceTaskIslandFields(tasks.activeTask.snapshot());
    if (voiceTaskFieldsChanged(lockScreenTask.snapshot(), fields)) lockScreenTask.set(fields);
  });
  // The empty object removes the ended call's task from the lock screen.
  return stopAll([stopWatching, tasks.close, () => lockScreenTask.set({})]);
}
