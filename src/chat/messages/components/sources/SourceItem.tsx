import ExternalLink from 'lucide-react-native/icons/external-link';
import Info from 'lucide-react-native/icons/info';
import { Pressable, StyleSheet, View } from 'react-native';
import { type CitationRecord, sourceOrigin } from '@/chat/messages/data/citations';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { withAlpha } from '@/theme/colors';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';
import { useSurfaceTypography } from '@/theme/useSurfaceTypography';
import { SourceIcon } from './SourceIcon';
import { SourceNumber } from './SourceNumber';

type SourceItemProps = { citation: CitationRecord; onPress: () => void; onPreview: () => void };

export function SourceItem({ citation, onPress, onPreview }: SourceItemProps) {
  const { index, title, url, snippet } = citation;
  const { colors } = useTheme();
  const { locale } = useLocalization();
  const { text, formatNumber } = getChatSecondaryCopy(locale);
  const type = useSurfaceTypography(typography);
  const origin = sourceOrigin(citation);
  const pressedFill = { backgroundColor: withAlpha(colors.foreground, 0.05) };

  return (
    <View style={[styles.row, { borderTopColor: withAlpha(colors.border, 0.7) }]}>
      <Pressable
        role="button"
        accessibilityHint={text('citation.tapPreview')}
        onPress={onPress}
        onLongPress={onPreview}
        delayLongPress={300}
        style={({ pressed }) => [styles.source, pressed && pressedFill]}
      >
        <SourceNumber>{formatNumber(index)}</SourceNumber>
        <View style={styles.icon}>
          <SourceIcon citation={citation} />
        </View>
        <View style={styles.texts}>
          <DynamicText numberOfLines={1} style={[type.title, { color: colors.foreground }]}>
            {title}
          </DynamicText>
          {origin || url ? (
            <View style={styles.origin}>
              <DynamicText
                numberOfLines={1}
                style={[styles.originText, type.origin, { color: colors.mutedForeground }]}
              >
                {origin}
              </DynamicText>
              {url ? <ExternalLink size={11} color={colors.mutedForeground} /> : null}
            </View>
          ) : null}
          {snippet ? (
            <DynamicText numberOfLines={2} style={[type.snippet, { color: colors.mutedForeground }]}>
              {snippet}
            </DynamicText>
          ) : null}
        </View>
      </Pressable>
      {/* Nobody can press and hold with a keyboard. */}
      <Pressable
        role="button"
        aria-label={`${text('context.preview')}: ${title}`}
        onPress={onPreview}
        style={({ pressed }) => [styles.preview, pressed && pressedFill]}
      >
        <Info size={15} color={withAlpha(colors.mutedForeground, 0.8)} />
      </Pressable>
    </View>
  );
}

const typography = {
  title: { fontSize: 14, lineHeight: 19, fontWeight: '500' },
  origin: { fontSize: 12, lineHeight: 16 },
  snippet: { fontSize: 12.5, lineHeight: 17 },
} as const;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth },
  source: { flex: 1, flexDirection: 'row', gap: 10, minHeight: 48, paddingStart: 12, paddingVertical: 11 },
  icon: { height: 22, justifyContent: 'center' },
  texts: { flex: 1, gap: 2, paddingTop: 1 },
  origin: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  originText: { flexShrink: 1 },
  preview: { width: 44, alignItems: 'center', paddingTop: 14 },
});
