// All times are in milliseconds. A duration of 0 means that it is unknown.

export function clampSeekMillis(position: number, duration: number): number {
  if (!Number.isFinite(position) || !Number.isFinite(duration) || duration <= 0) return 0;
  return Math.min(duration, Math.max(0, Math.round(position)));
}

/** Prefers the duration that the caller knows to the one that the player has reported. */
export function resolveTrackDurationMs(reportedMs?: number | null, knownMs?: number | null): number {
  return [knownMs, reportedMs].find((duration) => Number.isFinite(duration) && Number(duration) > 0) ?? 0;
}

type Progress = { isPlaying: boolean; positionMs: number; durationMs: number };

/** Whether the track is playing, or is paused in the middle, where the user may want to continue. */
export const isInProgress = ({ isPlaying, positionMs, durationMs }: Progress) =>
  isPlaying || (positionMs > 0 && positionMs < durationMs);

/** An hour and five seconds is "60:05". */
export function formatAudioClock(ms: number): string {
  const seconds = Math.floor(Math.max(0, ms) / 1000);
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
}

export function audioExtension(url: string): string {
  const [path = ''] = url.split('?');
  // Protected links have the file's name in their query: "/api/attachments/file?b=media&p=speech.m4a".
  const file = /[?&]p(?:ath)?=([^&#]*)/.exec(url)?.[1] ?? '';
  const [extension = 'mp3'] = [path, file].flatMap((name) => /\.([a-z\d]{1,5})$/i.exec(name)?.[1] ?? []);
  return extension.toLowerCase();
}
