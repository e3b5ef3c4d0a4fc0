/** Returns how far above and below the visible rows a list renders, in points. Without a value, it uses its default. */
export const useDrawDistance = (wanted?: number): number | undefined => wanted;
