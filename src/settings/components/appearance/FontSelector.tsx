/*
 * A bottom sheet with a text sample, a radio group of font styles and a segmented control for the
 * text size. The current values and their setters come from the theme provider, so the sheet keeps
 * no state of its own and has no save button. Each style row is drawn in the fonts it offers, so
 * the user can compare them before choosing.
 */
import { StyleSheet, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { getSettingsCopy } from '@/settings/settings.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { type FontStyle, fontFamilies } from '@/theme/typefaces';
import { Text } from '@/ui/controls/Text';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { ChoiceHeading, ChoiceRow, Segments, sheetContent } from './choiceParts';

/**
 * The order here is the order on screen. `StyleRow` compares itself with the first entry to set
 * `isFirst`, so reordering needs no other change.
 */
const STYLES = ['modern', 'classic', 'rounded'] as const;
const SIZES = ['compact', 'default', 'large'] as const;

/** Chooses the app's fonts and text size. The theme provider saves each choice. */
export function FontSelector({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const copy = useCopy(getSettingsCopy);
  const { text } = copy;
  const { colors, fontSize, setFontSize } = useTheme();

  // The sample names no font family, unlike the style rows below, which each set their own. It
  // stands for the app's ordinary text.
  return (
    <BottomSheet
      visible={isOpen}
      title={text('font.title')}
      description={text('font.description')}
      contentStyle={sheetContent}
      // With a new `page`, the sheet may also shrink.
      page={fontSize}
      onClose={onClose}
    >
      <View style={[styles.sample, { backgroundColor: colors.inputSurface }]}>
        <Text size={24} lineHeight={32} weight="serif" align="start">
          {text('font.preview')}
        </Text>
        <Text size={14} lineHeight={21} align="start">
          {text('font.sample')}
        </Text>
      </View>

      <ChoiceHeading title={text('font.style')} />
      <View role="radiogroup" aria-label={text('font.style')}>
        {STYLES.map((style) => (
          <StyleRow key={style} style={style} />
        ))}
      </View>

      <ChoiceHeading title={text('font.size')} />
      <Segments
        label={text('font.size')}
        options={SIZES.map((value) => ({
          value,
          label: copy.fontSize(value).name,
          accessibilityLabel: text('a11y.selectFontSize', { size: copy.fontSize(value).name }),
          accessibilityHint: copy.fontSize(value).description,
        }))}
        value={fontSize}
        onChange={setFontSize}
      />
    </BottomSheet>
  );
}

/**
 * Reads the theme itself, so the parent passes only the style to offer. A tap stores the style in
 * the provider, and the selection then follows from `fontStyle`.
 */
function StyleRow({ style }: { style: FontStyle }) {
  const copy = useCopy(getSettingsCopy);
  const { colors, fontStyle, setFontStyle } = useTheme();
  const { name, description } = copy.fontStyle(style);
  // Taken from the row's own style, not from the selected one. The name uses the semibold face,
  // the description the regular one and the "Aa" the medium one, so a row shows three weights of
  // its font.
  const faces = fontFamilies[style];
  const isSelected = style === fontStyle;

  // The "Aa" ignores both the app's text size and the system's, because its tile is fixed at 48 by
  // 48 and larger letters could outgrow it. It is hidden from screen readers, which get the
  // style's name from the row's label and the description as a hint.
  return (
    <ChoiceRow
      isFirst={style === STYLES[0]}
      icon={
        <View aria-hidden style={[styles.specimen, { backgroundColor: colors.inputSurface }]}>
          <Text
            size={24}
            scaled={false}
            allowFontScaling={false}
            color={isSelected ? 'primary' : 'mutedForeground'}
            style={{ fontFamily: faces.medium }}
          >
            Aa
          </Text>
        </View>
      }
      label={name}
      labelProps={{ size: 16, weight: undefined, style: { fontFamily: faces.semiBold } }}
      description={description}
      descriptionProps={{ style: { fontFamily: faces.regular } }}
      accessibilityLabel={copy.text('a11y.selectFontStyle', { style: name })}
      accessibilityHint={description}
      selected={isSelected}
      onPress={() => setFontStyle(style)}
    />
  );
}

const styles = StyleSheet.create({
  sample: { gap: 4, marginTop: 8, padding: 16, borderRadius: 16 },
  specimen: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
});
