/*
 * Lets the user try out a font before choosing it. A tap on a row only moves the highlight, and
 * the header previews that family; `onSelect` runs when the footer's button commits it. The
 * highlight and the query belong to one opening of the sheet, so an abandoned try doesn't carry
 * over to the next. The rows are the catalogue filtered by the query, preceded by the stored font
 * if the catalogue lacks it.
 */
import { View } from 'react-native';
import { getBrandPickerMobileCopy } from '@/brand-kit/brandPicker.copy';
import { Hint } from '@/brand-kit/components/fields';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { FONT_CATALOGUE, FONT_CATEGORY_LABELS, type FontEntry } from '@/brand-kit/data/fontCatalogue';
import { useGoogleFont } from '@/brand-kit/data/webFonts';
import { useCopy } from '@/i18n/useCopy';
import { normalizeForSearch } from '@/services/normalizeForSearch';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { Divider } from '@/ui/Divider';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { MenuRow } from '@/ui/sheet/MenuRow';
import { PickerActions } from './PickerActions';
import { useOpeningState } from './useOpeningState';

type Props = {
  visible: boolean;
  title: string;
  /**
   * The stored family. It starts out highlighted, and the button stays disabled until another one
   * is highlighted.
   */
  selected?: string;
  onClose: () => void;
  /**
   * Gets a family in the catalogue's spelling: the unlisted stored font equals `selected`, which
   * leaves the button disabled.
   */
  onSelect: (family: string) => void;
};

/**
 * Ignores case, so a stored `roboto` would match an entry `Roboto`. Without a second family the
 * right side is undefined, which equals no string.
 */
const isSame = (family: string, other?: string) => family.toLowerCase() === other?.toLowerCase();

export function FontPickerSheet({ visible, title, selected, onClose, onSelect }: Props) {
  const { text } = useCopy(getBrandKitCopy);
  // Both start anew whenever the sheet opens.
  const [highlighted, highlight] = useOpeningState([visible, title, selected], selected);
  const [query, setQuery] = useOpeningState([visible, title, selected], '');

  // An entry without a category, such as the unlisted stored font, gets an empty label.
  const labelOf = ({ category }: FontEntry) => (category ? text(FONT_CATEGORY_LABELS[category]) : '');
  // The stored font may be missing in the list: other clients offer more.
  const unlistedFont: FontEntry[] =
    selected && !FONT_CATALOGUE.some(({ family }) => isSame(family, selected)) ? [{ family: selected }] : [];
  // The query and the entries go through the same normalization; otherwise equal words could
  // differ in form and not match.
  const searchText = normalizeForSearch(query.trim());
  // The category counts by its key as well as by its label in the user's language, so either word
  // finds its fonts.
  const found = [...unlistedFont, ...FONT_CATALOGUE].filter((entry) =>
    normalizeForSearch(`${entry.family} ${entry.category ?? ''} ${labelOf(entry)}`).includes(searchText),
  );

  return (
    <BottomSheet
      avoidKeyboard
      visible={visible}
      title={title}
      onClose={onClose}
      header={
        <>
          <SearchField
            value={query}
            onChangeText={setQuery}
            placeholder={text('searchFonts')}
            accessibilityLabel={text('searchFonts')}
            clearLabel={text('clearSearch')}
          />
          {visible ? <FontPreview key={highlighted} family={highlighted} /> : null}
        </>
      }
      footer={
        <PickerActions
          label={text('useFont')}
          disabled={!highlighted || highlighted === selected}
          onCommit={() => highlighted && onSelect(highlighted)}
        />
      }
    >
      {found.map((entry) => (
        <MenuRow
          key={entry.family}
          label={entry.family}
          description={labelOf(entry)}
          selected={isSame(entry.family, highlighted)}
          onPress={() => highlight(entry.family)}
        />
      ))}
      {found.length === 0 ? (
        <Text role="status" size={14} color="mutedForeground" align="start" style={{ padding: 12 }}>
          {text('noFontsMatch', { query })}
        </Text>
      ) : null}
    </BottomSheet>
  );
}

/**
 * The sheet passes the family as the key too, so another family mounts a new preview instead of
 * reusing the state of the last one.
 */
function FontPreview({ family }: { family?: string }) {
  const { text } = useCopy(getBrandKitCopy);
  const { previewUnavailable } = useCopy(getBrandPickerMobileCopy);
  const { colors } = useTheme();
  // The text is rendered whatever the status is: loading adds a spinner beside the name, and an
  // error adds a hint below.
  const { loadedFamily, status } = useGoogleFont(family);
  return (
    <View style={{ gap: 6, paddingTop: 12 }}>
      <Text size={25} align="start" style={{ fontFamily: loadedFamily }}>
        {text(family ? 'sample' : 'pickFontPreview')}
      </Text>
      <Row gap={8}>
        <Text size={13} weight="medium" color="mutedForeground">
          {family ?? text('noFontSelected')}
        </Text>
        {status === 'loading' ? <ActivityIndicator size="small" color={colors.primary} /> : null}
      </Row>
      {status === 'error' ? <Hint>{previewUnavailable}</Hint> : null}
      <Divider />
    </View>
  );
}
