/*
 * Shows one page at a time in a bottom sheet: a first page, from which the user gets to the modes,
 * the contexts and the recipes. The outer component deals with visibility and the keyboard, and
 * passes the other props on unchanged. `Pages` remembers the current page and loads the lists; the
 * first page moves forward through `setPage`, and the header of the others leads back. The choices
 * themselves go to the callbacks and elements in the props, so closing the sheet has nothing to
 * save.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import X from 'lucide-react-native/icons/x';
import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSelectableContexts } from '@/contexts/data/selectableContexts';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useMeetingChoices } from '@/meetings/data/meetings';
import { getModeLabelsCopy } from '@/models/modes/modeLabels.copy';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';
import { SheetHeader } from '@/ui/sheet/BottomSheet';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { getComposerToolsSheetCopy } from '../composerToolsSheet.copy';
import type { ComposerToolsSheetProps, ToolsPage } from '../data/toolsSheet.types';
import { ContextPage, useContextSearch } from './ContextPage';
import { RecipesPage, useOfferedRecipes } from './RecipesPage';
import { RootPage } from './RootPage';

/** The sheet behind the composer's "+": files, contexts, recipes and settings for the next message. */
export function ComposerToolsSheet({ visible, onClose, ...pages }: ComposerToolsSheetProps) {
  const { t } = useLocalization();
  // Acts on opening only. Later the keyboard may come back for a search, so this mustn't run on
  // each render.
  useEffect(() => {
    if (visible) Keyboard.dismiss();
  }, [visible]);

  return (
    <SheetFrame
      visible={visible}
      onClose={onClose}
      label={t('quickStart.toolsTab')}
      avoidKeyboard
      // Each page sets its own height.
      managesHeight={false}
    >
      {/* The pages begin anew when the sheet has been closed, or is to show another page. */}
      <Pages key={pages.initialView} {...pages} />
    </SheetFrame>
  );
}

/**
 * A component of its own, so that a new `key` throws away its page and search together.
 */
function Pages(props: Omit<ComposerToolsSheetProps, 'visible' | 'onClose'>) {
  const { initialView = 'root', typedSearch = '', turn, modeList, sources, recipes, destinations } = props;
  const { t } = useLocalization();
  const modeCopy = useCopy(getModeLabelsCopy);
  // `initialView` only counts on the first render. A later value takes effect because it is also
  // the `key`, which mounts this component anew.
  const [page, setPage] = useState<ToolsPage>(initialView);
  // Loaded here, so that the lists are ready, and a search survives a return to the first page.
  const contexts = useSelectableContexts();
  // These hooks have to stay above the early return for the first page: React needs the same hooks
  // in the same order on every render.
  const meetings = useMeetingChoices();
  const offeredRecipes = useOfferedRecipes();
  // Told whether its page is showing, as it also runs while another one is.
  const search = useContextSearch(page === 'context', typedSearch);

  // The first page has its own header, as there is nothing to go back to.
  if (page === 'root') {
    return (
      <>
        <SheetHeader title={t('quickStart.toolsTab')} />
        <RootPage
          turn={turn}
          scope={sources.scope}
          destinations={destinations}
          onChoose={recipes.onChoose}
          onOpenPage={setPage}
        />
      </>
    );
  }

  // The first page has returned by now, so `page` can only be one of these three keys. A new page
  // needs a title here and a branch below.
  const titles = { mode: modeCopy.title, context: t('sidebar.context'), recipes: t('navigation.recipes') };
  return (
    <>
      <PageHeader title={titles[page]} hasDone={page === 'context'} onBack={() => setPage('root')} />
      {page === 'mode' && <View style={styles.modes}>{modeList}</View>}
      {page === 'context' && (
        <ContextPage {...sources} search={search} contexts={contexts} meetings={meetings} />
      )}
      {page === 'recipes' && <RecipesPage {...recipes} offered={offeredRecipes} typedSearch={typedSearch} />}
    </>
  );
}

/**
 * With `hasDone`, a "Done" button takes the place of the X. Both just call `close`; "Done"
 * confirms nothing more.
 */
function PageHeader({ title, hasDone, onBack }: { title: string; hasDone: boolean; onBack: () => void }) {
  const { t } = useLocalization();
  const copy = useCopy(getComposerToolsSheetCopy);
  // "Back" points to where a line of text begins, which is the right in a right-to-left language.
  const { isRtl } = useReadingDirection();
  // `Pages` gets no `onClose`, so the header closes the sheet through the sheet's own actions.
  const { close } = useSheetActions();

  return (
    <Row gap={4} style={styles.header}>
      <IconButton
        icon={isRtl ? ChevronRight : ChevronLeft}
        label={t('actions.back')}
        haptic="selection"
        onPress={onBack}
      />
      <View style={styles.titles}>
        <Text size={11} color="mutedForeground" align="start">
          {copy.composer}
        </Text>
        <Text role="heading" size={21} weight="serif" align="start">
          {title}
        </Text>
      </View>
      {hasDone ? (
        <Button
          size="small"
          pill
          label={copy.done}
          haptic="lightImpact"
          onPress={close}
          style={styles.done}
        />
      ) : (
        <IconButton icon={X} label={t('actions.close')} color="mutedForeground" onPress={close} />
      )}
    </Row>
  );
}

/**
 * `titles` takes the spare width, which pushes the last button to the edge. `modes` may shrink,
 * which views don't do by default in React Native; otherwise a long list could outgrow the sheet.
 */
const styles = StyleSheet.create({
  header: { paddingHorizontal: 8, paddingBottom: 10 },
  titles: { flex: 1 },
  done: { marginHorizontal: 8 },
  modes: { flexShrink: 1, paddingHorizontal: 8 },
});
