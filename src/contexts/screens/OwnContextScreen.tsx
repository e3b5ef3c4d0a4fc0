import Globe from 'lucide-react-native/icons/globe';
import { type PropsWithChildren, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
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
import { useOwnContext } from '@/contexts/data/ownContexts';
import { getOwnContextCopy } from '@/contexts/ownContext.copy';
import { useCopy } from '@/i18n/useCopy';
import { scrollDragProps } from '@/services/device/screen/scrollDrag';
import { lookUp } from '@/services/parse';
import { IconButton } from '@/ui/controls/IconButton';
import { UnderlinedTabs } from '@/ui/controls/UnderlinedTabs';
import { useUnsentGuard } from '@/ui/hooks/useUnsentForm';
import { KeyboardStage } from '@/ui/KeyboardStage';
import { lazyPart } from '@/ui/lazyPart';
import { ListSpinner } from '@/ui/list/ListStates';
import { useRefresh } from '@/ui/list/useRefresh';
import { ScreenFrame } from '@/ui/ScreenFrame';

const PublishContextSheet = lazyPart(
  () => import('@/contexts/components/share/PublishContextSheet'),
  'PublishContextSheet',
);
const LiveSourcesPanel = lazyPart(
  () => import('@/contexts/components/live/LiveSourcesPanel'),
  'LiveSourcesPanel',
);

const TABS = ['overview', 'documents', 'instructions', 'live', 'updates', 'brandkit', 'discussion'] as const;

/** A context for those who work on it. */
export function OwnContextScreen({ id }: { id: string }) {
  const { text } = useCopy(getContextDetailCopy);
  const { manageSharing } = useCopy(getOwnContextCopy);
  const { bottom } = useSafeAreaInsets();
  const { data, error, isLoading, isError, isFetching, refetch } = useOwnContext(id);
  useUnsentGuard(id);
  const [isSharing, setSharing] = useState(false);
  const context = isContextRefused(error) ? null : data;
  const readAgain = () => refetch({ cancelRefetch: false });
  const failure = { message: text('public.loadFailed'), busy: isFetching, onRetry: readAgain };

  function inPlaceOfContext() {
    if (isLoading) return <ListSpinner fills />;
    const notFound = {
      message: text('public.notFoundTitle'),
      description: text('public.notFoundDescription'),
    };
    return <ReadFailure variant="screen" {...failure} {...(!isError && notFound)} />;
  }

  return (
    <ScreenFrame
      backTo="/(tabs)/projects"
      backLabel={text('route.contexts')}
      enters="fade"
      actions={
        context?.can_manage_access ? (
          <IconButton icon={Globe} label={manageSharing} onPress={() => setSharing(true)} />
        ) : null
      }
    >
      {context ? (
        <View style={[styles.fill, { marginBottom: bottom }]}>
          {isError ? (
            <View style={styles.failure}>
              <ReadFailure {...failure} />
            </View>
          ) : null}
          <ContextDetailHero context={context} />
          <Tabs context={context} onShare={() => setSharing(true)} />
        </View>
      ) : (
        inPlaceOfContext()
      )}
      {isSharing && context?.can_manage_access ? (
        <PublishContextSheet context={context} onClose={() => setSharing(false)} />
      ) : null}
    </ScreenFrame>
  );
}

type TabsProps = { context: ContextRecord; onShare: () => void };

function Tabs({ context, onShare }: TabsProps) {
  const copy = useCopy(getOwnContextCopy);
  const { id, can_edit_content: canEdit } = context;
  const { data: watched } = useContextWatch(id);
  const [selected, select] = useState<(typeof TABS)[number]>('overview');
  const [search, setSearch] = useState<DocumentSearch>({ query: '', filter: 'all' });
  const [previewed, setPreviewed] = useState<DocumentReference | null>(null);

  const absent = [!canEdit && 'live', !watched?.watch && !watched?.updates.length && 'updates'];
  const counts = { documents: context.document_count, updates: watched?.unreadCount || undefined };
  const tabs = TABS.filter((key) => !absent.includes(key)).map((key) => ({
    key,
    label: copy.tabs[key],
    count: lookUp(counts, key),
  }));
  const refresh = () => refreshContext(id);
  const active = absent.includes(selected) ? 'overview' : selected;

  const panels = {
    overview: (
      <OverviewPanel context={context} onAddDocuments={() => select('documents')} onShare={onShare} />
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
        canEdit={canEdit}
        onOpenEditor={() => openBrandKit(id)}
      />
    ),
    discussion: <ContextDiscussionPanel projectId={id} />,
  };

  return (
    <>
      <UnderlinedTabs
        tabs={tabs}
        value={active}
        gap={22}
        textSize={14}
        countColor="primary"
        onChange={select}
      />
      <View style={styles.fill}>
        <KeyboardStage bottomInsetApplied>
          {active === 'documents' ? (
            <DocumentsPane
              context={context}
              search={search}
              onSearch={setSearch}
              onOpen={setPreviewed}
              onRefresh={refresh}
            />
          ) : (
            <Pane key={active} onRefresh={refresh}>
              {panels[active]}
            </Pane>
          )}
        </KeyboardStage>
      </View>
      <DocumentPreviewSheet projectId={id} doc={previewed} onClose={() => setPreviewed(null)} />
    </>
  );
}

function Pane({ onRefresh, children }: PropsWithChildren<{ onRefresh: () => unknown }>) {
  const { control, button } = useRefresh(onRefresh);
  return (
    <ScrollView
      refreshControl={control}
      keyboardShouldPersistTaps="handled"
      {...scrollDragProps()}
      contentContainerStyle={styles.pane}
    >
      <View style={styles.refresh}>{button}</View>
      <View style={styles.panel}>{children}</View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  failure: { paddingHorizontal: 20, paddingBottom: 12 },
  pane: { paddingHorizontal: 20, paddingBottom: 24 },
  refresh: { minHeight: 16, alignItems: 'flex-end' },
  panel: { gap: 10 },
});
