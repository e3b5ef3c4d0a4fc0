/** A kind of work that the user can request for the next turn. */
export type HarnessPreset = {
  id: string;
  label: string;
  icon: string;
  /** The organisation's feature for this work. It has no effect here: `useOfferedPresets` has its own rules. */
  feature?: string;
};

export const HARNESS_PRESETS: readonly HarnessPreset[] = [
  { id: 'image', label: 'Image', icon: 'Image' },
  { id: 'video', label: 'Video', icon: 'Video', feature: 'video_generation' },
  { id: 'music', label: 'Music', icon: 'Music', feature: 'music_generation' },
  { id: 'speech', label: 'Speech', icon: 'Volume2' },
  { id: 'research', label: 'Research', icon: 'Telescope', feature: 'web_search' },
  { id: 'build', label: 'Build', icon: 'Hammer' },
  { id: 'deck', label: 'Deck', icon: 'Presentation' },
];

/** "/image a red kite" → the image preset, and "a red kite". */
export function takeSlashPreset(text: string, presets: readonly HarnessPreset[] = HARNESS_PRESETS) {
  const [command = '', word] = /^\/([a-z][\w-]{0,31})(?=\s|$)/i.exec(text) ?? [];
  const preset = presets.find(({ id }) => id === word?.toLowerCase());
  return preset ? { preset, rest: text.slice(command.length).trim() } : null;
}

export const wirePresetId = (preset?: HarnessPreset | null) => preset?.id;
