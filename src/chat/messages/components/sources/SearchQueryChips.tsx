import Search from 'lucide-react-native/icons/search';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { shorten } from '@/services/shorten';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';

const LONGEST_QUERY = 96;

/** On one line; empty when there is nothing to see. */
function truncateQuery(query: string) {
  const text = query.replace(/\s+/g, ' ').trim();
  return shorten(text, LONGEST_QUERY).replace(/ …$/, '…');
}

const quote = (query: string) => `“${query}”`;

/** What the assistant searched for. */
export function SearchQueryChips({ queries }: { queries: string[] }) {
  const { colors } = useTheme();
  const copy = useCopy(getIosChatChromeCopy);
  const { width } = useWindowDimensions();
  const shown = queries.map(truncateQuery).filter(Boolean);
  if (shown.length === 0) return null;

  return (
    <View style={[styles.box, { backgroundColor: withAlpha(colors.primary, 0.06) }]}>
      <View style={[styles.tile, { backgroundColor: withAlpha(colors.primary, 0.12) }]}>
        <Search size={14} color={colors.primary} />
      </View>
      <View style={styles.column}>
        <Text color="mutedForeground" style={typography.caption}>
          {copy.searchedQueries(shown.length)}
        </Text>
        <View style={styles.chips}>
          {shown.map((query, index) => (
            <View
              // biome-ignore lint/suspicious/noArrayIndexKey: the same search may have run twice.
              key={index}
              style={[
                styles.chip,
                { backgroundColor: colors.card, borderColor: withAlpha(colors.border, 0.8) },
              ]}
            >
              <Text
                numberOfLines={1}
                size={12.5}
                lineHeight={17}
                style={{ maxWidth: Math.max(140, Math.floor(0.58 * width)) }}
              >
                {quote(query)}
              </Text>
            </View>
          ))}
        </View>
      </View>
    </View>
  );
}

const typography = {
  caption: {
    fontSize: 10.5,
    lineHeight: 14,
    fontWeight: '600',
    letterSpacing: 0.9,
    textTransform: 'uppercase',
  },
} as const;

const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: 10, padding: 10, borderRadius: 14, marginBottom: 12 },
  tile: { width: 28, height: 28, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
  column: { flex: 1, gap: 6, paddingTop: 2 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 999,
    paddingHorizontal: 10,
    paddingVertical: 4,
  },
});
