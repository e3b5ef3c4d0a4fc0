/*
 * Lies over a video and offers a large play button in the middle, with a progress bar, a mute
 * button and a clock in a band at the bottom. Everything shown is derived from the playback's
 * `status` store, and a press only calls the playback, so an icon changes once the status does.
 * The progress bar is for display and takes no input.
 */
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import Volume2 from 'lucide-react-native/icons/volume-2';
import VolumeX from 'lucide-react-native/icons/volume-x';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { formatAudioClock } from '../data/audioTime';
import { getMediaSystemCopy } from '../mediaSystem.copy';
import type { createVideoPlayback } from '../stores/videoPlayback';

const WHITE = '#ffffff';
/**
 * Used until the playback has a status: paused, with sound, at 0 of 0.
 */
const UNKNOWN = { isPlaying: false, isMuted: false, positionMs: 0, durationMs: 0 };

/** A component of its own, so that only the controls are rendered again as the video plays. */
export function VideoControls({ playback }: { playback: ReturnType<typeof createVideoPlayback> }) {
  const { isPlaying, isMuted, positionMs, durationMs } = useStore(playback.status) ?? UNKNOWN;
  const { colors } = useTheme();
  const copy = useCopy(getMediaSystemCopy).video;
  // The symbol and the label name what a press will do, not the current state: a playing video
  // shows the pause symbol.
  const PlaySymbol = isPlaying ? Pause : Play;
  // At 30000 of 120000 this is 0.25, so the bar is 25% wide. An unknown length of 0 gives an empty
  // bar instead of a division by zero, and a position slightly past the end stays at 100%.
  const progress = durationMs > 0 ? Math.min(1, positionMs / durationMs) : 0;
  const clock = `${formatAudioClock(positionMs)} / ${formatAudioClock(durationMs)}`;

  return (
    <View style={styles.overlay}>
      <IconButton
        icon={<PlaySymbol size={32} color={WHITE} fill={WHITE} />}
        size={64}
        fill="rgba(0, 0, 0, 0.6)"
        label={isPlaying ? copy.pause : copy.play}
        switchesBack
        onPress={playback.togglePlaying}
      />

      <View style={styles.band}>
        <View style={styles.track}>
          <View style={[styles.fill, { width: `${progress * 100}%`, backgroundColor: colors.primary }]} />
        </View>
        <View style={styles.row}>
          <IconButton
            icon={isMuted ? VolumeX : Volume2}
            size={20}
            color={WHITE}
            label={isMuted ? copy.unmute : copy.mute}
            switchesBack
            onPress={playback.toggleMuted}
          />
          <Text weight="medium" scaled={false} style={styles.clock}>
            {clock}
          </Text>
        </View>
      </View>
    </View>
  );
}

/**
 * The overlay covers the whole frame, but `box-none` keeps it from taking touches itself. A press
 * beside the button and the band thus reaches the layer below, which `LoadedVideoPlayer` uses to
 * show and hide these controls.
 */
const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 10,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  track: { height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: 'rgba(255, 255, 255, 0.3)' },
  fill: { height: '100%' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  clock: { color: WHITE, fontSize: 13, fontVariant: ['tabular-nums'] },
});
