import type { ChatInputCopy } from '@/chat/composer/chatInput.copy';
import type { AIMode } from '@/models/data/chatModes';
import type { ModelInfo } from '@/services/user/userInitPayload';

export type HintSituation = {
  isAgentMode: boolean;
  isAutoSelected: boolean;
  selectedAIMode: AIMode | null;
  /** Only set if the user has selected this model. */
  model?: Partial<ModelInfo> | null;
  ttsVoice?: string;
  hasUpcomingMeetings?: boolean;
};

/** The mode whose hints are shown, by what the selected model can do. The first match counts. */
const MODE_BY_CAPABILITY: [keyof ModelInfo, AIMode][] = [
  ['supports_video_generation', 'video'],
  ['supports_image_generation', 'images'],
  ['music_generation_provider', 'music'],
  ['supports_audio_output', 'audio'],
  ['supports_web_search', 'research'],
  ['supports_reasoning', 'deep_think'],
];

/** Returns the placeholders that the empty composer shows in turn. */
export function getComposerHintLines(copy: ChatInputCopy, situation: HintSituation): string[] {
  const { isAgentMode, isAutoSelected, selectedAIMode, model, ttsVoice = 'Kore' } = situation;
  if (isAgentMode || selectedAIMode === 'agent') return copy.agent;
  if (isAutoSelected)
    return situation.hasUpcomingMeetings === false ? copy.auto : [...copy.auto, copy.autoMeeting];
  if (model?.audio_generation_provider === 'google') return copy.googleAudio(ttsVoice);

  const mode = selectedAIMode ?? MODE_BY_CAPABILITY.find(([capability]) => model?.[capability])?.[1];
  const byMode: Partial<Record<AIMode, string[]>> = { ...copy.modes, music: copy.music };
  return (mode && byMode[mode]) || copy.regular;
}
