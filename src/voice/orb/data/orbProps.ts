/** "awaiting": a task waits for the user. */
export type OrbMode =
  'idle' | 'connecting' | 'listening' | 'thinking' | 'speaking' | 'working' | 'awaiting' | 'muted' | 'error';

/** A level that is overwritten in place many times a second. */
export type LevelRef = { readonly current: number | null };

export type OrbLevelSources = {
  levelMicRef?: LevelRef;
  levelOutRef?: LevelRef;
  /** The levels as plain numbers, for a parent without refs. */
  mic?: number;
  out?: number;
  silenceMic?: boolean;
  silenceOut?: boolean;
};

export type VoiceOrbProps = OrbLevelSources & {
  mode: OrbMode;
  primaryHex: string;
  accentColor?: string | null;
  /** From 0 to 1. Each persona's orb swirls in its own way. */
  seed?: number;
  reduceMotion?: boolean;
  /** The diameter of the orb's body, without its glow. */
  size?: number;
  /** If false, no levels are read and no frames are drawn. */
  active?: boolean;
};

export const readRawLevels = (sources: OrbLevelSources) => ({
  mic: sources.silenceMic ? 0 : (sources.levelMicRef?.current ?? sources.mic ?? 0),
  out: sources.silenceOut ? 0 : (sources.levelOutRef?.current ?? sources.out ?? 0),
});

export function personaSeed(name: string | null | undefined) {
  const hash = (name ?? '').split('').reduce((sum, unit) => (sum * 33 + unit.charCodeAt(0)) % 2 ** 32, 0);
  return (hash % 1000) / 1000;
}
