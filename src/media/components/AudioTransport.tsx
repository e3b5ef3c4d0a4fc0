/*
 * Draws one row of an audio player: a clock, a speed menu, a replay button and a download button.
 * The times arrive as props, while the phase and the speed are read from the playback's own
 * stores, so a change there renders the row again without help from the parent. Presses go back to
 * that same playback object. The three controls work only in the 'ready' phase, and a failed
 * download or speed change reaches the user as an alert.
 */
import Download from 'lucide-react-native/icons/download';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { InlineDropdown } from '@/ui/menu/InlineDropdown';
import { formatAudioClock } from '../data/audioTime';
import { downloadAudio } from '../data/saveAudio';
import { getMediaControlsCopy, type MediaControlsCopy } from '../mediaControls.copy';
import type { AudioPlayback } from '../stores/audioPlayback';

type AudioTransportProps = {
  playback: AudioPlayback;
  kind: 'speech' | 'music';
  positionMs: number;
  durationMs: number;
};

/**
 * Each number goes into the menu as a string and is turned back with `Number` when chosen: 0.25
 * becomes '0.25' and then 0.25 again. The current rate is matched in the same string form.
 */
const RATES = [0.25, 0.5, 0.75, 1, 1.25, 1.5, 1.75, 2];

export function AudioTransport({ playback, kind, positionMs, durationMs }: AudioTransportProps) {
  const phase = useStore(playback.phase);
  const copy = useCopy(getMediaControlsCopy);
  // The flag both disables the download button and marks it busy.
  const [isDownloading, download] = useSingleFlight(() => downloadToDevice(playback, kind, copy));
  // A duration of 0 means that the length isn't known, so a dash is shown for it instead of a zero
  // time.
  const clock = `${formatAudioClock(positionMs)} / ${durationMs > 0 ? formatAudioClock(durationMs) : '—'}`;

  return (
    <View style={styles.row}>
      <Text numberOfLines={1} size={12} color="mutedForeground" style={styles.clock}>
        {clock}
      </Text>
      <RateMenu playback={playback} isEnabled={phase === 'ready'} />
      <IconButton
        label={copy.replay}
        icon={RotateCcw}
        {...smallIcon}
        disabled={phase !== 'ready'}
        onPress={playback.replay}
      />
      <IconButton
        label={copy.download}
        icon={Download}
        {...smallIcon}
        disabled={phase !== 'ready' || isDownloading}
        busy={isDownloading}
        onPress={download}
      />
    </View>
  );
}

/**
 * A result that isn't ok gets an alert, and so does a file saved to the music library. Other
 * successful results stay silent. Anything thrown, by the link request or by the download, ends in
 * the catch, so the button's handler doesn't have to deal with a rejection.
 */
async function downloadToDevice(playback: AudioPlayback, kind: 'speech' | 'music', copy: MediaControlsCopy) {
  try {
    const result = await playback.withLink((link) => downloadAudio(link, kind));
    if (!result.ok) showAlert(copy.saveUnavailable);
    else if (result.kind === 'saved-to-music') showAlert(copy.music, copy.savedToMusic);
  } catch (error) {
    console.error('[media] audio download failed', error);
    showAlert(copy.downloadFailed);
  }
}

function RateMenu({ playback, isEnabled }: { playback: AudioPlayback; isEnabled: boolean }) {
  const rate = useStore(playback.rate);
  const { colors } = useTheme();
  const copy = useCopy(getMediaControlsCopy);
  // At 1 the trigger keeps its plain border and muted text. At any other rate, such as 1.25, it
  // gets the primary colour, so a changed speed stands out while the menu is closed.
  const isChanged = rate !== 1;
  const shownRate = `${rate}×`;
  const changed = {
    backgroundColor: withAlpha(colors.primary, 0.1),
    borderColor: withAlpha(colors.primary, 0.4),
  };

  // The trigger isn't updated here. It shows the rate from the store, so after a refused change it
  // still shows the rate that the playback reports.
  const choose = async (value: string) => {
    if (!(await playback.changeRate(Number(value)))) showAlert(copy.speedFailed);
  };

  return (
    <InlineDropdown
      options={RATES.map((option) => ({
        value: String(option),
        label: option === 1 ? `${copy.normalRate} (1×)` : `${option}×`,
      }))}
      selectedValue={String(rate)}
      menuWidth={150}
      disabled={!isEnabled}
      accessibilityLabel={copy.playbackSpeed(rate)}
      onSelect={choose}
      triggerStyle={[styles.rate, { borderColor: colors.border }, isChanged && changed]}
    >
      <Text size={12} weight="medium" color={isChanged ? 'primary' : 'mutedForeground'}>
        {shownRate}
      </Text>
    </InlineDropdown>
  );
}

/**
 * Shared by both buttons. It can stand below the component because it is read during rendering,
 * after the whole module has run.
 */
const smallIcon = { size: 36, iconSize: 17, color: 'mutedForeground' };

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  clock: { flex: 1, fontVariant: ['tabular-nums'] },
  rate: { paddingHorizontal: 9, paddingVertical: 4, borderRadius: 999, borderWidth: 1 },
});
