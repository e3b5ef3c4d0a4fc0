/*
 * A bottom sheet with a segmented control for light, dark or system mode, and a radio group of
 * colour themes. Mode and theme are independent settings, and both live in the theme provider: a
 * tap calls its setter, and the new selection comes back through `useTheme`. Each theme row
 * carries a small preview that shows both modes, whichever one is active.
 */
import Moon from 'lucide-react-native/icons/moon';
import Smartphone from 'lucide-react-native/icons/smartphone';
import Sun from 'lucide-react-native/icons/sun';
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { getSettingsCopy } from '@/settings/settings.copy';
import { type ThemeName, themeNames, themes } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { ChoiceHeading, ChoiceRow, Segments, sheetContent } from './choiceParts';

/**
 * Each `value` has two uses: it is what `setColorMode` receives, and it completes the copy key, so
 * "dark" gives "theme.dark". A new mode therefore needs a text under the matching key. `as const`
 * keeps the literal types that both uses rely on.
 */
const COLOR_MODE_OPTIONS = [
  { value: 'light', icon: Sun },
  { value: 'dark', icon: Moon },
  { value: 'system', icon: Smartphone },
] as const;

/** Chooses the app's colours, and light or dark mode. A choice applies at once, and the theme provider saves it. */
export function ThemeSelector({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  // The copy's `themeName` is a function that turns a theme into its label. It is renamed because
  // `useTheme` returns the current theme under the same name.
  const { text, themeName: nameOf } = useCopy(getSettingsCopy);
  const { themeName, colorModePreference, setTheme, setColorMode } = useTheme();

  return (
    <BottomSheet
      visible={isOpen}
      title={text('theme.title')}
      description={text('theme.description')}
      contentStyle={sheetContent}
      onClose={onClose}
    >
      <ChoiceHeading title={text('theme.appearance')} />
      <Segments
        label={text('theme.appearance')}
        options={COLOR_MODE_OPTIONS.map((option) => ({ ...option, label: text(`theme.${option.value}`) }))}
        value={colorModePreference}
        onChange={setColorMode}
      />
      <ChoiceHeading
        title={text('theme.colorTheme')}
        caption={`${text('theme.light')} + ${text('theme.dark')}`}
      />
      <View role="radiogroup" aria-label={text('theme.colorTheme')}>
        {themeNames.map((name, index) => (
          <ChoiceRow
            key={name}
            isFirst={index === 0}
            icon={<ThemePreview theme={name} />}
            label={nameOf(name)}
            labelProps={{ size: 16 }}
            accessibilityLabel={text('a11y.selectTheme', { theme: nameOf(name) })}
            selected={name === themeName}
            onPress={() => setTheme(name)}
          />
        ))}
      </View>
    </BottomSheet>
  );
}

/** Shows a tiny chat in the theme's light colours, above one in its dark colours. */
function ThemePreview({ theme }: { theme: ThemeName }) {
  // Only the outline uses the app's current colours, so that it suits the sheet around it.
  // Everything inside the tile comes from the theme on offer.
  const { colors } = useTheme();
  return (
    <View aria-hidden style={[styles.tile, { borderColor: colors.border }]}>
      {(['light', 'dark'] as const).map((mode) => {
        // Read straight from the table of themes, because `useTheme` gives only the colours now in
        // use. This way the preview needs no change of theme or mode.
        const palette = themes[theme][mode];
        return (
          <View key={mode} style={[styles.band, { backgroundColor: palette.background }]}>
            <Row>
              <View style={[styles.line, { backgroundColor: palette.foreground }]} />
            </Row>
            <Row style={[styles.composer, { backgroundColor: palette.inputSurface }]}>
              <View style={[styles.dot, { backgroundColor: palette.primary }]} />
            </Row>
          </View>
        );
      })}
    </View>
  );
}

/**
 * The two bands share the tile's height of 52, so each gets about 26. The content of a band takes
 * 2 for the line, 4 for the gap and 9 for the composer, 15 in all, which leaves roughly 5 above
 * and below. The radii of composer and dot are half their heights, which makes the ends round, so
 * change both together.
 */
const styles = StyleSheet.create({
  tile: {
    width: 64,
    height: 52,
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  band: { flex: 1, justifyContent: 'center', gap: 4, paddingHorizontal: 7 },
  line: { width: 18, height: 2, borderRadius: 1 },
  composer: { height: 9, justifyContent: 'flex-end', paddingHorizontal: 2, borderRadius: 4.5 },
  dot: { width: 5, height: 5, borderRadius: 2.5 },
});
