import type { StyleProp, ViewStyle } from 'react-native';

export type RemoteImageProps = {
  source: { uri: string; headers?: Record<string, string>; cacheKey?: string } | null;
  /** The text for screen readers. Without it, they skip the picture. */
  alt?: string;
  fit?: 'contain' | 'cover';
  /** The part that stays visible if the picture is cropped. */
  anchor?: 'center' | 'top';
  fadeMs?: number;
  /** Identifies the picture where a list reuses its views. */
  recyclingKey?: string;
  /** "memory" keeps the picture off a phone's disk. */
  cachePolicy?: 'memory' | 'memory-disk';
  /** Set this if the user can zoom in. The picture then keeps more pixels than its view has. */
  isZoomable?: boolean;
  /** Called with the picture's size in pixels. */
  onLoad?: (size: { width: number; height: number }) => void;
  onError?: () => void;
  style?: StyleProp<ViewStyle>;
};
