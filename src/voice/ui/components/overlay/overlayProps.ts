import type { SelectedMeeting, SelectedProject } from '@/chat/data/chatScope';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import type { CallPersona } from '@/voice/personas/stores/callPersona';

/** The contexts and meetings that are selected in the chat. */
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
  /** Whether the screen shows an existing chat, to which the call then belongs. */
  hasOpenChat: boolean;
  onClose: () => void;
};

export type SheetKind = 'more' | 'transcript' | 'settings' | 'context';
