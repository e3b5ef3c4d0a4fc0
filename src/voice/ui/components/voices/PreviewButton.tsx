/*
 * Starts or stops a voice sample and shows its progress. The status comes from the shared preview
 * store, so buttons for the same sample agree without knowing of each other.
 */
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton, type IconButtonProps } from '@/ui/controls/IconButton';
import { toggleVoicePreview, useVoicePreview, type VoiceSample } from '@/voice/ui/stores/voicePreview';

type Props = Partial<IconButtonProps> & { sample: VoiceSample; playLabel: string; stopLabel: string };

export function PreviewButton({ sample, playLabel, stopLabel, size = 34, ...button }: Props) {
  const { colors } = useTheme();
  // A sample's own `key` goes before its voice, so two samples of one voice can have separate
  // statuses.
  const status = useVoicePreview(sample.key ?? sample.voice);
  const isPlaying = status === 'playing';
  const Icon = isPlaying ? Pause : Play;
  const iconColor = isPlaying ? colors.primaryForeground : colors.primary;
  // The caller's props are spread first, so they can set `disabled` but can't replace the label,
  // the colours or `onPress`. The icon scales with the button: 34 gives 14 and 46 gives 18.
  return (
    <IconButton
      {...button}
      size={size}
      icon={<Icon size={Math.round(size * 0.4)} color={iconColor} fill={iconColor} />}
      label={isPlaying ? stopLabel : playLabel}
      color={iconColor}
      fill={isPlaying ? colors.primary : withAlpha(colors.primary, 0.12)}
      busy={status === 'loading'}
      switchesBack
      onPress={() => toggleVoicePreview(sample)}
    />
  );
}
