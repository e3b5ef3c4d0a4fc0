/*
 * Draws one selectable option, either as a compact pill or as a full-width row with room for a
 * letter and a description. Both take the same props and hold no state: the caller says whether
 * the option is selected and handles the press. Colour samples are drawn by `Swatches` in either
 * form, and unselected options share the outline from `useOptionBorderColor`.
 */
import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { questionTexts } from '@/chat/activity/questionTexts.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Tag } from '@/ui/Tag';
import { SmallText, useOptionBorderColor, WrapRow } from '../cardParts';

/**
 * The pill doesn't use `letter` or `description`; an option that needs them has to be shown as a
 * row.
 */
type OptionProps = {
  label: string;
  selected: boolean;
  disabled: boolean;
  onPress: () => void;
  /** "A", "B" and so on, in a quiz. */
  letter?: string;
  isRecommended?: boolean;
  description?: string;
  swatches?: string[];
};

export function OptionPill({
  label,
  selected,
  disabled,
  onPress,
  isRecommended,
  swatches = [],
}: OptionProps) {
  const t = useIosUiCopy(questionTexts);
  const outline = useOptionBorderColor();
  // The text has to change along with the fill, as a selected pill is filled with the primary
  // colour and the plain foreground is meant for the card colour.
  const color = selected ? 'primaryForeground' : 'foreground';
  const checkMark = selected ? Check : null;
  // A pill has one place for an icon, and swatches take it before the check mark. A selected
  // option with swatches is therefore recognised by its fill alone. The accessibility label adds
  // the recommendation, which sighted users see as the trailing text.
  return (
    <Chip
      label={label}
      accessibilityLabel={isRecommended ? `${label}, ${t('Recommended')}` : label}
      selected={selected}
      disabled={disabled}
      onPress={onPress}
      fill={selected ? 'primary' : 'card'}
      color={color}
      textSize={14}
      icon={swatches.length > 0 ? <Swatches swatches={swatches} /> : checkMark}
      trailingIcon={
        isRecommended ? (
          <Text size={11} color={selected ? color : 'mutedForeground'}>
            {t('Recommended')}
          </Text>
        ) : null
      }
      style={[styles.pill, !selected && { borderColor: outline }]}
    />
  );
}

/** For long options, and for those of a quiz or of next steps. */
export function OptionRow(props: OptionProps) {
  const { label, selected, disabled, onPress, letter, isRecommended, description, swatches = [] } = props;
  const { colors } = useTheme();
  const t = useIosUiCopy(questionTexts);
  const outline = useOptionBorderColor();
  // Used for both the row and its mark, so that their borders change colour together.
  const border = { borderColor: selected ? colors.primary : outline };

  // A selected row keeps its full opacity when disabled, so the choice stays easy to read on a
  // locked card, while the other rows fade to 0.6. The mark shows the letter if there is one,
  // selected or not; without a letter it is empty until the option is selected and then shows a
  // check mark.
  return (
    <Pressable
      selected={selected}
      disabled={disabled}
      disabledOpacity={selected ? 1 : 0.6}
      onPress={onPress}
      style={[styles.row, border, selected && { backgroundColor: withAlpha(colors.primary, 0.06) }]}
    >
      <View style={[styles.mark, border, selected && { backgroundColor: colors.primary }]}>
        {letter ? (
          <Text size={12} weight="semiBold" color={selected ? 'primaryForeground' : 'mutedForeground'}>
            {letter}
          </Text>
        ) : (
          selected && <Check size={14} color={colors.primaryForeground} />
        )}
      </View>
      <View style={styles.texts}>
        <WrapRow style={styles.title}>
          <Text size={14} lineHeight={22} weight="medium" style={styles.label}>
            {label}
          </Text>
          {isRecommended && <Tag color="foreground" tint="primary" label={t('Recommended')} />}
        </WrapRow>
        {description ? <SmallText>{description}</SmallText> : null}
        {swatches.length > 0 && <Swatches swatches={swatches} />}
      </View>
    </Pressable>
  );
}

function Swatches({ swatches }: { swatches: string[] }) {
  const { colors } = useTheme();
  // Each sample is announced as an image, with its colour string as the label, because a coloured
  // dot says nothing to a screen reader.
  return (
    <View style={styles.swatches}>
      {swatches.map((color, position) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: a colour may stand twice
          key={position}
          role="img"
          aria-label={color}
          style={[styles.swatch, { backgroundColor: color, borderColor: colors.border }]}
        />
      ))}
    </View>
  );
}

/**
 * The mark has a minimum size instead of a fixed one, so it can grow with larger text. The large
 * radius keeps its ends round when it does.
 */
const styles = StyleSheet.create({
  pill: { minHeight: 38, maxWidth: '100%' },
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 10,
    padding: 11,
    borderRadius: 12,
    borderWidth: 1,
  },
  mark: {
    minWidth: 22,
    minHeight: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 99,
    borderWidth: 1.5,
  },
  texts: { flex: 1, gap: 2 },
  title: { rowGap: 0 },
  label: { flexShrink: 1 },
  swatches: { flexDirection: 'row', gap: 3 },
  swatch: { width: 14, height: 14, borderRadius: 7, borderWidth: StyleSheet.hairlineWidth },
});
