import type { StyleProp, ViewStyle } from 'react-native';

export type RemoteImageProps = {
  source: { uri: string; headers?: Record<string, string>; cacheKey?: string } | null;
  /** Read aloud in the picture's place. Without it, screen readers pass over the picture. */
  alt?: string;
  fit?: 'contain' | 'cover';
  /** What stays in view of a picture that is cut. */
  anchor?: 'center' | 'top';
  fadeMs?: number;
  /** Tells one picture from the next where a view is used again. */
  recyclingKey?: string;
  /** "memory" keeps the picture off the disk. */
  cachePolicy?: 'memory' | 'memory-disk';
  /** The user can look closer: it keeps more pixels than its view has. */
  isZoomable?: boolean;
  /** Its size in pixels. */
  onLoad?: (size: { width: number; height: number }) => void;
  onError?: () => void;
  style?: StyleProp<ViewStyle>;
};
