/** Returns a percentage from 0 to 100, or null if the progress is unknown. */
export const shownProgress = (progress: number | null | undefined) =>
  Number.isFinite(progress) ? Math.min(100, Math.max(0, Number(progress))) : null;

/** Shows a card as a single progress bar to screen readers. */
export const progressBarProps = (label: string, progress: number | null) => ({
  accessible: true,
  role: 'progressbar' as const,
  'aria-label': label,
  ...(progress !== null && {
    'aria-valuenow': Math.round(progress),
    'aria-valuemin': 0,
    'aria-valuemax': 100,
  }),
});
