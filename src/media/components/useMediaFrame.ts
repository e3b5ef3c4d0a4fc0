import { useHeightWithoutKeyboard } from '@/ui/hooks/useLowWindow';

/**
 * Returns the size of an image or video. It fills the width, unless it would then be taller than `maxHeight`, or than
 * 80 % of the window.
 */
export function useMediaFrame(aspect: number, maxHeight?: number) {
  const height = useHeightWithoutKeyboard();
  return {
    width: '100%',
    maxWidth: Math.round((maxHeight ?? 0.8 * height) * aspect),
    aspectRatio: aspect,
  } as const;
}
