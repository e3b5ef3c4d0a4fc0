/*
 * Draws the list page of the model selector, with a title bar, the search field, the attachment
 * bar and the paged list. Catalogue and recent models go through buildSelectorEntries together
 * with the current filters, and come out as section headings and model rows. The page keeps no
 * filter state itself: the search bar, the menus and a long press report partial changes through
 * onChange, and the new state returns as props. A plain press on a row instead reports the model
 * and closes the sheet.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import X from 'lucide-react-native/icons/x';
import { Keyboard, StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { filterByCategory } from '@/models/data/catalogue';
import { useModels, useRecentModels } from '@/models/data/modelsFromInit';
import { getModeLabelsCopy } from '@/models/modes/modeLabels.copy';
import type { WaitingAttachment } from '@/models/selector/data/attachmentReadability';
import { buildSelectorEntries } from '@/models/selector/data/selectorEntries';
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import { haptics } from '@/services/device/system/haptics';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { PagedList } from '@/ui/list/PagedList';
import { Row } from '@/ui/Row';
import { DragAreaScrollView } from '@/ui/sheet/dragArea/SheetDragArea';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { AttachmentContextBar } from './AttachmentContextBar';
import { ModelPickerRow, ModelPickerSectionHeader } from './ModelPickerRow';
import { ModelPickerSearchBar } from './ModelPickerSearchBar';
import { SelectorMenus } from './SelectorMenus';
import { useSelectAndClose } from './useSelectAndClose';
import type { ChangeSelector, SelectorState } from './useSelectorState';

/**
 * The parent owns the state, so the filters outlive this page when the details replace it. The
 * selectedModel string is a routing id and is matched against openrouter_id, not id.
 */
type Props = {
  state: SelectorState;
  onChange: ChangeSelector;
  selectedModel: string;
  attachments: readonly WaitingAttachment[];
  onSelect: (model: ModelInfo) => void;
};

export function ModelListPage({ state, onChange, selectedModel, attachments, onSelect }: Props) {
  const { category, query, providers } = state;
  const copy = useCopy(getModelSelectorCopy);
  const catalogue = useModels();
  const models = catalogue.data ?? [];
  const recents = useRecentModels().data ?? [];
  // Only the first press counts. The hook keeps its flag in a ref that nothing clears, so another
  // choice needs a fresh mount of this page.
  const choose = useSelectAndClose(onSelect);
  const entries = buildSelectorEntries(
    { models, recents, attachments },
    { category, query, providers },
    copy,
  );
  // Picks the message for an empty list. Spaces alone are no filter: with a query of two spaces
  // and no providers this is false, so the user reads that there are no models, not that none
  // match.
  const isFiltered = !!query.trim() || providers.length > 0;

  // Setting detailed makes the parent swap this page for the details, and the search field goes
  // with it, so the keyboard is dismissed first. The change names one field only, so query,
  // category and providers are still there on the way back.
  const showDetails = (model: ModelInfo) => {
    haptics.lightImpact();
    Keyboard.dismiss();
    onChange({ detailed: model });
  };

  // The search bar is outside the body that holds the menus, so they open below it. In the list
  // key, category chat, query "gpt " and provider a give "chat,gpt,a". A different string mounts a
  // new list, but a space typed after the query doesn't change it.
  return (
    <>
      <Header />
      <ModelPickerSearchBar state={state} modelCount={models.length} onChange={onChange} />
      <View style={styles.body}>
        <AttachmentContextBar attachments={attachments} models={filterByCategory(models, category)} />
        <PagedList
          // Scrolls each new list to the top.
          key={[category, query.trim(), ...providers].join()}
          data={entries}
          source={catalogue}
          // `null`: shows nothing if a refresh fails.
          refreshFailed={null}
          keyExtractor={({ key }) => key}
          getItemType={({ kind }) => kind}
          renderScrollComponent={DragAreaScrollView}
          showsVerticalScrollIndicator={false}
          empty={
            <Text role="status" size={14} color="mutedForeground" align="center" style={styles.empty}>
              {isFiltered ? copy.selector.noMatches : copy.selector.noModels}
            </Text>
          }
          renderItem={({ item }) =>
            item.kind === 'section' ? (
              <ModelPickerSectionHeader entry={item} />
            ) : (
              <ModelPickerRow
                entry={item}
                isSelected={item.model.openrouter_id === selectedModel}
                onPress={choose}
                onLongPress={showDetails}
              />
            )
          }
        />
        <SelectorMenus state={state} models={models} onChange={onChange} />
      </View>
    </>
  );
}

/**
 * The breadcrumb and the cross both call the sheet's close, so going back to the modes means
 * leaving the selector.
 */
function Header() {
  const { selector } = useCopy(getModelSelectorCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy);
  const mode = useCopy(getModeLabelsCopy).title;
  // Back points to where reading starts, which is the right-hand side in a right-to-left language.
  const reading = useReadingDirection();
  const { close } = useSheetActions();

  return (
    <Row style={styles.header}>
      <View style={styles.titles}>
        <Row>
          <Button
            label={mode}
            accessibilityLabel={labels.models.backToModes}
            variant="plain"
            size="small"
            color="mutedForeground"
            weight="medium"
            textSize={12}
            icon={reading.isRtl ? ChevronRight : ChevronLeft}
            onPress={close}
            style={styles.breadcrumb}
          />
        </Row>
        <Text role="heading" size={28} weight="serifItalic" align="start" numberOfLines={1}>
          {selector.title}
        </Text>
      </View>
      <IconButton icon={X} label={selector.close} size={34} iconSize={18} fill="muted" onPress={close} />
    </Row>
  );
}

/**
 * The body takes the height that the header and search bar leave. The absolutely placed menus
 * measure their top and their 90% height limit against it.
 */
const styles = StyleSheet.create({
  header: { gap: 12, paddingHorizontal: 20, paddingBottom: 10 },
  titles: { flex: 1 },
  breadcrumb: { minHeight: 20, paddingHorizontal: 0, paddingVertical: 0, gap: 2, marginHorizontal: -3 },
  body: { flex: 1 },
  empty: { padding: 40 },
});
