/** Whether a plan with this many steps already shows the progress, so that an image's placeholder can be small. */
export const isMediaPlaceholderCompact = (count: unknown) => Number.isFinite(count) && Number(count) > 1;
