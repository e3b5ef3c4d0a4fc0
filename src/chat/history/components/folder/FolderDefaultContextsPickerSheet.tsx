/*
 * Renders a bottom sheet in which the user searches the selectable contexts and ticks the ones a
 * folder hands to its new chats. The selection isn't kept here: it comes in as `selectedProjects`,
 * and a change goes out through `onChange` as a complete new array, which the parent must pass
 * back before the checkboxes, chips and count can change. Taps on a row, a chip or the clear
 * button all end in `report`, which either passes the new selection on or shows that it was
 * refused. The sheet's own state is just the search text and that refusal.
 */
import Check from 'lucide-react-native/icons/check';
import Database from 'lucide-react-native/icons/database';
import Globe from 'lucide-react-native/icons/globe';
import Users from 'lucide-react-native/icons/users';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { makeSelectedProjectKey, type SelectedProject } from '@/chat/data/chatScope';
import { getChatLibraryCopy } from '@/chat/history/chatLibrary.copy';
import {
  includesContext,
  MAX_FOLDER_DEFAULT_CONTEXTS,
  searchContexts,
  toggleContext,
  withoutContext,
} from '@/chat/history/data/defaultContexts';
import { useShareLabels } from '@/contexts/components/useShareLabels';
import { getContextSelectorCopy } from '@/contexts/contextSelector.copy';
import { CONTEXT_COLOR } from '@/contexts/data/contextRecord';
import { useSelectableContexts } from '@/contexts/data/selectableContexts';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { getListCopy } from '@/ui/list/list.copy';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetList } from '@/ui/sheet/SheetList';
import { ListLabel, LoadFailure, useFormatCount } from '../ChatListParts';
import { FolderContextChips } from './FolderContextChips';
import { PICKER_SHEET } from './pickerSheet';

type Props = {
  isOpen: boolean;
  onClose: () => void;
  /**
   * Also feeds the count in the description: three selected contexts out of five are shown as
   * "3/5".
   */
  selectedProjects: SelectedProject[];
  /**
   * Receives the whole new selection, not the difference. It isn't called when a context is
   * refused because the selection is full.
   */
  onChange: (selection: SelectedProject[]) => void;
};

/**
 * Colours the notice about the limit, with a stronger opacity for its border than for its
 * background.
 */
const AMBER = '#f59e0b';

/** Lets the user select the contexts that every new chat of a folder gets. */
export function FolderDefaultContextsPickerSheet({
  isOpen,
  onClose,
  selectedProjects: selection,
  onChange,
}: Props) {
  const { t } = useLocalization();
  const { folderDefaults } = useCopy(getChatLibraryCopy);
  const { formatNumber } = useCopy(getIosChatSurfacesCopy);
  const { loadFailed } = useCopy(getListCopy);
  // The same object supplies the contexts to search, tells `SheetList` about the state of the
  // request and offers the `refetch` behind the retry button.
  const source = useSelectableContexts();
  const [searchText, setSearchText] = useState('');
  // Stays true until the next accepted change. Removing a context therefore hides the notice,
  // while typing in the search field leaves it visible.
  const [wasRefused, setRefused] = useState(false);
  const limit = formatNumber(MAX_FOLDER_DEFAULT_CONTEXTS);

  /** `next` is null if no more contexts can be selected. */
  function report(next: SelectedProject[] | null) {
    // Compares with null on purpose, because the clear button reports an empty array, which is a
    // valid selection. With five contexts selected, tapping a sixth makes `toggleContext` return
    // null: the notice appears, the device vibrates as a warning and the parent hears nothing.
    setRefused(next === null);
    if (next) onChange(next);
    else haptics.warning();
  }

  // The chips show the whole selection whatever the search text is, so a context that the search
  // hides from the list below can still be removed here. The label, the clear button and the chips
  // disappear together when nothing is selected.
  const header = (
    <View style={styles.header}>
      <SearchField
        autoFocusOnDesktop
        value={searchText}
        onChangeText={setSearchText}
        placeholder={t('composerTools.searchContexts')}
      />
      {selection.length > 0 && (
        <View>
          <Row>
            <ListLabel style={styles.fill}>{t('composerTools.selected')}</ListLabel>
            <Button
              variant="plain"
              size="small"
              label={t('composerTools.clearAll')}
              haptic="lightImpact"
              onPress={() => report([])}
              style={styles.clear}
            />
          </Row>
          <FolderContextChips
            look="picked"
            contexts={selection}
            onRemove={(id) => report(withoutContext(selection, id))}
          />
        </View>
      )}
      {wasRefused && (
        <Text role="alert" size={13} align="start" style={styles.notice}>
          {folderDefaults.limitReached(limit)}
        </Text>
      )}
    </View>
  );

  // Serves both for a first load that failed and for a failed refresh, so the two look the same
  // and retry in the same way.
  const failure = <LoadFailure title={loadFailed} onRetry={source.refetch} />;
  return (
    <BottomSheet
      {...PICKER_SHEET}
      visible={isOpen}
      onClose={onClose}
      icon={<Database size={20} color={CONTEXT_COLOR} />}
      title={folderDefaults.defaultContexts}
      description={t('composerTools.selectedCount', { count: `${formatNumber(selection.length)}/${limit}` })}
      header={header}
      scrolls={false}
    >
      <SheetList
        data={searchContexts(source.contexts, searchText)}
        source={source}
        keyExtractor={makeSelectedProjectKey}
        gap={2}
        renderItem={({ item: context }) => (
          <Candidate
            context={context}
            isSelected={includesContext(selection, context)}
            onPress={() => report(toggleContext(selection, context))}
          />
        )}
        loading={<EmptyState icon={Database} title={folderDefaults.loadingContexts} />}
        failed={failure}
        refreshFailed={failure}
        empty={
          <EmptyState
            icon={Database}
            title={t(searchText ? 'composerTools.noMatchingContexts' : 'composerTools.noContexts')}
          />
        }
      />
    </BottomSheet>
  );
}

type CandidateProps = { context: SelectedProject; isSelected: boolean; onPress: () => void };

/**
 * Draws one context as a checkbox row. It holds no selection state of its own: a tap only calls
 * `onPress`, and the tick appears once the parent passes a selection that includes this context.
 * After a refused tap the row therefore stays unticked.
 */
function Candidate({ context, isSelected, onPress }: CandidateProps) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const { documentCount } = useCopy(getContextSelectorCopy);
  const counted = useFormatCount();
  // The hook returns a lookup function, which is called with the context's id. A label leads to a
  // badge with the people icon, but a community context shows the globe and its own text instead,
  // even if it has a label too.
  const shareLabel = useShareLabels()(context.id);

  // The accessibility label is the name alone. The role and `selected` tell a screen reader what
  // the tick and the tint show on the screen.
  return (
    <Pressable
      role="checkbox"
      selected={isSelected}
      accessibilityLabel={context.name}
      haptic="lightImpact"
      feedback={isSelected ? 'fade' : 'highlight'}
      onPress={onPress}
      style={[styles.row, isSelected && styles.tinted]}
    >
      <Row gap={12}>
        <View
          style={[
            styles.box,
            isSelected ? styles.checked : { borderColor: withAlpha(colors.mutedForeground, 0.5) },
          ]}
        >
          {isSelected && <Check size={14} color="#fff" />}
        </View>
        <Text size={20} scaled={false} align="center" style={styles.icon}>
          {context.icon}
        </Text>
        <View style={styles.fill}>
          <Row gap={6}>
            <Text weight="medium" numberOfLines={1} style={styles.name}>
              {context.name}
            </Text>
            {(context.isCommunity || shareLabel) && (
              <Row gap={4} style={[styles.badge, { backgroundColor: colors.muted }]}>
                <Icon source={context.isCommunity ? Globe : Users} size={10} color="mutedForeground" />
                <Text size={10} weight="medium" color="mutedForeground">
                  {context.isCommunity ? t('composerTools.community') : shareLabel}
                </Text>
              </Row>
            )}
          </Row>
          <Text size={12} color="mutedForeground" align="start">
            {counted(documentCount, context.documentCount)}
          </Text>
        </View>
      </Row>
    </Pressable>
  );
}

/**
 * `fill` gives the text column the width that the box and the icon leave over, and `flexShrink` on
 * `name` lets a long name be cut to one line instead of pushing the badge out of the row. `box`
 * has a fixed size and border width and `checked` changes only colours, so ticking a row doesn't
 * move its content.
 */
const styles = StyleSheet.create({
  header: { gap: 6 },
  fill: { flex: 1 },
  clear: { paddingHorizontal: 4 },
  notice: {
    padding: 10,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: withAlpha(AMBER, 0.4),
    backgroundColor: withAlpha(AMBER, 0.14),
  },
  row: { paddingHorizontal: 12, paddingVertical: 10, borderRadius: 14 },
  tinted: { backgroundColor: withAlpha(CONTEXT_COLOR, 0.1) },
  box: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    borderWidth: 1.5,
  },
  checked: { backgroundColor: CONTEXT_COLOR, borderColor: CONTEXT_COLOR },
  icon: { minWidth: 26 },
  name: { flexShrink: 1 },
  badge: { paddingHorizontal: 6, paddingVertical: 2, borderRadius: 999 },
});
