/*
 * Draws one row of a source list: a large pressable area with the number, icon and texts, and a
 * narrow info button beside it. A press on the area calls `onPress`, while a long press there and
 * a press on the info button both call `onPreview`, so the caller decides what each of them does.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import Info from 'lucide-react-native/icons/info';
import { StyleSheet, View } from 'react-native';
import { type CitationRecord, sourceOrigin } from '@/chat/messages/data/citations';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { SourceIcon } from './SourceIcon';
import { SourceNumber } from './SourceNumber';

type SourceItemProps = { citation: CitationRecord; onPress: () => void; onPreview: () => void };

export function SourceItem({ citation, onPress, onPreview }: SourceItemProps) {
  const { index, title, url, snippet } = citation;
  const { colors } = useTheme();
  const { text, formatNumber } = useCopy(getChatSecondaryCopy);
  // A citation with a link but no origin still gets the origin line, because the external-link
  // icon sits on it. With neither, the line is left out and adds no gap.
  const origin = sourceOrigin(citation);

  return (
    <View style={[styles.row, { borderTopColor: withAlpha(colors.border, 0.7) }]}>
      <Pressable
        accessibilityHint={text('citation.tapPreview')}
        onPress={onPress}
        onLongPress={onPreview}
        delayLongPress={300}
        feedback="highlight"
        style={styles.source}
      >
        <SourceNumber>{formatNumber(index)}</SourceNumber>
        <View style={styles.icon}>
          <SourceIcon citation={citation} />
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={1} size={14} lineHeight={19} weight="medium">
            {title}
          </Text>
          {origin || url ? (
            <View style={styles.origin}>
              <Text
                numberOfLines={1}
                size={12}
                lineHeight={16}
                color="mutedForeground"
                style={styles.originText}
              >
                {origin}
              </Text>
              {url ? <ExternalLink size={11} color={colors.mutedForeground} /> : null}
            </View>
          ) : null}
          {snippet ? (
            <Text numberOfLines={2} size={12.5} lineHeight={17} color="mutedForeground">
              {snippet}
            </Text>
          ) : null}
        </View>
      </Pressable>
      {/* A long press isn't possible with a keyboard. */}
      <Pressable
        accessibilityLabel={`${text('context.preview')}: ${title}`}
        onPress={onPreview}
        feedback="highlight"
        style={styles.preview}
      >
        <Info size={15} color={withAlpha(colors.mutedForeground, 0.8)} />
      </Pressable>
    </View>
  );
}

/**
 * `source` and `texts` take the free width, so long texts are cut before the 44-wide info button.
 * The first line is aligned by fixed sizes, not by centring the row, which may grow with a
 * snippet: the 22-high number and icon box start at 11 and have their middle at 22, and the
 * 15-high info icon starts at 14 and has its middle at 21.5. Change these values together.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth },
  source: { flex: 1, flexDirection: 'row', gap: 10, minHeight: 48, paddingStart: 12, paddingVertical: 11 },
  icon: { height: 22, justifyContent: 'center' },
  texts: { flex: 1, gap: 2, paddingTop: 1 },
  origin: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  originText: { flexShrink: 1 },
  preview: { width: 44, alignItems: 'center', paddingTop: 14 },
});
