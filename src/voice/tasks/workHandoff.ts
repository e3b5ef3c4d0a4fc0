import { emitAppEvent, onAppEvent, type VoiceWorkHandoff } from '@/services/appEvents';

const VOICE_WORK_HANDOFF_EVENT = 'gemini-live-plan-run-started';

/**
 * Asks the chat screen to show the chat in which the call's tasks run. `isByUser`: whether the user has pressed a button
 * for this.
 */
export const emitVoiceWorkHandoff = (chatId: string | null, { isByUser = false } = {}) =>
  emitAppEvent(VOICE_WORK_HANDOFF_EVENT, { chatId, isByUser });

export const onVoiceWorkHandoff = (listener: (handoff: VoiceWorkHandoff) => void) =>
  onAppEvent(VOICE_WORK_HANDOFF_EVENT, listener);
