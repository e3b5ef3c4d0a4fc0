/*
 * Draws the round or cover-shaped button that starts and pauses a track. The playback object holds
 * the phase and the status, and the button subscribes to both, so it follows changes made
 * elsewhere too. It keeps no playing state of its own, and a press only calls `togglePlaying`.
 */
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { mediaTexts } from '@/media/mediaTexts.copy';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Pressable } from '@/ui/controls/Pressable';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { getMediaControlsCopy } from '../mediaControls.copy';
import type { AudioPlayback } from '../stores/audioPlayback';
import { PrivateImage } from './PrivateImage';
import { usePrivateImages } from './usePrivateImages';

type AudioPlayButtonProps = {
  playback: AudioPlayback;
  /**
   * Without a cover, or after it failed to load, the button is a tinted circle.
   */
  coverImageUrl?: string | null;
  /**
   * Describes the cover to screen readers. If empty, a general text is used.
   */
  title?: string;
  /**
   * Passed on to the loading of private images.
   */
  chatId?: string | null;
};

/** Plays or pauses the track. Shows its cover, if that can be loaded. */
export function AudioPlayButton({ playback, coverImageUrl, title, chatId }: AudioPlayButtonProps) {
  // The same object goes to `PrivateImage` below, so a failure there is seen by `hasFailed` and
  // removes the cover.
  const images = usePrivateImages(chatId);
  const cover = coverImageUrl && !images.hasFailed(coverImageUrl) ? coverImageUrl : null;
  const phase = useStore(playback.phase);
  // Counts as paused as long as there is no status.
  const isPlaying = useStore(playback.status, (status) => status?.isPlaying ?? false);
  const reduceMotion = useReduceMotion();
  const { colors } = useTheme();
  const text = useIosUiCopy(mediaTexts);
  const copy = useCopy(getMediaControlsCopy);

  // White stands out on the darkened cover, whatever the theme.
  const color = cover ? '#ffffff' : colors.primary;
  const PlaySymbol = isPlaying ? Pause : Play;
  // The radius is half of the button's 56, which makes it a circle.
  const circle = {
    borderRadius: 28,
    borderWidth: 1,
    backgroundColor: withAlpha(colors.primary, 0.12),
    borderColor: withAlpha(colors.primary, 0.24),
  };

  // Can be pressed only in the phase "ready", but keeps its full opacity otherwise, so the cover
  // doesn't fade while loading. The spinner replaces the symbol only in the phase "loading".
  return (
    <Pressable
      accessibilityLabel={isPlaying ? copy.pause : copy.play}
      disabled={phase !== 'ready'}
      switchesBack
      onPress={playback.togglePlaying}
      disabledOpacity={1}
      style={[styles.button, cover ? styles.cover : circle]}
    >
      {cover ? (
        <>
          <PrivateImage
            images={images}
            url={cover}
            alt={title || text('Cover art')}
            fit="cover"
            fadeMs={reduceMotion ? 0 : 150}
            style={StyleSheet.absoluteFill}
          />
          <View style={[StyleSheet.absoluteFill, styles.scrim]} />
        </>
      ) : null}
      {phase === 'loading' ? (
        <ActivityIndicator color={color} />
      ) : (
        <PlaySymbol size={22} color={color} fill={color} />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center' },
  cover: { borderRadius: 14, overflow: 'hidden' },
  scrim: { backgroundColor: 'rgba(0, 0, 0, 0.35)' },
});
