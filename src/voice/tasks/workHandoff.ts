import { emitAppEvent, onAppEvent, type VoiceWorkHandoff } from '@/services/appEvents';

const VOICE_WORK_HANDOFF_EVENT = 'gemini-live-plan-run-started';

/**
 * Asks the chat screen to show the chat in which the call's tasks run. `isAsked`: whether the user has pressed a button
 * for this.
 */
export const emitVoiceWorkHandoff = (chatId: string | null, { isAsked = false } = {}) =>
  emitAppEvent(VOICE_WORK_HANDOFF_EVENT, { chatId, isAsked });

export const onVoiceWorkHandoff = (listener: (handoff: VoiceWorkHandoff) => void) =>
  onAppEvent(VOICE_WORK_HANDOFF_EVENT, listener);
