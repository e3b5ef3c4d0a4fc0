/**
 * If a reply has a plan with several steps, that already shows the progress, so an image's placeholder can be small.
 */
export const isMediaPlaceholderCompact = (count: unknown) => Number.isFinite(count) && Number(count) > 1;
