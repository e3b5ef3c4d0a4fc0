/*
 * Shows the choices of colour theme, light or dark mode, and text size. It holds no state: each
 * group takes its selected value from the theme and gives the user's choice straight to the
 * theme's setter, so the mark moves when the theme changes.
 */
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { settingsTexts } from '@/settings/settingsTexts.copy';
import { themeNames, themes } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Choices } from './Choices';

/** The choices apply at once; the theme provider keeps them and sends them on. */
export function AppearanceChoices() {
  // `colorModePreference` can be 'system', which has no palette, so it only marks the choice. The
  // swatches use `colorMode`, and so show each theme in the mode now in use.
  const theme = useTheme();
  const text = useIosUiCopy(settingsTexts);
  return (
    <>
      <Choices
        title={text('Colour theme')}
        choices={themeNames.map((name) => ({
          value: name,
          label: themes[name].displayName,
          icon: <View style={[styles.swatch, { backgroundColor: themes[name][theme.colorMode].primary }]} />,
        }))}
        selected={theme.themeName}
        onSelect={theme.setTheme}
      />
      <Choices
        title={text('Appearance')}
        choices={[
          { value: 'system', label: text('Automatic') },
          { value: 'light', label: text('Light') },
          { value: 'dark', label: text('Dark') },
        ]}
        selected={theme.colorModePreference}
        onSelect={theme.setColorMode}
      />
      <Choices
        title={text('Text size')}
        choices={[
          { value: 'compact', label: text('Compact') },
          { value: 'default', label: text('Standard') },
          { value: 'large', label: text('Large') },
        ]}
        selected={theme.fontSize}
        onSelect={theme.setFontSize}
      />
    </>
  );
}

/**
 * The radius is half of 14, which makes the swatch a circle.
 */
const styles = StyleSheet.create({
  swatch: { width: 14, height: 14, borderRadius: 7 },
});
