import type { StyleProp, ViewStyle } from 'react-native';

type Source = { uri: string; headers?: Record<string, string>; cacheKey?: string };

export type VideoStatus = {
  isPlaying: boolean;
  isMuted: boolean;
  positionMs: number;
  /** 0 while unknown. */
  durationMs: number;
};

/** Each of these rejects if the player fails, but not if a browser only waits for a press. */
export type VideoControls = {
  play: () => Promise<void>;
  pause: () => Promise<void>;
  /** Pauses the video when the user leaves its screen, unless a browser shows it as picture-in-picture. */
  leave: () => Promise<void>;
  setMuted: (isMuted: boolean) => Promise<void>;
};

export type VideoViewProps = {
  source: Source;
  /** Covers the video until it shows its own first frame. */
  poster?: Source | null;
  fit?: 'contain' | 'cover';
  /** The video's state once it has loaded. */
  start: { positionMs: number; isPlaying: boolean };
  /** Receives null when the video is unmounted. */
  connect: (controls: VideoControls | null) => void;
  /** The first call means that the video has loaded. */
  onStatus: (status: VideoStatus) => void;
  onSize: (width: number, height: number) => void;
  /** Called in browsers and on Android while the video is still arriving. */
  onProgress?: () => void;
  onError: (error: Error) => void;
  style?: StyleProp<ViewStyle>;
};
