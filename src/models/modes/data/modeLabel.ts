import { AI_MODE_DISPLAY_LABELS, type AIMode } from '@/models/data/chatModes';
import { getModeLabelsCopy, type ModeLabelsCopy } from '@/models/modes/modeLabels.copy';

/** By the id of a mode or a preset: "audio" is a mode, and "speech" the preset for the same work. */
const LABEL_KEYS = new Map<string, keyof ModeLabelsCopy>([
  ['fast', 'chat'],
  ['deep_think', 'thinking'],
  ['plan', 'plan'],
  ['images', 'image'],
  ['image', 'image'],
  ['video', 'video'],
  ['music', 'music'],
  ['audio', 'speech'],
  ['speech', 'speech'],
  ['research', 'research'],
  ['build', 'build'],
  ['deck', 'deck'],
]);

export function composerModeLabel(locale: string, id: string) {
  const key = LABEL_KEYS.get(id);
  return key && getModeLabelsCopy(locale)[key];
}

export const iosModeLabel = (mode: AIMode, locale: string) =>
  composerModeLabel(locale, mode) ?? AI_MODE_DISPLAY_LABELS[mode];
