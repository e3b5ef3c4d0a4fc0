/*
 * Shows one variable of a recipe message as text, a link, an image or a file. The detected kind
 * selects a component from a lookup table, and the four components take the same props, with the
 * defaults already filled in. Each has a small form for a chip and a larger one, and some shrink
 * further when docked above the composer.
 */
import File from 'lucide-react-native/icons/file';
import FileAudio from 'lucide-react-native/icons/file-headphone';
import FileImage from 'lucide-react-native/icons/file-image';
import FileVideo from 'lucide-react-native/icons/file-play';
import Link from 'lucide-react-native/icons/link';
import { StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { PrivateImage } from '@/media/components/PrivateImage';
import { usePrivateImages } from '@/media/components/usePrivateImages';
import type { RecipeMessageVariable } from '@/recipes/data/recipeMessageMetadata';
import {
  detectVariableType,
  getFileIconType,
  getFileName,
  toLocalTime,
  truncateValue,
  type ValueKind,
} from '@/recipes/data/recipeValues';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';

type VariableValueDisplayProps = {
  variable: RecipeMessageVariable;
  /** Whether the value has to fit into a chip. */
  isCompact?: boolean;
  /** Whether this is above the composer, where there is less space. */
  isDocked?: boolean;
  /** The chat of the message, which can renew the links of its images. */
  chatId?: string | null;
};

export function VariableValueDisplay({
  variable,
  isCompact = false,
  isDocked = false,
  chatId = null,
}: VariableValueDisplayProps) {
  // The capital letter matters, as JSX would take a lower-case tag for a built-in element. The
  // table is declared further down, but it is read while rendering, when the module has already
  // been evaluated.
  const Value = valueComponents[detectVariableType(variable)];
  return <Value variable={variable} isCompact={isCompact} isDocked={isDocked} chatId={chatId} />;
}

/**
 * `Required` removes the question marks, not the `null`: `chatId` can still be null here.
 */
type ValueProps = Required<VariableValueDisplayProps>;

/**
 * The hook sits inside a prop but runs on each render without a condition, as hooks must. Docked
 * sizes come last in the style arrays and so win: the thumbnail goes from 40 to 36, the image's
 * height from 120 to 100.
 */
const ImageValue = ({ variable, isCompact, isDocked, chatId }: ValueProps) => (
  <PrivateImage
    images={usePrivateImages(chatId)}
    url={variable.value}
    fit="cover"
    alt={variable.label || variable.name}
    style={
      isCompact
        ? [styles.thumbnail, isDocked && { width: 36, height: 36 }]
        : [styles.image, isDocked && { height: 100 }]
    }
  />
);

function TextValue({ variable, isCompact, isDocked }: ValueProps) {
  const { intlLocale } = useLocalization();
  // Converted before it is cut, so that the limit of 15 or 20 counts the characters that are shown
  // and not those that are stored.
  const value = toLocalTime(variable.value, intlLocale);
  return (
    <Text
      numberOfLines={isCompact ? 1 : 2}
      style={[isCompact ? typography.strong : typography.text, styles.shrinking]}
    >
      {isCompact ? truncateValue(value, isDocked ? 15 : 20) : value}
    </Text>
  );
}

function LinkValue({ variable: { value }, isCompact, isDocked }: ValueProps) {
  const { colors } = useTheme();
  // React Native doesn't shrink children by default. Without `shrinking`, a long link would run
  // out of the row instead of being cut at its end.
  return (
    <View style={styles.line}>
      <Link size={isCompact ? 11 : 14} color={colors.primary} />
      <Text
        numberOfLines={1}
        color="primary"
        style={[isCompact ? typography.small : typography.text, styles.shrinking]}
      >
        {isCompact ? truncateValue(value, isDocked ? 15 : 18) : value}
      </Text>
    </View>
  );
}

function FileValue({ variable, isCompact }: ValueProps) {
  const { colors } = useTheme();
  const copy = useCopy(getChatSecondaryCopy);
  const Icon = fileIcons[getFileIconType(variable.value, variable.mimeType)];
  // `look` comes after `styles.line` and replaces its gap of 6, with 4 in a pill and 10 in a box.
  const look = isCompact
    ? [styles.pill, { backgroundColor: colors.muted }]
    : [styles.box, { borderColor: colors.border }];
  return (
    <View style={[styles.line, look]}>
      <Icon size={isCompact ? 12 : 18} color={isCompact ? colors.mutedForeground : colors.primary} />
      <Text numberOfLines={1} style={[isCompact ? typography.small : typography.text, styles.shrinking]}>
        {getFileName(variable, copy.text('recipe.file'))}
      </Text>
    </View>
  );
}

/**
 * Typed over `ValueKind`, so that a new kind without a component fails to compile.
 */
const valueComponents: Record<ValueKind, (props: ValueProps) => React.ReactNode> = {
  text: TextValue,
  url: LinkValue,
  image: ImageValue,
  file: FileValue,
};

export const fileIcons = { image: FileImage, video: FileVideo, audio: FileAudio, file: File };

/**
 * `as const` keeps '600' a literal type. Widened to `string`, it wouldn't be accepted as a
 * `fontWeight`.
 */
const typography = {
  text: { fontSize: 14, lineHeight: 20 },
  strong: { fontSize: 12, fontWeight: '600' },
  small: { fontSize: 12 },
} as const;

/**
 * Widths include the padding. A pill of at most 72 loses 12 to padding, 12 to the icon and 4 to
 * the gap, which leaves 44 for the file name.
 */
const styles = StyleSheet.create({
  thumbnail: { width: 40, height: 40, borderRadius: 6, overflow: 'hidden' },
  image: { width: '100%', height: 120, borderRadius: 10, overflow: 'hidden' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, flexShrink: 1 },
  pill: { maxWidth: 72, gap: 4, paddingHorizontal: 6, paddingVertical: 3, borderRadius: 6 },
  box: { gap: 10, minHeight: 44, paddingHorizontal: 12, borderWidth: 1, borderRadius: 10 },
  shrinking: { flexShrink: 1 },
});
