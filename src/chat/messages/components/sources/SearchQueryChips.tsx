/*
 * Shows the searches behind a reply as quoted chips under a caption with their count. Each query
 * is first reduced to one short line, and blank ones are dropped, so the caption counts only what
 * is shown.
 */
import Search from 'lucide-react-native/icons/search';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { shorten } from '@/services/shorten';
import { Card } from '@/ui/Card';
import { Text } from '@/ui/controls/Text';
import { IconTile } from '@/ui/IconTile';
import { Tag } from '@/ui/Tag';

const LONGEST_QUERY = 96;

/** Returns the query on a single line. Empty if it contains only spaces. */
function truncateQuery(query: string) {
  // Line breaks and tabs become single spaces, so a query of several lines fits a chip.
  const text = query.replace(/\s+/g, ' ').trim();
  // A cut right after a word can leave a space before the ellipsis: "low water …" becomes "low
  // water…".
  return shorten(text, LONGEST_QUERY).replace(/ …$/, '…');
}

const quote = (query: string) => `“${query}”`;

export function SearchQueryChips({ queries }: { queries: string[] }) {
  const copy = useCopy(getIosChatChromeCopy);
  const { width } = useWindowDimensions();
  // Filtering follows the trimming, so a query of only spaces is already empty here. From "tides"
  // and "  ", one chip remains.
  const shown = queries.map(truncateQuery).filter(Boolean);
  if (shown.length === 0) return null;

  // A chip may take 58% of the window, but never gets a limit below 140. A width of 390 gives 226,
  // while 200 would give 116 and so gets 140.
  const maxWidth = Math.max(140, Math.floor(0.58 * width));
  return (
    <Card tint="primary" style={styles.box}>
      <IconTile icon={Search} color="primary" size={28} iconSize={14} />
      <View style={styles.column}>
        <Text color="mutedForeground" style={typography.caption}>
          {copy.searchedQueries(shown.length)}
        </Text>
        <View style={styles.chips}>
          {shown.map((query, index) => (
            <Tag
              // biome-ignore lint/suspicious/noArrayIndexKey: the same search may have run twice.
              key={index}
              label={quote(query)}
              labelProps={{ size: 12.5, weight: 'regular', color: 'foreground', style: { maxWidth } }}
            />
          ))}
        </View>
      </View>
    </Card>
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
  box: { flexDirection: 'row', padding: 10, marginBottom: 12, borderWidth: 0 },
  column: { flex: 1, gap: 6, paddingTop: 2 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
