/*
 * Shows the current voice on a chip that opens a sheet with all voices. The voice itself belongs
 * to the parent: it comes in as a prop, and a choice goes back through `onChange`. Only the
 * sheet's open state and the search text are kept here.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Volume2 from 'lucide-react-native/icons/volume-2';
import { useState } from 'react';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { DEFAULT_GEMINI_TTS_VOICE, GEMINI_TTS_VOICES } from '@/models/data/speechVoices';
import { getSettingsCopy } from '@/settings/settings.copy';
import { Chip } from '@/ui/controls/Chip';
import { usePlanText } from '../planLook';
import { Panel } from '../planParts';
import { PickerSheet } from '../sheets/PickerSheet';
import { SettingRow } from './ImageStepConfigPanel';

const VOICE_ACCENT = '#0ea5e9';

/**
 * A missing `voice` shows as the default voice. `onChange` may also pass undefined, which leads
 * back to that default.
 */
type Props = { voice?: string; editable: boolean; onChange: (voice?: string) => void };

/** Lets the user choose the voice that reads the step's text. */
export function AudioStepConfigPanel({ voice = DEFAULT_GEMINI_TTS_VOICE, editable, onChange }: Props) {
  const { t } = useLocalization();
  const text = usePlanText();
  const { voiceDescription } = useCopy(getSettingsCopy);
  const [isPicking, setPicking] = useState(false);
  // Kept here and not in the sheet, which unmounts when it closes, so the last search is still
  // there when the sheet opens again.
  const [search, setSearch] = useState('');
  // The default voice is marked twice: in its description, with a translated word, and in its
  // search terms, with the English word "default". The terms also hold the raw tone, whatever
  // language the description is in.
  const options = GEMINI_TTS_VOICES.map(({ id, tone }) => {
    const isDefault = id === DEFAULT_GEMINI_TTS_VOICE;
    const description = voiceDescription(tone) + (isDefault ? ` · ${text('Default')}` : '');
    return { id, label: id, description, searchTerms: isDefault ? `${tone} · default` : tone };
  });

  // The whole panel fades to 0.8 when it can't be edited. The chip therefore keeps its own opacity
  // at 1, or it would fade twice.
  return (
    <Panel role="group" aria-disabled={!editable} style={!editable && { opacity: 0.8 }}>
      <SettingRow label={text('VOICE')}>
        <Chip
          icon={<Volume2 size={14} color={VOICE_ACCENT} />}
          trailingIcon={ChevronDown}
          label={`${voice} · ${text('VOICE')}`}
          accessibilityLabel={text('Choose a persona')}
          textSize={12}
          haptic="lightImpact"
          disabled={!editable}
          disabledOpacity={1}
          onPress={() => setPicking(true)}
        />
      </SettingRow>
      {isPicking && (
        <PickerSheet
          title={text('Choose a persona')}
          description={t('settings.liveVoice')}
          accent={VOICE_ACCENT}
          options={options}
          value={voice}
          search={{ value: search, onChangeText: setSearch, placeholder: text('Search personas, tags...') }}
          empty={text('No personas match that search.')}
          footer={{ reset: `${t('actions.retry')} · ${text('Default')} (${DEFAULT_GEMINI_TTS_VOICE})` }}
          onPick={onChange}
          onClose={() => setPicking(false)}
        />
      )}
    </Panel>
  );
}
