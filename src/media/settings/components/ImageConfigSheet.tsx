/*
 * Shows the sheet for choosing the aspect ratio, quality and resolution of images. The model
 * decides which ratios and groups appear. The settings belong to the caller: each choice goes back
 * through `onConfigChange` as a copy of the whole config with one field replaced.
 */
import Image from 'lucide-react-native/icons/image';
import { useCopy } from '@/i18n/useCopy';
import { getImageControls, type ImageGenerationConfig } from '@/media/settings/data/imageConfig';
import { getImageAspectRatios } from '@/media/settings/data/imageModels';
import { getImageGenerationSettingsCopy, type ImageSettingsCopy } from '@/media/settings/imageSettings.copy';
import { lookUp } from '@/services/parse';
import { useEnterpriseFeatureAllowed } from '@/services/user/userInit';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { OptionGroup } from './OptionGroup';
import { type ConfigProps, type MediaSheetProps, SettingsSheet } from './SettingsSheet';

/**
 * Maps a ratio to the key of its description in the copy. '9:16' and '3:4' share one. A ratio that
 * is missing here can still be chosen.
 */
const IMAGE_ASPECT_LABELS: Record<string, keyof ImageSettingsCopy['aspect']> = {
  '1:1': 'square',
  '16:9': 'landscape',
  '9:16': 'portrait',
  '4:3': 'standard',
  '3:4': 'portrait',
  '3:2': 'photo',
  '2:3': 'tallPhoto',
  '4:5': 'instagram',
  '5:4': 'print',
  '21:9': 'ultrawide',
  '1.5:1': 'wide',
};

/**
 * Each pair holds the value for `imageSize`, which is also the label, and the key of its
 * description: '2K' is described by `copy.size.high`. `as const` keeps the literal types, so the
 * keys can index the copy.
 */
const IMAGE_SIZE_OPTIONS = [
  ['1K', 'standard'],
  ['2K', 'high'],
  ['4K', 'ultra'],
] as const;

const IMAGE_QUALITY_OPTIONS = ['low', 'medium', 'high'] as const;

export function ImageConfigSheet({
  model,
  config,
  onConfigChange,
  ...sheet
}: MediaSheetProps & ConfigProps<ImageGenerationConfig>) {
  const { colors } = useTheme();
  const copy = useCopy(getImageGenerationSettingsCopy);
  const isAllowed = useEnterpriseFeatureAllowed('image_generation');
  const { hasQuality, hasResolution } = getImageControls(model);
  const ratios = getImageAspectRatios(model).map((ratio) => {
    // Without an entry, the ratio describes itself. `OptionGroup` then reads it out once, because
    // label and description are equal.
    const key = lookUp(IMAGE_ASPECT_LABELS, ratio);
    return { value: ratio, label: ratio, description: key ? copy.aspect[key] : ratio };
  });

  // 'auto' comes before the model's ratios, so it is offered even if the model lists none. In
  // `texts`, two entries of the copy are passed under the names that `SettingsSheet` expects.
  return (
    <SettingsSheet
      {...sheet}
      icon={Image}
      texts={{ ...copy, generate: copy.generateImage, disabledByPolicy: copy.enterpriseDisabled }}
      isAllowed={isAllowed}
      bodyHeight={470}
      backdropColor={withAlpha(colors.background, 0.5)}
    >
      <OptionGroup
        wraps
        title={copy.aspectRatio}
        options={[{ value: 'auto', label: copy.auto, description: copy.auto }, ...ratios]}
        value={config.aspectRatio}
        onChange={(aspectRatio) => onConfigChange({ ...config, aspectRatio })}
      />
      {hasQuality && (
        <OptionGroup
          title={copy.quality}
          options={IMAGE_QUALITY_OPTIONS.map((value) => ({ value, label: copy.qualityLevel[value] }))}
          value={config.quality}
          onChange={(quality) => onConfigChange({ ...config, quality })}
        />
      )}
      {hasResolution && (
        <OptionGroup
          title={copy.resolution}
          options={IMAGE_SIZE_OPTIONS.map(([value, key]) => ({
            value,
            label: value,
            description: copy.size[key],
          }))}
          value={config.imageSize}
          onChange={(imageSize) => onConfigChange({ ...config, imageSize })}
        />
      )}
    </SettingsSheet>
  );
}
