/*
 * Draws a row of chips, one for each context of a folder, with a button to remove it. Each chip
 * looks up its context among the selectable ones, so a new name or number of documents shows
 * without saving the folder again. `look` switches the colours, how names are shortened and how
 * the documents are counted.
 */
import X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { makeSelectedProjectKey, type SelectedProject } from '@/chat/data/chatScope';
import { isSameContext, shortenName } from '@/chat/history/data/defaultContexts';
import { CONTEXT_COLOR } from '@/contexts/data/contextRecord';
import { useSelectableContexts } from '@/contexts/data/selectableContexts';
import { getIosChatChromeCopy } from '@/i18n/chatChrome.copy';
import { useCopy } from '@/i18n/useCopy';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { SideScroll } from '@/ui/SideScroll';

type Props = {
  contexts: SelectedProject[];
  /** "saved" on the folder's page, "picked" in the picker. */
  look: 'saved' | 'picked';
  /**
   * Gets the id of the context; the caller changes the list.
   */
  onRemove: (id: string) => void;
};

export function FolderContextChips({ contexts, look, onRemove }: Props) {
  const { colors } = useTheme();
  const { documents, removeItem } = useCopy(getIosChatChromeCopy);
  // A context that is not found here, for example before the list has loaded, falls back to its
  // saved copy.
  const known = useSelectableContexts().contexts;
  const isPicked = look === 'picked';
  const surface = isPicked
    ? { backgroundColor: withAlpha(CONTEXT_COLOR, 0.1), borderColor: withAlpha(CONTEXT_COLOR, 0.3) }
    : { backgroundColor: colors.card, borderColor: colors.border };

  return (
    <SideScroll inset={20} nestedScrollEnabled contentContainerStyle={styles.chips}>
      {contexts.map((context) => {
        // The list was saved with the folder, and the context may have changed since.
        const { id, icon, name, documentCount } = known.find((one) => isSameContext(one, context)) ?? context;
        // The key comes from the saved entry and not from the one looked up, so it stays the same
        // when the current record arrives. Documents are left out at 0. A picked chip shortens the
        // name itself, while a saved one is cut off by its maximum width; the remove label has the
        // full name in both.
        return (
          <Row key={makeSelectedProjectKey(context)} gap={6} style={[styles.chip, surface]}>
            {icon ? <Text size={13}>{icon}</Text> : null}
            <Text size={13} weight="medium" numberOfLines={1} style={!isPicked && styles.name}>
              {isPicked ? shortenName(name) : name}
            </Text>
            {documentCount > 0 && (
              <Text size={11} color="mutedForeground">
                {isPicked ? documents(documentCount) : documentCount}
              </Text>
            )}
            <IconButton
              removesItem
              icon={X}
              size={24}
              iconSize={14}
              color="mutedForeground"
              label={removeItem(name)}
              onPress={() => onRemove(id)}
            />
          </Row>
        );
      })}
    </SideScroll>
  );
}

/**
 * A radius far above half the height gives the chip fully round ends, and `name` limits the text
 * alone, so the number and the button stay visible.
 */
const styles = StyleSheet.create({
  chips: { gap: 8, paddingVertical: 5 },
  chip: {
    minHeight: 34,
    paddingStart: 12,
    paddingEnd: 6,
    borderRadius: 999,
    borderWidth: StyleSheet.hairlineWidth,
  },
  name: { maxWidth: 130 },
});
