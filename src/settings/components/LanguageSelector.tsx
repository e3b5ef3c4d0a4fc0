/*
 * A bottom sheet that lists the interface languages and reports the tapped code. Saving is the
 * parent's work: it passes `isSaving` while the save runs, and `value` once the profile has
 * changed. In between, the sheet remembers the tapped row itself, so that it can mark that row as
 * busy.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { UI_LANGUAGES } from '@/i18n/languageCatalogue';
import { resolveUiLocale } from '@/i18n/locales';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { ListRow } from '@/ui/controls/ListRow';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { getSettingsCopy } from '../settings.copy';

type Props = {
  isOpen: boolean;
  value?: string;
  isSaving?: boolean;
  onChange: (code: string) => void;
  onClose: () => void;
};

export function LanguageSelector({ isOpen, value, isSaving = false, onChange, onClose }: Props) {
  const { text } = useCopy(getSettingsCopy);
  const { colors } = useTheme();
  const [lastTapped, setLastTapped] = useState<string | null>(null);
  // While a save runs, the tapped row counts as selected, although `value` may still hold the old
  // code. With `value` "en" and a tap on "de", "de" is shown until `isSaving` turns false, and
  // then `value` decides again. A failed save therefore needs no reset of `lastTapped`.
  const shown = (isSaving && lastTapped) || resolveUiLocale(value);

  return (
    <BottomSheet visible={isOpen} title={text('settings.selectLanguage')} onClose={onClose}>
      {UI_LANGUAGES.map(({ code, nativeName, englishName }) => (
        <ListRow
          key={code}
          label={nativeName}
          description={englishName === nativeName ? null : englishName}
          accessibilityLabel={`${nativeName}, ${englishName}`}
          labelProps={{ weight: 'medium' }}
          selected={code === shown}
          disabled={isSaving}
          busy={isSaving && code === shown}
          disabledOpacity={code === shown ? 1 : undefined}
          onPress={() => {
            setLastTapped(code);
            onChange(code);
          }}
          style={[styles.row, code === shown && { backgroundColor: colors.inputSurface }]}
        />
      ))}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ row: { minHeight: 54 } });
