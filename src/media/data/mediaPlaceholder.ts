/** Whether a plan of so many steps already shows what is going on, so that an image's placeholder can be small. */
export const isMediaPlaceholderCompact = (count: unknown) => Number.isFinite(count) && Number(count) > 1;
