import { useWindowDimensions } from 'react-native';

/** The frame of a picture or video: as wide as there is room, unless it would then be taller than the window. */
export function useMediaFrame(aspect: number, maxHeight?: number) {
  const { height } = useWindowDimensions();
  return {
    width: '100%',
    maxWidth: Math.round((maxHeight ?? 0.8 * height) * aspect),
    aspectRatio: aspect,
  } as const;
}
