/*
 * Shows the outline of a plan or an interview as a card, with the goal on top, if there is one,
 * and the items numbered from 1 below. An interview that is being answered elsewhere on the screen
 * shrinks to one line with the number of its questions, so that they don't stand there twice. Both
 * forms depend on the outline and the flag alone and keep no state of their own.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet, View } from 'react-native';
import { chatTexts } from '@/chat/chatTexts.copy';
import { formatLocaleNumber } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import type { PlanOutline } from '@/plans/data/planMarkers';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';

type PlanNoteProps = {
  plan: PlanOutline;
  /** The questions are being answered elsewhere on the screen. */
  isDocked: boolean;
};

/** What a reply plans or asks, to read; the cards that run a plan and take the answers will stand here. */
export function PlanNote({ plan: { kind, goal, items }, isDocked }: PlanNoteProps) {
  const { colors } = useTheme();
  const { intlLocale } = useLocalization();
  // Docking matters for interviews only: other kinds keep the full card even if `isDocked` is set.
  // The hooks must stay above this return, because `isDocked` may change while the component is
  // mounted and React needs the same hooks in the same order.
  if (kind === 'interview' && isDocked) return <DockedNote count={items.length} />;

  return (
    <View style={[styles.card, { backgroundColor: colors.card, borderColor: withAlpha(colors.border, 0.8) }]}>
      {goal ? (
        <Text lineHeight={21} weight="semiBold">
          {goal}
        </Text>
      ) : null}
      {items.map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an item has nothing but its place.
        <View key={index} style={styles.item}>
          <Text size={14} lineHeight={20} color="primary">
            {formatLocaleNumber(intlLocale, index + 1)}
          </Text>
          <Text size={14} lineHeight={20} style={styles.text}>
            {item}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * One question has a text of its own, and other counts fill the template: 3 gives “3 quick
 * questions”, with the 3 written in the digits of the locale.
 */
function DockedNote({ count }: { count: number }) {
  const { colors } = useTheme();
  const text = useIosUiCopy(chatTexts);
  const { intlLocale } = useLocalization();
  return (
    <View style={styles.docked}>
      <Sparkles size={14} color={colors.primary} />
      <Text numberOfLines={1} size={14} lineHeight={20} color="mutedForeground" style={styles.text}>
        {count === 1
          ? text('1 quick question — answer below')
          : text('{{p0}} quick questions — answer below', { p0: formatLocaleNumber(intlLocale, count) })}
      </Text>
    </View>
  );
}

/**
 * `text` may shrink, so a long item wraps beside its number and a long docked line is cut off
 * beside its icon, instead of running out of the row.
 */
const styles = StyleSheet.create({
  card: { gap: 8, padding: 14, borderWidth: StyleSheet.hairlineWidth, borderRadius: 14, marginBottom: 12 },
  item: { flexDirection: 'row', gap: 8 },
  text: { flexShrink: 1 },
  docked: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 12 },
});
