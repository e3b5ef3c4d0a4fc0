/*
 * Builds the effort sheet, which moves between five pages: the modes, exploring, editing, a picker
 * and a model's details. The state they share is in the session from `useSetupSession`. Its `page`
 * sets the height, the title and whether there is a way back, while `Body` picks the content from
 * the session's details, picker and view, in that order. `Body` shows no page until a bench has
 * loaded. During a save the sheet is locked, and the header's buttons are disabled.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { useHarnessBench } from '@/models/effort/data/harnessBench';
import { getEffortCopy } from '@/models/effort/effort.copy';
import { getModelSetupSheetCopy } from '@/models/effort/modelSetup.copy';
import type { EffortLevel } from '@/models/stores/effortDial';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { ListSpinner } from '@/ui/list/ListStates';
import { Row } from '@/ui/Row';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { SheetPage, SheetPages } from '@/ui/sheet/SheetPages';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { EditView } from './EditView';
import { ExploreView } from './ExploreView';
import { ModelFacts } from './ModelFacts';
import { ModesView } from './ModesView';
import { OptionPicker } from './OptionPicker';
import { type SetupSession, useSetupSession } from './useSetupSession';

type Props = {
  value: EffortLevel;
  onSelect: (level: EffortLevel) => void;
  onClose: () => void;
};

/** Lets the user choose the effort level, and see or change its models. The sheet is open while it is mounted. */
export function EffortSheet({ value, onSelect, onClose }: Props) {
  const session = useSetupSession(value, onSelect);
  const { title } = useCopy(getEffortCopy);
  const { saveFailed } = useCopy(getModelSetupSheetCopy);
  const { fontScale } = useTheme();
  const window = useWindowDimensions();
  // Grows with the user's text size, but never beyond the window: at a font scale of 1.5 it would
  // be 900, and in a window 800 high it is 800.
  const viewHeight = Math.min(600 * fontScale, window.height);
  const overlayHeight = 0.94 * window.height;
  // The first page gets no fixed height. The picker and the details take 94% of the window,
  // whatever the text size.
  const heights = {
    modes: undefined,
    explore: viewHeight,
    edit: viewHeight,
    picker: overlayHeight,
    details: overlayHeight,
  };
  // Undefined on the first page, where there is nothing to go back to. The backdrop handler below
  // uses this to tell the two cases apart.
  const goBack = session.page === 'modes' ? undefined : session.goBack;

  // The page is the key of `SheetPage`, so a change of page mounts a new `Body`. Its local state
  // is lost and starts again from the data that the query has by then; whatever must outlast a
  // page belongs in the session.
  return (
    <SheetFrame
      visible
      label={title}
      avoidKeyboard
      managesHeight={false}
      locked={session.isSaving}
      unsaved={session.edits !== null}
      onBack={goBack}
      // A press outside the sheet goes back, or closes the first page.
      onBackdropPress={() => {
        // During a save, a press outside must not leave the page that started it.
        if (!session.isSaving) goBack?.();
        // True lets the sheet close, which is only wanted on the first page.
        return !goBack;
      }}
      onClose={onClose}
      style={styles.sheet}
    >
      <SheetPages height={heights[session.page]}>
        <Header session={session} />
        {session.hasSaveFailed && (
          <Text role="alert" size={13} color="destructive" align="start" style={styles.failure}>
            {saveFailed}
          </Text>
        )}
        <SheetPage key={session.page}>
          <Body session={session} />
        </SheetPage>
      </SheetPages>
    </SheetFrame>
  );
}

function Header({ session }: { session: SetupSession }) {
  const copy = useCopy(getModelSetupSheetCopy);
  const effort = useCopy(getEffortCopy);
  // The back arrow points right in right-to-left languages.
  const reading = useReadingDirection();
  const { dismiss } = useSheetActions();
  const { page, picker, isSaving } = session;
  // The picker's title comes with its request. This object is built on every page, so `picker` can
  // be missing here.
  const titles = {
    modes: effort.title,
    explore: copy.exploreModels,
    edit: copy.editModels,
    picker: picker?.title,
    details: copy.modelDetails,
  };

  // On the first page, a narrow spacer replaces the back button and keeps the title off the edge.
  return (
    <Row style={styles.header}>
      {page === 'modes' ? (
        <View style={styles.indent} />
      ) : (
        <IconButton
          icon={reading.isRtl ? ArrowRight : ArrowLeft}
          label={copy.back}
          disabled={isSaving}
          onPress={session.goBack}
        />
      )}
      <Text role="heading" size={25} weight="serif" align="start" numberOfLines={1} style={styles.title}>
        {titles[page]}
      </Text>
      <IconButton
        icon={X}
        label={copy.closeSetup}
        color="mutedForeground"
        disabled={isSaving}
        onPress={dismiss}
      />
    </Row>
  );
}

function Body({ session }: { session: SetupSession }) {
  const { loadFailed, retry } = useCopy(getModelSetupSheetCopy);
  const { data, error, refetch } = useHarnessBench();
  // Shows the last bench (a level's models) until that of a new level has loaded.
  const [bench, setBench] = useState(data);
  // Setting state while rendering makes React render again at once with the new bench. The
  // comparison prevents an endless loop, and missing data leaves the last bench in place.
  if (data && data !== bench) setBench(data);
  const { details, picker, view, workingCopy } = session;

  // An error only takes over the page if there is no bench to show. If a later load fails, the
  // last bench stays in use.
  if (!bench && error)
    return (
      <ErrorState
        title={loadFailed}
        error={error}
        retryLabel={retry}
        onRetry={() => refetch()}
        style={styles.error}
      />
    );
  if (!bench) return <ListSpinner fillsScreen />;
  // The details and the picker are tested before `view`, because they cover it while it stays set.
  if (details) return <ModelFacts id={details} />;
  if (picker) return <OptionPicker request={picker} session={session} />;
  if (view === 'explore') return <ExploreView bench={bench} session={session} />;
  // The editor can't work without a working copy, so "edit" without one falls through to the
  // modes.
  if (view === 'edit' && workingCopy)
    return <EditView bench={bench} choices={workingCopy} session={session} />;
  // This page gets the stored setup, not the working copy, so it doesn't show unsaved edits as
  // saved.
  return <ModesView saved={bench.stored} session={session} />;
}

const styles = StyleSheet.create({
  sheet: { maxWidth: 600 },
  header: { paddingHorizontal: 8 },
  indent: { width: 12 },
  title: { flex: 1 },
  failure: { paddingHorizontal: 20, paddingBottom: 8 },
  error: { margin: 16 },
});
