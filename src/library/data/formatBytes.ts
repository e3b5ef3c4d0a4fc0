const UNITS = [
  ['GB', 1024 ** 3],
  ['MB', 1024 ** 2],
  ['KB', 1024],
] as const;

/** 2048 → "2.0 KB". Empty for no size at all, for which each caller has its own words. */
export function formatBytes(bytes: number | null | undefined): string {
  if (!bytes) return '';
  const [unit, size] = UNITS.find(([, start]) => bytes >= start) ?? [];
  return size ? `${(bytes / size).toFixed(1)} ${unit}` : `${Math.round(bytes)} B`;
}
