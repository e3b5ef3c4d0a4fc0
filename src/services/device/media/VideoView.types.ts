import type { StyleProp, ViewStyle } from 'react-native';

type Source = { uri: string; headers?: Record<string, string>; cacheKey?: string };

export type VideoStatus = {
  isPlaying: boolean;
  isMuted: boolean;
  positionMs: number;
  /** 0 while unknown. */
  durationMs: number;
};

/** Each fails when the player refuses. */
export type VideoControls = {
  play: () => Promise<void>;
  pause: () => Promise<void>;
  /** For a screen that is left: pauses, unless a browser shows the video in a small window of its own. */
  leave: () => Promise<void>;
  setMuted: (isMuted: boolean) => Promise<void>;
};

export type VideoViewProps = {
  source: Source;
  /** Covers the frame until the video shows its own first picture. */
  poster?: Source | null;
  fit?: 'contain' | 'cover';
  /** Where the video begins once it has loaded. */
  start: { positionMs: number; isPlaying: boolean };
  /** Receives the controls while the video is there. */
  connect: (controls: VideoControls | null) => void;
  /** The first one tells that the video has loaded. */
  onStatus: (status: VideoStatus) => void;
  onSize: (width: number, height: number) => void;
  /** The video couldn't be loaded, or can't go on. */
  onError: (error: Error) => void;
  style?: StyleProp<ViewStyle>;
};
