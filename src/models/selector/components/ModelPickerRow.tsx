/*
 * Draws the two kinds of entry in the model list: a section heading with its count, and a
 * pressable row for one model. Both get a finished entry and decide nothing about grouping or
 * order. The row derives its look from two independent facts, whether the model is selected and
 * whether it can read the waiting attachments. A model that can't read them is dimmed and carries
 * a note, but it still reacts to presses.
 */
import Ban from 'lucide-react-native/icons/ban';
import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { ProviderIcon } from '@/models/components/ProviderIcon';
import { formatContextLength } from '@/models/data/catalogue';
import type { ModelEntry, SectionEntry } from '@/models/selector/data/selectorEntries';
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';

/**
 * The count goes through formatNumber, so it follows the user's locale. An accented section
 * changes only the colour of its title, and the count stays muted.
 */
export function ModelPickerSectionHeader({ entry: { title, count, isAccent } }: { entry: SectionEntry }) {
  const { formatNumber } = useLocalization();
  const { colors } = useTheme();
  return (
    <Row style={styles.section}>
      <Text
        role="heading"
        size={11}
        weight="semiBold"
        color={isAccent ? 'primary' : 'mutedForeground'}
        style={styles.title}
      >
        {title}
      </Text>
      <Text testID="low-contrast-by-design" size={11} color={withAlpha(colors.mutedForeground, 0.7)}>
        {formatNumber(count)}
      </Text>
    </Row>
  );
}

/**
 * Both callbacks get the whole model, so the list can pass the same two functions to each row
 * instead of making new ones per item.
 */
type RowProps = {
  entry: ModelEntry;
  isSelected: boolean;
  onPress: (model: ModelInfo) => void;
  onLongPress: (model: ModelInfo) => void;
};

/** A long press shows the model's details. */
export function ModelPickerRow({ entry, isSelected, onPress, onLongPress }: RowProps) {
  const { model, readsAttachments, foreignCategory } = entry;
  const { colors } = useTheme();
  const { cannotReadNote } = useCopy(getModelSelectorCopy).attachments;
  const { modelDetailsHint } = useCopy(getIosSurfaceLabelsCopy).models;
  const { inOwnDigits } = useLocalization();
  const reading = useReadingDirection();
  // The digits are localized after formatting. The result serves both the visible text and the
  // spoken label, so the two can't differ.
  const contextLength = inOwnDigits(formatContextLength(model.context_length));
  // The empty string doubles as a flag: it hides the second line and the ban icon, and
  // filter(Boolean) drops it from the spoken label.
  const note = readsAttachments ? '' : cannotReadNote;
  // Shades of one theme colour, so the chip, context length, ban icon and note follow a theme
  // change together.
  const muted = (alpha: number) => withAlpha(colors.mutedForeground, alpha);

  // The spoken label joins only the parts that have text, so a missing context length or note
  // leaves no stray comma. A long press, the longpress accessibility action and onMenu all lead to
  // onLongPress, which gives people who can't hold a finger down the same way to the details.
  // Selection wins over the warning: a selected model that can't read the attachments shows the
  // check, not the ban icon, though its note remains.
  return (
    <Pressable
      accessibilityLabel={[model.name, contextLength, note].filter(Boolean).join(', ')}
      accessibilityHint={modelDetailsHint}
      accessibilityActions={[{ name: 'longpress', label: modelDetailsHint }]}
      onAccessibilityAction={({ nativeEvent }) =>
        nativeEvent.actionName === 'longpress' && onLongPress(model)
      }
      selected={isSelected}
      feedback="highlight"
      hitSlop={0}
      onPress={() => onPress(model)}
      onLongPress={() => onLongPress(model)}
      onMenu={() => onLongPress(model)}
      style={[
        styles.row,
        reading.row,
        { borderColor: colors.border },
        isSelected && { backgroundColor: withAlpha(colors.primary, 0.05) },
      ]}
    >
      <View style={[styles.rail, isSelected && { backgroundColor: colors.primary }]} />
      <View style={[styles.mark, !readsAttachments && styles.faint]}>
        <ProviderIcon provider={model.provider} size={22} />
      </View>
      <View style={styles.body}>
        <Row style={styles.line}>
          <Text
            testID={note ? 'low-contrast-by-design' : undefined}
            weight="medium"
            align="start"
            numberOfLines={1}
            color={withAlpha(colors.foreground, readsAttachments ? 1 : 0.45)}
            style={styles.name}
          >
            {model.name}
          </Text>
          {foreignCategory ? (
            <Text
              size={11}
              weight="medium"
              color="mutedForeground"
              style={[styles.chip, { backgroundColor: muted(0.14) }]}
            >
              {foreignCategory}
            </Text>
          ) : null}
          {contextLength ? (
            <Text
              testID="low-contrast-by-design"
              size={12}
              color={muted(readsAttachments ? 0.85 : 0.5)}
              numberOfLines={1}
            >
              {contextLength}
            </Text>
          ) : null}
          <View style={styles.state}>
            {isSelected ? <Check size={14} color={colors.primary} strokeWidth={3} /> : null}
            {!isSelected && note ? <Ban size={14} color={muted(0.55)} /> : null}
          </View>
        </Row>
        {note ? (
          <Text testID="low-contrast-by-design" size={11} color={muted(0.55)} align="start" numberOfLines={1}>
            {note}
          </Text>
        ) : null}
      </View>
      <View style={styles.end} />
    </Pressable>
  );
}

/**
 * The rail, the state box and the end spacer keep their width even when they show nothing, so
 * selecting a model recolours the row without moving its text. The rail, the mark and the mark's
 * margins take 3 + 46 + 2 × 4 = 57 points before the body starts. The state box is 14 points
 * square to match its icons.
 */
const styles = StyleSheet.create({
  section: { justifyContent: 'space-between', paddingHorizontal: 20, paddingTop: 18, paddingBottom: 6 },
  title: { letterSpacing: 0.8 },
  row: { minHeight: 52, alignItems: 'center', borderBottomWidth: StyleSheet.hairlineWidth },
  rail: { width: 3, alignSelf: 'stretch' },
  mark: { width: 46, alignItems: 'center', marginHorizontal: 4 },
  faint: { opacity: 0.4 },
  body: { flex: 1, gap: 2, paddingVertical: 8 },
  line: { gap: 8 },
  name: { flex: 1 },
  chip: { paddingHorizontal: 6, paddingVertical: 2, borderRadius: 6, overflow: 'hidden' },
  state: { width: 14, height: 14 },
  end: { width: 18 },
});
