/** An image's placeholder is small if the reply has a plan with several steps, which already shows the progress. */
export const isMediaPlaceholderCompact = (count: unknown) => Number.isFinite(count) && Number(count) > 1;
