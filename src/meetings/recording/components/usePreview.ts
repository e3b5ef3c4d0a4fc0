import { useEffect, useRef, useState } from 'react';
import { openSound } from '@/services/device/media/sound';
import type { Sound } from '@/services/device/media/sound.types';

/** Plays a kept recording, each time from its start. */
export function usePreview(uri: string | null) {
  const [isPlaying, setPlaying] = useState(false);
  const sound = useRef<Sound | null>(null);
  useEffect(() => () => sound.current?.unload(), []);

  function fail(error: unknown) {
    console.warn('Failed to play preview:', error);
    setPlaying(false);
  }

  function toggle() {
    sound.current?.unload();
    sound.current = null;
    setPlaying(!isPlaying && uri !== null);
    if (isPlaying || uri === null) return;
    const opened = openSound(
      { uri },
      {
        start: { positionMs: 0, isPlaying: true },
        rate: 1,
        onStatus: ({ hasFinished }) => hasFinished && setPlaying(false),
        onError: fail,
      },
    );
    sound.current = opened;
    opened.loaded.catch((error) => sound.current === opened && fail(error));
  }

  return { isPlaying, toggle };
}
