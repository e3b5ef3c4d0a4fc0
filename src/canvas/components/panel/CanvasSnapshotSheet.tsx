/*
 * Lists the saved versions of a chat's canvas by day and restores the one that is pressed. The
 * loaded snapshots are filtered by type and by deleted document, grouped into days, then flattened
 * into one list in which headings and snapshots alternate as rows. One restore runs at a time, and
 * the sheet closes after it succeeds. Loading, failure and emptiness are handled by the list from
 * the query it receives.
 */
import Clock from 'lucide-react-native/icons/clock';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import { restoreVersion } from '@/canvas/data/panel/restoreVersion';
import { groupByDay } from '@/canvas/data/panel/snapshotDays';
import { type CanvasSnapshotSummary, useCanvasSnapshots } from '@/canvas/data/panel/snapshots';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { SheetList } from '@/ui/sheet/SheetList';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { SnapshotRow } from './SnapshotRow';

/**
 * `activeTabType` decides which snapshots are listed, while `activeTabId` is just the fallback
 * target for a snapshot that names no tab.
 */
type Versions = { canvas: CanvasController; chatId: string; activeTabId: string; activeTabType: string };

/** The version history: the service's snapshots whose active tab had the same type as the current one. */
export function CanvasSnapshotSheet({
  visible,
  onClose,
  ...versions
}: Versions & { visible: boolean; onClose: () => void }) {
  return (
    <SheetFrame
      visible={visible}
      onClose={onClose}
      label={useCopy(getCanvasHistoryCopy).versionHistory}
      height={0.75}
      opensWithFade
      backdropColor="rgba(0, 0, 0, 0.45)"
    >
      <VersionList {...versions} />
    </SheetFrame>
  );
}

/**
 * A component of its own, so that its hooks, `useSheetActions` among them, run inside the
 * `SheetFrame`.
 */
function VersionList({ canvas, chatId, activeTabId, activeTabType }: Versions) {
  const { intlLocale } = useLocalization();
  const copy = useCopy(getCanvasHistoryCopy);
  const { historyLoadFailed, tryAgain } = useCopy(getCanvasSurfaceCopy);
  const { close } = useSheetActions();
  const query = useCanvasSnapshots(chatId);
  // `isRestoring` disables the rows while a restore is under way, so that a second version can't
  // be chosen before the first has finished.
  const [isRestoring, restore] = useSingleFlight(async (snapshot: CanvasSnapshotSummary) => {
    // A snapshot may lack a tab id. It is then restored into the tab that is active now.
    const tabId = snapshot.activeTabId ?? activeTabId;
    // A falsy result leaves the sheet open, so the user can choose again.
    if (await restoreVersion(canvas, { chatId, snapshotId: snapshot.id, tabId })) close();
  });

  // The service can't restore versions of a deleted document.
  const deletedIds = useStore(canvas.state, ({ workspace }) => workspace.deletedDocumentIds);
  // After an error the list is empty even if an earlier load left data, so the rows don't hide the
  // failure. A snapshot without a tab id can't be matched to a deleted document, so its type alone
  // decides. For an active type 'html', an 'html' snapshot of a deleted tab is dropped, and one
  // without an id stays.
  const listed = (query.isError ? [] : (query.data ?? [])).filter(
    ({ activeTabType: type, activeTabId: id }) => type === activeTabType && !(id && deletedIds?.includes(id)),
  );
  // Puts each day's section before its snapshots. Two days with two and one snapshots give five
  // rows: day, snapshot, snapshot, day, snapshot. The list tells the kinds apart by the `day`
  // property, so a snapshot must not have a property of that name.
  const rows = groupByDay(listed, { ...copy, tag: intlLocale }).flatMap((section) => [
    section,
    ...section.snapshots,
  ]);

  // `isRestoring` goes to the list as `extraData` because the row data doesn't contain it, yet the
  // rows depend on it. `getItemType` keeps headings and snapshots apart, as they render different
  // components.
  return (
    <>
      <View style={styles.header}>
        <Icon source={Clock} size={18} color="mutedForeground" />
        <Text role="heading" size={25} weight="serif" style={styles.title}>
          {copy.versionHistory}
        </Text>
        <IconButton icon={X} label={copy.close} color="mutedForeground" onPress={close} />
      </View>
      <SheetList
        source={query}
        data={rows}
        extraData={isRestoring}
        inset={20}
        keyExtractor={(row) => ('day' in row ? String(row.day) : row.id)}
        getItemType={(row) => ('day' in row ? 'day' : 'snapshot')}
        renderItem={({ item }) =>
          'day' in item ? (
            <Text size={11} weight="semiBold" color="mutedForeground" style={styles.day}>
              {item.title}
            </Text>
          ) : (
            <SnapshotRow snapshot={item} disabled={isRestoring} onRestore={() => restore(item)} />
          )
        }
        failed={
          <ErrorState
            variant="screen"
            title={historyLoadFailed}
            error={query.error}
            retryLabel={tryAgain}
            onRetry={() => query.refetch()}
          />
        }
        empty={
          <Text size={14} lineHeight={20} color="mutedForeground" align="center" style={styles.empty}>
            {copy.noSnapshots}
          </Text>
        }
      />
    </>
  );
}

/**
 * The header has less padding at its end, where the close button sits, than at its start.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingStart: 20, paddingEnd: 8 },
  title: { flex: 1 },
  day: { paddingTop: 16, letterSpacing: 0.8, textTransform: 'uppercase' },
  empty: { paddingVertical: 48, paddingHorizontal: 16 },
});
