/*
 * Switches the preview of one audio file on and off. Each press unloads the previous sound, and
 * starting again opens a new one at position 0, so there is no resuming. Opening is asynchronous,
 * so a press counter tells a late result that it no longer matters.
 */
import { useEffect, useRef, useState } from 'react';
import { systemAddress } from '@/services/device/files/localFiles';
import { openSound } from '@/services/device/media/sound';
import type { Sound } from '@/services/device/media/sound.types';

/** Plays a picked audio file from its start. */
export function usePreview(uri: string | null) {
  const [isPlaying, setPlaying] = useState(false);
  const sound = useRef<Sound | null>(null);
  /** Changes with each press and on unmount, so that `play` notices an outdated press. */
  const latestPress = useRef(0);

  useEffect(
    () => () => {
      latestPress.current++;
      sound.current?.unload();
    },
    [],
  );

  async function play(address: string) {
    // Remembers the press this call belongs to. If the user presses again while the address is
    // being resolved, 1 becomes 2 and no sound is opened.
    const press = latestPress.current;
    const isOutdated = () => press !== latestPress.current;
    function fail(error: unknown) {
      if (isOutdated()) return;
      console.warn('Failed to play preview:', error);
      setPlaying(false);
    }

    try {
      const source = { uri: await systemAddress(address) };
      if (isOutdated()) return;
      sound.current = openSound(source, {
        start: { positionMs: 0, isPlaying: true },
        rate: 1,
        onStatus: ({ hasFinished }) => hasFinished && setPlaying(false),
        onError: fail,
      });
      await sound.current.loaded;
    } catch (error) {
      fail(error);
    }
  }

  // The counter must change before `play` reads it.
  function toggle() {
    latestPress.current++;
    sound.current?.unload();
    sound.current = null;
    setPlaying(!isPlaying && uri !== null);
    if (!isPlaying && uri !== null) void play(uri);
  }

  return { isPlaying, toggle };
}
