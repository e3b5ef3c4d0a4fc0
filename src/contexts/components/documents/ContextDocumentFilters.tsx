/*
 * Shows the search field and the status chips above a list of documents. It holds no state of its
 * own: the query and the filter come in as props, and an edit to either goes out through
 * `onChange` as a complete new search. The counts only affect how chips look and whether they
 * appear; the filtering itself happens elsewhere.
 */
import { contextScreenTexts } from '@/contexts/contextScreenTexts.copy';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { DOCUMENT_FILTERS, type DocumentFilter } from '@/contexts/data/documents/contextDocuments';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Chip } from '@/ui/controls/Chip';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

export type DocumentSearch = { query: string; filter: DocumentFilter };

type Props = DocumentSearch & {
  onChange: (search: DocumentSearch) => void;
  /**
   * A missing or null count means that the number isn't known, so the chip stays visible without
   * one. Zero is a known number and can hide the chip.
   */
  counts: Partial<Record<DocumentFilter, number | null>>;
  isLoadingAll: boolean;
};

/**
 * These English words are the keys that `ui` translates. A filter added to DOCUMENT_FILTERS needs
 * an entry here too.
 */
const LABELS = { all: 'All', ready: 'Ready', processing: 'Processing', failed: 'Failed' } as const;
const NOT_CHOSEN = { fill: 'muted', color: 'mutedForeground' };

/** A filter that is known to have no documents is hidden, except for "All" and the chosen one. */
export function ContextDocumentFilters({ query, filter, onChange, counts, isLoadingAll }: Props) {
  const ui = useIosUiCopy(contextScreenTexts);
  const { text } = useCopy(getContextDetailCopy);
  const { searchDocuments } = useCopy(getIosSurfaceLabelsCopy).contexts;
  const { primary } = useTheme().colors;
  const chosen = {
    fill: withAlpha(primary, 0.14),
    color: 'primary',
    style: { borderColor: withAlpha(primary, 0.4) },
  };

  const { formatNumber } = useLocalization();

  // Both callbacks send the unchanged half along, so typing keeps the filter and choosing a chip
  // keeps the query.
  return (
    <>
      <SearchField
        placeholder={searchDocuments}
        accessibilityLabel={searchDocuments}
        value={query}
        onChangeText={(typed) => onChange({ query: typed, filter })}
      />
      <Row gap={8} style={{ flexWrap: 'wrap' }}>
        {DOCUMENT_FILTERS.map((key) => {
          const [label, count] = [ui(LABELS[key]), counts[key]];
          // With counts of { ready: 3, failed: 0 }, "Ready 3" is shown and "Failed" is hidden,
          // unless it is the chosen filter. Hiding the chosen chip would leave the user without a
          // sign of why the list is empty.
          if (count === 0 && key !== 'all' && key !== filter) return null;
          // A count of 0 on a chip that stays is left out of the visible label but is still read
          // aloud, as in "All, 0".
          return (
            <Chip
              key={key}
              label={count ? `${label} ${formatNumber(count)}` : label}
              accessibilityLabel={count == null ? label : `${label}, ${formatNumber(count)}`}
              selected={key === filter}
              {...(key === filter ? chosen : NOT_CHOSEN)}
              onPress={() => onChange({ query, filter: key })}
            />
          );
        })}
        {isLoadingAll ? (
          <Text size={12} color="mutedForeground">
            {text('preview.loading')}
          </Text>
        ) : null}
      </Row>
    </>
  );
}
