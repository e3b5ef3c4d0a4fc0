/*
 * Shows the user's contexts as a list, with the equipped ones and the failures of the main read in
 * the header above the rows. Two reads feed the screen: the own contexts supply the rows and the
 * loading and error states, while the equipped ones add only to the header and the document total.
 * Rows and buttons open nothing themselves. They set one of three state values, from which the
 * creation sheet, the sharing sheet and the deletion dialog at the end of the tree are drawn.
 */
import { router } from 'expo-router';
import Folder from 'lucide-react-native/icons/folder';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { ContextRow, ContextSkeletonRows, ContextsHeader } from '@/contexts/components/list/ContextRows';
import { getContextsTabCopy } from '@/contexts/contextsTab.copy';
import { useDeleteContext } from '@/contexts/data/contextChanges';
import type { ContextRecord } from '@/contexts/data/contextRecord';
import { useEquippedContexts } from '@/contexts/data/equippedContexts';
import { ALWAYS_STALE, useOwnContexts } from '@/contexts/data/ownContexts';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { EmptyState } from '@/ui/controls/EmptyState';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { ConfirmDialog } from '@/ui/dialog/ConfirmDialog';
import { ErrorState } from '@/ui/ErrorState';
import { useStateResetOnLeave } from '@/ui/hooks/useStateResetOnLeave';
import { lazySheet } from '@/ui/lazyPart';
import { PagedList } from '@/ui/list/PagedList';
import { ScreenFrame } from '@/ui/ScreenFrame';

const PublishContextSheet = lazySheet(
  () => import('@/contexts/components/share/PublishContextSheet'),
  'PublishContextSheet',
);
const CreateContextSheet = lazySheet(
  () => import('@/contexts/components/list/CreateContextSheet'),
  'CreateContextSheet',
);

/**
 * The user's own contexts, those shared with them, and the community contexts that they have equipped. With
 * `opensOnCreation`, first shows the form for a new context.
 */
export function ContextsScreen({ opensOnCreation }: { opensOnCreation: boolean }) {
  const copy = useCopy(getContextsTabCopy);
  const ownContexts = useOwnContexts(ALWAYS_STALE);
  const equipped = useEquippedContexts();
  const deletion = useDeleteContext();
  const [isCreating, setCreating] = useStateResetOnLeave(false);
  // Holds the whole record, not only its id, because the sheet takes the context itself. Null
  // means that the sheet is closed.
  const [toShare, setToShare] = useStateResetOnLeave<ContextRecord | null>(null);
  const [toDelete, setToDelete] = useStateResetOnLeave<ContextRecord | null>(null);

  // Before the first read has succeeded there is no data, so both lists start empty and the sum
  // below is 0.
  const contexts = ownContexts.data ?? [];
  const equippedContexts = equipped.data ?? [];
  // Own contexts with 3 and 4 documents and an equipped one with 5 give 12. The title leaves the
  // count out while the sum is 0.
  const total = [...contexts, ...equippedContexts.map(({ project }) => project)].reduce(
    (sum, { document_count }) => sum + document_count,
    0,
  );
  // Serves both the refresh gesture and the retry button, so a retry also renews the equipped
  // contexts.
  const readBoth = () => Promise.all([ownContexts.refetch(), equipped.refetch()]);

  function closeCreation() {
    setCreating(false);
    // The sheet is visible if either `isCreating` or `opensOnCreation` is true, so resetting the
    // state alone would leave it open when the route asked for it.
    if (opensOnCreation) router.setParams({ new: undefined });
  }

  function confirmDeletion() {
    // Closes the dialog before the deletion has ended. `toDelete` below still holds the record,
    // since this function keeps the value from its own render. A failure is reported by an alert,
    // as the dialog is gone by then.
    setToDelete(null);
    if (toDelete)
      deletion.mutateAsync(toDelete.id).catch(() => showAlert(copy.errors.title, copy.errors.delete));
  }

  // The contexts header waits for the first read, or it would be given an own count of 0 too
  // early. The creation sheet waits for it too, even when the route asks for the form at once. The
  // sharing sheet is mounted only while a context is chosen, whereas the dialog stays mounted and
  // tests for null itself.
  return (
    <ScreenFrame
      name={copy.title}
      onRefresh={readBoth}
      backLabel={useCopy(getIosSurfaceLabelsCopy).common.goBack}
      entrance="rise"
      actions={
        <IconButton icon={Plus} iconSize={22} label={copy.create.title} onPress={() => setCreating(true)} />
      }
    >
      <PagedList
        data={contexts}
        source={ownContexts}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <ContextRow context={item} onShare={setToShare} onDelete={setToDelete} />}
        inset={12}
        contentContainerStyle={styles.list}
        header={
          <>
            <View style={styles.title}>
              <Text role="heading" size={34} weight="serif" align="start">
                {copy.title}
              </Text>
              {total > 0 ? (
                <Text size={13} color="mutedForeground" align="start">
                  {copy.documentCount(total)}
                </Text>
              ) : null}
              {ownContexts.isError ? (
                <ErrorState
                  title={copy.errors.load}
                  error={ownContexts.error}
                  retrying={ownContexts.isFetching}
                  onRetry={readBoth}
                />
              ) : null}
            </View>
            {ownContexts.isLoading ? null : (
              <ContextsHeader equipped={equippedContexts} ownCount={contexts.length} />
            )}
          </>
        }
        loading={<ContextSkeletonRows />}
        // The header shows failures.
        failed={null}
        refreshFailed={null}
        empty={
          <EmptyState
            icon={Folder}
            title={copy.empty.title}
            description={copy.empty.description}
            actions={[{ icon: Plus, label: copy.empty.action, onPress: () => setCreating(true) }]}
          />
        }
      />
      <CreateContextSheet
        visible={!ownContexts.isLoading && (isCreating || opensOnCreation)}
        onClose={closeCreation}
      />
      {toShare ? <PublishContextSheet context={toShare} onClose={() => setToShare(null)} /> : null}
      <ConfirmDialog
        destructive
        visible={toDelete !== null}
        title={copy.delete.title}
        message={copy.delete.message(toDelete?.name ?? '')}
        confirmLabel={copy.delete.confirm}
        onConfirm={confirmDeletion}
        onCancel={() => setToDelete(null)}
      />
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  title: { gap: 4, paddingHorizontal: 8, paddingBottom: 16 },
  list: { paddingBottom: 16 },
});
