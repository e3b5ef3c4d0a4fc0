/*
 * Lets the user choose a colour by typing a hex code, moving three sliders or pressing a preset.
 * The draft holds the typed text and the HSV value side by side, and each way of input updates
 * both as far as it can. The large swatch, the contrast verdict and the committed colour come from
 * the HSV value, while the text decides whether committing is possible. Nothing reaches the parent
 * until `onCommit` or `onClear` is called.
 */
import { StyleSheet, View } from 'react-native';
import { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import { Swatch, WrappingRow } from '@/brand-kit/components/fields';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { contrastRatio, type Hsv, hexToRgb, hsvToHex, initialDraft } from '@/brand-kit/data/colorMath';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { ChannelSlider } from './ChannelSlider';
import { PickerActions } from './PickerActions';
import { useOpeningState } from './useOpeningState';

type Props = {
  visible: boolean;
  title: string;
  initialValue?: string;
  /** The colour behind or on top of this one, to check the contrast. */
  contrastPair?: string;
  /**
   * If false, the footer gets no clear handler, even though `onClear` is required.
   */
  allowClear: boolean;
  onClose: () => void;
  onCommit: (color: string) => void;
  onClear: () => void;
};

/**
 * The list spans two lines, so it is split at any run of whitespace. A preset is marked by
 * comparing it as text with the shown colour, so the case of the letters matters.
 */
const PRESET_COLORS = `#0F172A #1E293B #334155 #64748B #94A3B8 #FFFFFF #EF4444 #F97316 #F59E0B
  #84CC16 #22C55E #14B8A6 #06B6D4 #3B82F6 #6366F1 #8B5CF6 #A855F7 #EC4899`.split(/\s+/);
/**
 * Each row has the member of the HSV value, the copy key of its label and its highest value: hue
 * is in degrees, the other two are fractions of 1.
 */
const CHANNELS = [
  ['h', 'hue', 360],
  ['s', 'saturation', 1],
  ['v', 'brightness', 1],
] as const;

export function ColorPickerSheet(props: Props) {
  const { visible, title, initialValue, contrastPair, allowClear, onClose, onCommit, onClear } = props;
  const { text } = useCopy(getBrandKitCopy);
  const { invalidHex } = useCopy(getBrandPickerMobileCopy);
  const { colors } = useTheme();
  // Starts anew whenever the sheet opens.
  const [draft, setDraft] = useOpeningState([visible, title, initialValue], initialDraft(initialValue));
  // Null while the text is not a readable colour. That disables the commit button, shows the error
  // and leaves no preset marked as selected for screen readers.
  const typedRgb = hexToRgb(draft.hex);
  // Comes from the sliders' value and not from the text, so the last valid colour stays on show
  // while a code is half typed.
  const shownColor = hsvToHex(draft.hsv);

  // Stores the text exactly as typed, even if it is not valid, so that typing isn't disturbed. The
  // HSV value follows only when the text can be read as a colour, and otherwise keeps its old
  // value.
  const typeHex = (hex: string) => setDraft({ hex, hsv: hexToRgb(hex) ? initialDraft(hex).hsv : draft.hsv });
  // Keeps the slider's own HSV value and derives the text from it, not the reverse. At brightness
  // 0 each hue gives the same black, so the hue could not be recovered from the hex code and its
  // slider would jump.
  const slide = (hsv: Hsv) => setDraft({ hsv, hex: hsvToHex(hsv) });

  return (
    <BottomSheet
      avoidKeyboard
      visible={visible}
      title={title}
      onClose={onClose}
      contentStyle={styles.content}
      footer={
        <PickerActions
          label={text('useColor')}
          disabled={!typedRgb}
          onCommit={() => onCommit(shownColor)}
          clearLabel={text('clearColor')}
          onClear={allowClear ? onClear : undefined}
        />
      }
    >
      <Row gap={14}>
        <View style={[styles.swatch, { backgroundColor: shownColor, borderColor: colors.border }]} />
        <View style={styles.grow}>
          <Text size={22} weight="semiBold" align="start">
            {shownColor}
          </Text>
          <ContrastVerdict color={shownColor} against={contrastPair} />
        </View>
      </Row>
      <TextField
        label={text('hex')}
        value={draft.hex}
        onChangeText={typeHex}
        error={typedRgb ? null : invalidHex}
        autoCapitalize="characters"
        autoCorrect={false}
        maxLength={7}
        style={styles.hex}
      />
      {CHANNELS.map(([channel, label, max]) => (
        <ChannelSlider
          key={channel}
          label={text(label)}
          value={draft.hsv[channel]}
          max={max}
          onChange={(value) => slide({ ...draft.hsv, [channel]: value })}
        />
      ))}
      <WrappingRow>
        {PRESET_COLORS.map((color) => (
          <Pressable
            key={color}
            accessibilityLabel={text('presetColor', { color })}
            selected={typedRgb !== null && color === shownColor}
            onPress={() => setDraft(initialDraft(color))}
            style={[styles.ring, { borderColor: color === shownColor ? colors.primary : 'transparent' }]}
          >
            <Swatch color={color} size={36} />
          </Pressable>
        ))}
      </WrappingRow>
    </BottomSheet>
  );
}

/** Says whether the contrast is enough to read text (WCAG levels AA and AAA). */
function ContrastVerdict({ color, against = '' }: { color: string; against?: string }) {
  const { text } = useCopy(getBrandKitCopy);
  const [colorRgb, againstRgb] = [hexToRgb(color), hexToRgb(against)];
  // Without a second colour, or with one that can't be read, there is nothing to compare, so no
  // verdict is shown.
  if (!colorRgb || !againstRgb) return null;
  const ratio = contrastRatio(colorRgb, againstRgb);
  // `find` takes the first match, so the strictest level must come first. A ratio of 5.2 misses 7
  // but reaches 4.5 and gets AA, and 2.9 reaches none and counts as low contrast.
  const verdict = [
    { least: 7, label: 'AAA', ink: 'success' },
    { least: 4.5, label: 'AA', ink: 'success' },
    { least: 3, label: text('aaLarge'), ink: 'warning' },
  ].find(({ least }) => ratio >= least) ?? { label: text('lowContrast'), ink: 'destructive' };
  // Only the shown number is rounded. A ratio of 4.496 reads 4.50:1 but is still below the AA
  // level.
  return (
    <Text
      size={13}
      weight="medium"
      color={verdict.ink}
      align="start"
    >{`${verdict.label} · ${ratio.toFixed(2)}:1`}</Text>
  );
}

/**
 * The ring is 36 for the swatch plus 2 of padding and 2 of border on each side, 44 in all, so a
 * radius of 22 makes it round. An unselected preset keeps a transparent border, so selecting it
 * does not shift the row.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: 20, gap: 10 },
  grow: { flex: 1 },
  swatch: { width: 64, height: 64, borderRadius: 14, borderWidth: 1 },
  hex: { textAlign: 'left', writingDirection: 'ltr' },
  ring: { padding: 2, borderWidth: 2, borderRadius: 22 },
});
