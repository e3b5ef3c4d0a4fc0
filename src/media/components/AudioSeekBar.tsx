/*
 * Draws a track's position as a line with a handle, under an invisible slider that takes the
 * touches, keys and screen reader actions. During a drag the bar shows its own position, and
 * otherwise the one from the parent. The parent learns of the drag through `onScrubbingChange` and
 * gets the final position through `onSeek`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SeekSlider } from '@/services/device/media/SeekSlider';
import { useTheme } from '@/theme/ThemeProvider';
import { clampSeekMillis, formatAudioClock } from '../data/audioTime';

type AudioSeekBarProps = {
  /**
   * The parent must update this after `onSeek`, as the bar then shows it again.
   */
  positionMs: number;
  /** 0 if unknown. */
  durationMs: number;
  disabled?: boolean;
  accessibilityLabel: string;
  /** Called when the user stops dragging, or moves the position by a key. */
  onSeek: (ms: number) => void;
  /** Receives the position while the user drags, and null at the end. */
  onScrubbingChange?: (ms: number | null) => void;
};

const HEIGHT = 24;
const HANDLE = 12;

/** Shows the position in a track, which the user can drag. */
export function AudioSeekBar(props: AudioSeekBarProps) {
  const { positionMs, durationMs, disabled = false, accessibilityLabel, onSeek, onScrubbingChange } = props;
  // Null when the user isn't dragging. 0 is a valid position, so compare with null.
  const [draggedTo, setDraggedTo] = useState<number | null>(null);
  // 0 until the first layout. The filled line stays hidden until then.
  const [width, setWidth] = useState(0);
  const [isFocused, setFocused] = useState(false);
  const { colors } = useTheme();

  // Without a known duration there is nothing to seek in.
  const isEnabled = !disabled && durationMs > 0;
  const shownMs = draggedTo ?? positionMs;
  // Stays between 0 and 1 even if the position passes the end. An unknown duration gives 0 instead
  // of a division by zero.
  const progress = durationMs > 0 ? Math.min(1, Math.max(0, shownMs / durationMs)) : 0;
  // The handle's left edge moves over the width minus the handle, so it never sticks out. With a
  // width of 212 and half the track played, it is at 100, and the filled line ends at 106, the
  // handle's centre.
  const handleLeft = progress * Math.max(0, width - HANDLE);
  const color = isEnabled ? colors.primary : colors.disabled;

  // Keeps the bar and the parent in step, as both get the same position or null.
  const drag = (ms: number | null) => {
    setDraggedTo(ms);
    onScrubbingChange?.(ms);
  };

  return (
    <View style={styles.bar} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <View style={styles.drawing}>
        <View style={[styles.line, { width: '100%', backgroundColor: colors.muted }]} />
        <View
          style={[styles.line, { width: width > 0 ? handleLeft + HANDLE / 2 : 0, backgroundColor: color }]}
        />
        <View
          style={[
            styles.handle,
            { left: handleLeft, backgroundColor: color, borderColor: colors.card },
            isFocused && { outlineColor: colors.ring, outlineStyle: 'solid', outlineWidth: 2 },
          ]}
        />
      </View>
      <SeekSlider
        value={durationMs > 0 ? shownMs : 0}
        max={Math.max(durationMs, 1)}
        disabled={!isEnabled}
        label={accessibilityLabel}
        valueText={`${formatAudioClock(shownMs)} / ${formatAudioClock(durationMs)}`}
        onStart={(ms) => drag(clampSeekMillis(ms, durationMs))}
        onMove={(ms) => {
          // A change that is reported after the drag has ended would keep the handle there.
          if (draggedTo !== null) drag(clampSeekMillis(ms, durationMs));
        }}
        onEnd={(ms) => {
          // Ends the drag first, so the parent has left its scrubbing state when it is asked to
          // seek.
          drag(null);
          onSeek(clampSeekMillis(ms, durationMs));
        }}
        onFocusChange={setFocused}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

/**
 * The line and the handle are both centred in the height of 24: the line starts at 10 and the
 * handle at 6.
 */
const styles = StyleSheet.create({
  bar: { height: HEIGHT },
  /** An invisible `SeekSlider` covers this. */
  drawing: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  line: { position: 'absolute', left: 0, top: (HEIGHT - 4) / 2, height: 4, borderRadius: 2 },
  handle: {
    position: 'absolute',
    top: (HEIGHT - HANDLE) / 2,
    width: HANDLE,
    height: HANDLE,
    borderRadius: HANDLE / 2,
    borderWidth: 2,
  },
});
