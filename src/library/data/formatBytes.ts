const UNITS = [
  ['GB', 1024 ** 3],
  ['MB', 1024 ** 2],
  ['KB', 1024],
] as const;

/** 2048 → "2.0 KB". Returns an empty string for 0 and for an unknown size, as each caller has its own text for that. */
export function formatBytes(bytes: number | null | undefined): string {
  if (!bytes) return '';
  const [unit, size] = UNITS.find(([, start]) => bytes >= start) ?? [];
  return size ? `${(bytes / size).toFixed(1)} ${unit}` : `${Math.round(bytes)} B`;
}
