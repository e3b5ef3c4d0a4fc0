/** Times are milliseconds; a duration of 0 means that none is known. */

export function clampSeekMillis(position: number, duration: number): number {
  if (!Number.isFinite(position) || !Number.isFinite(duration) || duration <= 0) return 0;
  return Math.min(duration, Math.max(0, Math.round(position)));
}

/** What the caller knows goes before what the player found out. */
export function resolveTrackDurationMs(reported?: number | null, known?: number | null): number {
  return [known, reported].find((duration) => Number.isFinite(duration) && Number(duration) > 0) ?? 0;
}

type Progress = { isPlaying: boolean; positionMs: number; durationMs: number };

/** It plays, or is paused on its way: whoever comes back to it goes on from there. */
export const isUnderWay = ({ isPlaying, positionMs, durationMs }: Progress) =>
  isPlaying || (positionMs > 0 && positionMs < durationMs);

/** Minutes and seconds; an hour and more keeps counting minutes. */
export function formatAudioClock(ms: number): string {
  const seconds = Math.floor(Math.max(0, ms) / 1000);
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
}

export function audioExtension(url: string): string {
  const [path = ''] = url.split('?');
  return /\.([a-z\d]{1,5})$/i.exec(path)?.[1]?.toLowerCase() ?? 'mp3';
}
