/*
 * Renders the settings sheet for video generation, with duration, resolution, aspect ratio and
 * sound. The component keeps no copy of the settings: a control calls `onConfigChange` with a copy
 * of `config` in which one field differs, and the parent has to pass the result back before the
 * sheet shows it. What the model can do decides which durations and resolutions are offered and
 * whether the sound row appears. The note at the bottom is computed from the current `config`.
 */
import Video from 'lucide-react-native/icons/video';
import Volume2 from 'lucide-react-native/icons/volume-2';
import VolumeX from 'lucide-react-native/icons/volume-x';
import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import {
  getAvailableVideoDurations,
  getEffectiveMaxVideoDuration,
  getSupportedVideoResolutions,
  getVideoGenerationEstimate,
  VIDEO_RESOLUTIONS,
  type VideoGenerationConfig,
} from '@/media/settings/data/videoConfig';
import { getVideoSettingsCopy } from '@/media/settings/videoSettings.copy';
import { useEnterpriseFeatureAllowed } from '@/services/user/userInit';
import { ListRow } from '@/ui/controls/ListRow';
import { OptionGroup } from './OptionGroup';
import { type ConfigProps, type MediaSheetProps, SettingsNote, SettingsSheet } from './SettingsSheet';

/** `frame` is the rectangle that shows the aspect ratio. */
const shape = (value: string, width: number, height: number) => ({
  value,
  label: value,
  frame: { width, height },
});

/**
 * The frames are only roughly to scale: 24 × 14 is about 1.71 where 16:9 is 1.78, while 20 × 15 is
 * exactly 4:3. These ratios are offered whatever the model is.
 */
const ASPECT_OPTIONS = [
  shape('16:9', 24, 14),
  shape('9:16', 14, 24),
  shape('1:1', 18, 18),
  shape('4:3', 20, 15),
  shape('3:4', 15, 20),
];

/**
 * Expects a `config` that already suits the model, as nothing here corrects it. With a duration of
 * 10 and a model whose maximum is 8, the group would offer only 5 and no option would match.
 */
export function VideoConfigSheet({
  model,
  config,
  onConfigChange,
  ...sheet
}: MediaSheetProps & ConfigProps<VideoGenerationConfig>) {
  const copy = useCopy(getVideoSettingsCopy);
  const isAllowed = useEnterpriseFeatureAllowed('video_generation');
  const durations = getAvailableVideoDurations(getEffectiveMaxVideoDuration(model));
  const supported = getSupportedVideoResolutions(model);
  // The resolutions offered below index this object, so a value added to `VIDEO_RESOLUTIONS` needs
  // an entry here too.
  const descriptions = {
    '480p': 'SD',
    '720p': 'HD',
    '1080p': copy.fullHd,
    '1440p': '2K',
    '2K': copy.nativeTier,
    '2160p': '4K',
    '4K': copy.ultraHd,
  };

  // The constant is filtered by the supported list, not the other way round. This keeps its order,
  // and a resolution that a model lists twice appears once. The sound row is also shown while
  // there is no model.
  return (
    <SettingsSheet {...sheet} icon={Video} texts={copy} isAllowed={isAllowed} bodyHeight={500}>
      <OptionGroup
        title={copy.duration}
        options={durations.map((value) => ({ value, label: copy.seconds(value) }))}
        value={config.duration}
        onChange={(duration) => onConfigChange({ ...config, duration })}
      />
      <OptionGroup
        wraps
        title={copy.resolution}
        options={VIDEO_RESOLUTIONS.filter((value) => supported.includes(value)).map((value) => ({
          value,
          label: value,
          description: descriptions[value],
        }))}
        value={config.resolution}
        onChange={(resolution) => onConfigChange({ ...config, resolution })}
      />
      <OptionGroup
        title={copy.aspectRatio}
        options={ASPECT_OPTIONS}
        value={config.aspectRatio}
        onChange={(aspectRatio) => onConfigChange({ ...config, aspectRatio })}
      />
      {!model || model.video_supports_audio ? (
        <ListRow
          icon={config.generateAudio ? Volume2 : VolumeX}
          label={copy.generateAudio}
          description={copy.includeAudio}
          toggle={{
            value: config.generateAudio,
            onValueChange: (generateAudio) => onConfigChange({ ...config, generateAudio }),
          }}
          style={styles.sound}
        />
      ) : null}
      <SettingsNote text={copy.estimatedTime(getVideoGenerationEstimate(config).estimatedDuration)} />
    </SettingsSheet>
  );
}

const styles = StyleSheet.create({ sound: { marginHorizontal: -12, marginVertical: -6 } });
