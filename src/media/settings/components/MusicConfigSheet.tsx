/*
 * Shows a note about the music prompt in the same frame as the other settings sheets. The model
 * contributes only its maximum duration, and there is no config to pass back.
 */
import Music from 'lucide-react-native/icons/music';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';
import { useEnterpriseFeatureAllowed } from '@/services/user/userInit';
import { type MediaSheetProps, SettingsNote, SettingsSheet } from './SettingsSheet';

/** Music has no settings, so the sheet explains what to write in the prompt. */
export function MusicConfigSheet({ model, ...sheet }: MediaSheetProps) {
  const { t } = useLocalization();
  const copy = useCopy(getMusicSettingsCopy);
  const title = useCopy(getIosSurfaceLabelsCopy).chat.musicSettings;
  // Both hooks are called before their results are combined. Calling the second only after `&&`
  // would change the number of hooks between renders, which React forbids.
  const allowsMusic = useEnterpriseFeatureAllowed('music_generation');
  // An organisation's rule about images also applies to music.
  const allowsImages = useEnterpriseFeatureAllowed('image_generation');
  // If this is missing or 0, the hint gets an empty string instead of a limit.
  const seconds = model?.music_max_duration_seconds;

  return (
    <SettingsSheet
      {...sheet}
      icon={Music}
      texts={{ ...copy, title, close: t('actions.close') }}
      isAllowed={allowsMusic && allowsImages}
    >
      <SettingsNote text={copy.hint(seconds ? copy.limit(seconds) : '')} />
    </SettingsSheet>
  );
}
