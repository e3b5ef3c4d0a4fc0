/*
 * Shows a reply's citations under a header with their count, whose icon and label depend on the
 * kinds of sources. Pressing the header expands the rows. From a row, a press opens the source
 * directly, while the preview callback puts the record into state, which opens the sheet.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import FileText from 'lucide-react-native/icons/file-text';
import Globe from 'lucide-react-native/icons/globe';
import Mic from 'lucide-react-native/icons/mic';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CitationRecord } from '@/chat/messages/data/citations';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { CitationPreviewSheet } from './CitationPreviewSheet';
import { openCitation } from './openCitation';
import { SourceItem } from './SourceItem';

/** Lists the sources of a reply. Collapsed until the user opens it. */
export function CitationSourceList({ citations }: { citations: CitationRecord[] }) {
  const { colors } = useTheme();
  const copy = useCopy(getChatSecondaryCopy);
  const [isExpanded, setExpanded] = useState(false);
  // Doubles as the open state of the sheet: a record shows it, and null closes it.
  const [previewed, setPreviewed] = useState<CitationRecord | null>(null);
  // Has to come after the hooks, which must run in the same order even when an empty list gets its
  // first source.
  if (citations.length === 0) return null;

  // Computed from the whole list on each render, so the header changes if a source of another kind
  // is added.
  const { icon: Icon, label } = headerOf(citations);

  const open = (citation: CitationRecord) => {
    haptics.lightImpact();
    openCitation(citation);
  };

  return (
    <View style={[styles.list, { backgroundColor: colors.card, borderColor: withAlpha(colors.border, 0.8) }]}>
      <Pressable
        expanded={isExpanded}
        onPress={() => {
          haptics.lightImpact();
          setExpanded(!isExpanded);
        }}
        style={styles.header}
      >
        <Icon size={15} color={colors.mutedForeground} />
        <Text numberOfLines={1} size={13.5} lineHeight={18} weight="medium" style={styles.label}>
          {copy.text(label, { count: copy.formatNumber(citations.length) })}
        </Text>
        <ChevronDown
          size={16}
          color={colors.mutedForeground}
          style={{ transform: [{ rotate: isExpanded ? '180deg' : '0deg' }] }}
        />
      </Pressable>
      {isExpanded &&
        citations.map((citation) => (
          <SourceItem
            key={citation.index}
            citation={citation}
            onPress={() => open(citation)}
            onPreview={() => {
              haptics.mediumImpact();
              // The sheet is a sibling of the rows and not part of one, so a single sheet serves
              // the whole list.
              setPreviewed(citation);
            }}
          />
        ))}
      <CitationPreviewSheet citation={previewed} onClose={() => setPreviewed(null)} />
    </View>
  );
}

/**
 * Expects a list with entries: every() is true for an empty one, which would be labelled as
 * meetings. The component returns before that can happen.
 */
function headerOf(citations: CitationRecord[]) {
  // Meetings are tested first, so records that are both meetings and documents count as meetings.
  if (citations.every(({ isMeeting }) => isMeeting)) {
    return { icon: Mic, label: 'citation.meetingSources' } as const;
  }
  if (citations.every(({ isDocument }) => isDocument)) {
    return { icon: FileText, label: 'citation.documentSources' } as const;
  }
  // Reached by any mix, for example one document and one web page, and by plain web pages.
  return { icon: Globe, label: 'citation.sources' } as const;
}

/**
 * The clipped overflow keeps the rows inside the rounded corners when the list is expanded.
 */
const styles = StyleSheet.create({
  list: { borderWidth: StyleSheet.hairlineWidth, borderRadius: 14, overflow: 'hidden', marginTop: 12 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 12 },
  label: { flex: 1 },
});
