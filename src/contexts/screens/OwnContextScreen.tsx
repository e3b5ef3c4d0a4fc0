/*
 * Shows one context as a hero, a bar of tabs and the panel of the active tab, or an explanation
 * when there is no context to show. The screen owns the selected tab and whether the sharing sheet
 * is open, and passes both down with callbacks. The bar and the panel each work out the active tab
 * through the same hook, so they agree even when the selected tab isn't offered. The search and
 * the previewed document live one level lower, beside the panels that use them.
 */
import Globe from 'lucide-react-native/icons/globe';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DocumentSearch } from '@/contexts/components/documents/ContextDocumentFilters';
import { DocumentsPane } from '@/contexts/components/documents/DocumentsPane';
import { ContextInstructionsCard } from '@/contexts/components/instructions/ContextInstructionsCard';
import { ContextBrandKitPanel } from '@/contexts/components/own/ContextBrandKitPanel';
import { ContextDetailHero } from '@/contexts/components/own/ContextDetailHero';
import { ContextDiscussionPanel } from '@/contexts/components/own/ContextDiscussionPanel';
import { ContextUpdatesPanel } from '@/contexts/components/own/ContextUpdatesPanel';
import { ReadFailure } from '@/contexts/components/own/DetailPieces';
import { OverviewPanel } from '@/contexts/components/own/OverviewPanel';
import { DocumentPreviewSheet } from '@/contexts/components/preview/DocumentPreviewSheet';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { isContextRefused, refreshContext } from '@/contexts/data/contextReads';
import type { ContextRecord } from '@/contexts/data/contextRecord';
import { openBrandKit } from '@/contexts/data/contextRoutes';
import { useContextWatch } from '@/contexts/data/contextWatch';
import type { DocumentReference } from '@/contexts/data/documents/contextDocument';
import { DOCUMENT_FORM } from '@/contexts/data/documents/documentForm';
import { SOURCE_FORM } from '@/contexts/data/live/liveSources';
import { useOwnContext } from '@/contexts/data/ownContexts';
import { getOwnContextCopy } from '@/contexts/ownContext.copy';
import { useCopy } from '@/i18n/useCopy';
import { hasStatus } from '@/services/apiErrors';
import { asOneOf, lookUp } from '@/services/parse';
import { unsentTextOf } from '@/services/unsent';
import { IconButton } from '@/ui/controls/IconButton';
import { UnderlinedTabs } from '@/ui/controls/UnderlinedTabs';
import { useAskBeforeLeaving } from '@/ui/hooks/useUnsentForm';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { lazyPanel } from '@/ui/lazyPanel';
import { lazySheet } from '@/ui/lazyPart';
import { ListSpinner } from '@/ui/list/ListStates';
import { ScreenFrame } from '@/ui/ScreenFrame';
import { goBackOr } from '@/ui/ScreenHeader';
import { ScreenScroll } from '@/ui/ScreenScroll';
import { UnsavedTexts } from '@/ui/UnsavedTexts';

const PublishContextSheet = lazySheet(
  () => import('@/contexts/components/share/PublishContextSheet'),
  'PublishContextSheet',
);
const LiveSourcesPanel = lazyPanel(
  () => import('@/contexts/components/live/LiveSourcesPanel'),
  'LiveSourcesPanel',
);

/**
 * The bar shows the tabs in this order, as filtering keeps it. "overview" is the fallback for a
 * tab that isn't offered, so it must never be hidden itself.
 */
const TABS = ['overview', 'documents', 'instructions', 'live', 'updates', 'brandkit', 'discussion'] as const;

type Props = {
  id: string;
  /**
   * Read only for the first state, so a later change of this prop doesn't switch the tab. A tab
   * accepted here wins over unsaved document text.
   */
  startTab?: string;
  /** The document that a reply has cited. */
  startDocumentId?: string;
};

/** For the context's owner, and the people with whom it is shared. */
export function OwnContextScreen({ id, startTab, startDocumentId }: Props) {
  const { text } = useCopy(getContextDetailCopy);
  const { manageSharing } = useCopy(getOwnContextCopy);
  const { data, error, isLoading, isError, isFetching, refetch } = useOwnContext(id);
  useAskBeforeLeaving(id, data?.name);
  const [isSharing, setSharing] = useState(false);
  // Begins with the documents if the user has typed one there and not saved it.
  const [selected, select] = useState<Tab>(
    () => asOneOf(TABS, startTab) ?? (unsentTextOf(id, DOCUMENT_FORM).snapshot() ? 'documents' : 'overview'),
  );
  // If the user has lost access, the cached data is hidden.
  const context = isContextRefused(error) ? null : data;
  // Spread into each failure view below. Props written after the spread replace these, so their
  // order matters.
  const failure = {
    message: text('public.loadFailed'),
    busy: isFetching,
    // A read that is already running is kept, not cancelled and started again, when the user taps
    // repeatedly.
    onRetry: () => refetch({ cancelRefetch: false }),
  };

  // Called only when there is no context to show. The order of the checks decides the result: a
  // first read still running gives the spinner, a 404 gives the description without a retry, and a
  // 500 passes both tests and gives the plain failure with a retry.
  function renderUnavailable() {
    if (isLoading) return <ListSpinner fillsScreen />;
    const description = text('public.notFoundDescription');
    // Trying again wouldn't restore access, so `onRetry` is removed. The user's unsent texts are
    // listed here because the panels in which they were typed are no longer shown.
    if (hasStatus(error, 403, 404)) {
      return (
        <>
          <ReadFailure variant="screen" {...failure} description={description} onRetry={undefined} />
          <UnsavedTexts texts={unsentTextOf(id)} />
        </>
      );
    }
    if (isError) return <ReadFailure variant="screen" {...failure} />;
    // Reached when the read has ended without an error but also without a context. The title
    // replaces the load failure message, and the retry stays.
    const message = text('public.notFoundTitle');
    return <ReadFailure variant="screen" {...failure} message={message} description={description} />;
  }

  // A failed refresh doesn't remove a context that is still cached: the failure appears above the
  // hero and the panels stay usable. The right to manage access is tested again for the sheet, so
  // the sheet disappears if a refresh withdraws that right while it is open.
  return (
    <ScreenFrame
      name={context?.name}
      onBack={() => goBackOr('/(tabs)/projects')}
      backLabel={text('route.contexts')}
      entrance="fade"
      actions={
        context?.can_manage_access ? (
          <IconButton icon={Globe} label={manageSharing} onPress={() => setSharing(true)} />
        ) : null
      }
      onRefresh={context ? () => refreshContext(id) : undefined}
      head={
        context ? (
          <>
            {isError ? (
              <View style={styles.failure}>
                <ReadFailure {...failure} />
              </View>
            ) : null}
            <ContextDetailHero context={context} />
            <Tabs context={context} selected={selected} onSelect={select} />
          </>
        ) : null
      }
    >
      {context ? (
        <KeyboardAwareView>
          <Pane
            context={context}
            selected={selected}
            startDocumentId={startDocumentId}
            onSelect={select}
            onShare={() => setSharing(true)}
          />
        </KeyboardAwareView>
      ) : (
        renderUnavailable()
      )}
      {isSharing && context?.can_manage_access ? (
        <PublishContextSheet context={context} onClose={() => setSharing(false)} />
      ) : null}
    </ScreenFrame>
  );
}

/**
 * Derived from the list, so a tab added there must also get a label and a panel before the code
 * compiles.
 */
type Tab = (typeof TABS)[number];
type TabProps = { context: ContextRecord; selected: Tab; onSelect: (tab: Tab) => void };

/**
 * Decides which tabs are offered and which is active without changing the selection. If a user on
 * "live" loses the right to edit, the overview is shown, and "live" returns should the right come
 * back.
 */
function useTabs({ id, can_edit_content: canEdit }: ContextRecord, selected: Tab) {
  const { data: watched } = useContextWatch(id);
  // Undefined until the watch data has arrived, so the updates tab is hidden at first. A context
  // that isn't watched but has 2 updates still offers the tab.
  const hasUpdates = watched?.watch || watched?.updates.length;
  // A tab that may be shown leaves a false value here, which equals no key and so hides nothing.
  // With no right to edit and no updates, five of the seven tabs remain.
  const hiddenTabs = [!canEdit && 'live', !hasUpdates && 'updates'];
  const offered = TABS.filter((key) => !hiddenTabs.includes(key));
  return { watched, offered, active: offered.includes(selected) ? selected : 'overview' };
}

function Tabs({ context, selected, onSelect }: TabProps) {
  const copy = useCopy(getOwnContextCopy);
  const { watched, offered, active } = useTabs(context, selected);
  // An unread count of 0 becomes undefined, so the tab gets no number. The document count is
  // passed on even when it is 0.
  const counts = { documents: context.document_count, updates: watched?.unreadCount || undefined };
  return (
    <UnderlinedTabs
      tabs={offered.map((key) => ({ key, label: copy.tabs[key], count: lookUp(counts, key) }))}
      value={active}
      gap={22}
      textSize={14}
      countColor="primary"
      onChange={onSelect}
    />
  );
}

type PaneProps = TabProps & { startDocumentId?: string; onShare: () => void };

/**
 * Keeps the search and the preview above the panels. The documents pane is unmounted when another
 * tab is active, and the query and filter would be lost if it held them itself.
 */
function Pane({ context, selected, startDocumentId, onSelect, onShare }: PaneProps) {
  const { id, can_edit_content: canEdit } = context;
  const { watched, active } = useTabs(context, selected);
  const [search, setSearch] = useState<DocumentSearch>({ query: '', filter: 'all' });
  // The route supplies only an id, so the name starts empty. This is an initial value: closing the
  // preview sets it to null, and a later render with the same id doesn't open it again.
  const [previewed, setPreviewed] = useState<DocumentReference | null>(
    startDocumentId ? { id: startDocumentId, name: '' } : null,
  );

  // These are only elements, and React mounts just the one picked by the active tab, so the others
  // neither render nor load their data. Documents have no entry because their pane is placed
  // outside the scroll view. The updates entry can be undefined, but its tab is offered only once
  // `watched` exists.
  const panels = {
    overview: (
      <OverviewPanel context={context} onAddDocuments={() => onSelect('documents')} onShare={onShare} />
    ),
    instructions: (
      <ContextInstructionsCard contextId={id} instructions={context.instructions_list} canEdit={canEdit} />
    ),
    live: <LiveSourcesPanel projectId={id} />,
    updates: watched && (
      <ContextUpdatesPanel projectId={id} watched={watched} onOpenDocument={setPreviewed} />
    ),
    brandkit: (
      <ContextBrandKitPanel
        contextId={id}
        contextName={context.name}
        canManage={context.can_manage_access}
        onOpenEditor={() => openBrandKit(id)}
      />
    ),
    discussion: <ContextDiscussionPanel projectId={id} />,
  };

  // The key gives each tab a new scroll view, so a tab opens at its top instead of at the previous
  // one's position. The unsent source is shown on the overview because the live tab is hidden from
  // those who can't edit. One preview sheet serves both the documents and the updates.
  return (
    <>
      {active === 'documents' ? (
        <DocumentsPane context={context} search={search} onSearch={setSearch} onOpen={setPreviewed} />
      ) : (
        <ScreenScroll key={active} contentContainerStyle={styles.pane}>
          {active === 'overview' && !canEdit ? (
            // After losing the right to edit, the user can still copy an unsent source's address.
            <UnsavedTexts isReadOnly texts={unsentTextOf(id, SOURCE_FORM)} style={styles.unsaved} />
          ) : null}
          {panels[active]}
        </ScreenScroll>
      )}
      <DocumentPreviewSheet projectId={id} doc={previewed} onClose={() => setPreviewed(null)} />
    </>
  );
}

const styles = StyleSheet.create({
  failure: { paddingHorizontal: 20, paddingBottom: 12 },
  unsaved: { padding: 0 },
  pane: { gap: 10, paddingHorizontal: 20, paddingTop: 16, paddingBottom: 24 },
});
