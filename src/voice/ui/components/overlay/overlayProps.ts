import type { SelectedMeeting, SelectedProject } from '@/chat/data/chatScope';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import type { CallPersona } from '@/voice/personas/stores/callPersona';

/** The chat's contexts and meetings. The overlay shows them, and asks the chat to change them. */
export type CallSources = {
  selectedProjects: SelectedProject[];
  selectedMeetings: SelectedMeeting[];
  onToggleProject: (project: SelectedProject) => void;
  onToggleMeeting: (meeting: SelectedMeeting) => void;
  onClearAllContexts: () => void;
};

export const countSources = (sources: CallSources) =>
  sources.selectedProjects.length + sources.selectedMeetings.length;

export type OverlayProps = {
  visible: boolean;
  call: LiveVoiceController;
  callPersona: CallPersona;
  sources: CallSources;
  /** What a task of the call is doing. */
  voiceWorkLabel: string | null;
  /** The screen shows a chat, to which the call belongs. */
  hasOpenChat: boolean;
  onClose: () => void;
};

export type SheetKind = 'more' | 'transcript' | 'settings' | 'context';
