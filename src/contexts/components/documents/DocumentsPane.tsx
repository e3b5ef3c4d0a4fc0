/*
 * Shows the documents of a context as a paged list, with the upload card and the filters in its
 * header. The screen owns the search; this pane delays the typed query, reads the matching
 * documents with it and passes counts back up to the filter chips. Whether the user may edit
 * decides if uploading and the row actions are available. Rows are withheld while the query is
 * still settling or when access to the context was refused, so old results don't pass for current
 * ones.
 */
import FileText from 'lucide-react-native/icons/file-text';
import { StyleSheet, View } from 'react-native';
import { contextScreenTexts } from '@/contexts/contextScreenTexts.copy';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { isContextRefused } from '@/contexts/data/contextReads';
import type { ContextRecord } from '@/contexts/data/contextRecord';
import type { DocumentReference } from '@/contexts/data/documents/contextDocument';
import { invalidateDocuments, useContextDocuments } from '@/contexts/data/documents/contextDocuments';
import { DOCUMENT_FORM } from '@/contexts/data/documents/documentForm';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { unsentTextOf } from '@/services/unsent';
import { EmptyState } from '@/ui/controls/EmptyState';
import { useDebounced } from '@/ui/hooks/useDebounced';
import { ListSpinner } from '@/ui/list/ListStates';
import { PagedList } from '@/ui/list/PagedList';
import { UnsavedTexts } from '@/ui/UnsavedTexts';
import { ContextDocumentFilters, type DocumentSearch } from './ContextDocumentFilters';
import { DocumentRow, useDocumentActions } from './DocumentRow';
import { DocumentUpload } from './DocumentUpload';

type Props = {
  context: ContextRecord;
  /** The screen keeps this when the tab changes. */
  search: DocumentSearch;
  onSearch: (search: DocumentSearch) => void;
  onOpen: (document: DocumentReference) => void;
};

export function DocumentsPane({ context, search, onSearch, onOpen }: Props) {
  const { text } = useCopy(getContextDetailCopy);
  const ui = useIosUiCopy(contextScreenTexts);
  // Waits for a pause in typing, so that not every keystroke starts a search. The status filter
  // isn't delayed and applies at once.
  const query = useDebounced(search.query, 300);
  const { source, documents, isProcessing, total, matching, ragOnly } = useContextDocuments(context.id, {
    query,
    status: search.filter,
  });
  // Called here once so that all rows share the same pending ids.
  const actions = useDocumentActions(context.id);

  // While the user is typing a new search, the rows of the last one are hidden.
  const isTyping = query !== search.query;
  // A refusal also hides rows that had been loaded before it, along with their counts.
  const isHidden = isTyping || isContextRefused(source.error);
  // Uses the live text, not the delayed one. A query of only spaces doesn't count as a search.
  const isFiltering = search.query.trim() !== '' || search.filter !== 'all';
  // `total` ignores the search, so it isn't shown during one.
  const counts = {
    all: query.trim() ? null : total,
    ...(matching !== null && { [search.filter]: matching }),
  };

  // The order matters: for a context with closed sources, the list is empty whatever the filter
  // is, so "No matches" would mislead.
  function describeEmpty() {
    // The user gets answers from the documents, but may not see them.
    if (ragOnly) return { title: text('public.closedTitle'), description: text('public.closedDescription') };
    if (isFiltering)
      return {
        title: ui('No matches'),
        description: ui('No documents match the current search and filter.'),
      };
    return { title: text('project.emptyTitle'), description: text('project.emptyDescription') };
  }

  // For the query "tax" with the filter "ready" and 3 matches, the counts are { all: null, ready:
  // 3 }, so "All" has no number. While rows are hidden, the counts are empty, which keeps all
  // chips visible instead of judging them by the last search.
  const header = (
    <View style={styles.header}>
      {context.can_edit_content ? (
        <DocumentUpload
          projectId={context.id}
          list={{ documents, isProcessing, readAt: source.dataUpdatedAt }}
          onSuccess={() => invalidateDocuments(context.id)}
        />
      ) : (
        // The user may have typed a document before they lost the right to add it.
        <UnsavedTexts isReadOnly texts={unsentTextOf(context.id, DOCUMENT_FORM)} style={styles.unsaved} />
      )}
      <ContextDocumentFilters
        {...search}
        onChange={onSearch}
        counts={isHidden ? {} : counts}
        isLoadingAll={isTyping || source.isLoading}
      />
    </View>
  );

  return (
    <PagedList
      testID="documents"
      data={isHidden ? [] : documents}
      source={isTyping ? { isLoading: true, isError: false, refetch: source.refetch } : source}
      extraData={actions}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <DocumentRow
          document={item}
          actions={context.can_edit_content ? actions : undefined}
          onOpen={onOpen}
        />
      )}
      onEndReachedThreshold={0.5}
      inset={20}
      header={header}
      loading={<ListSpinner />}
      failureTexts={{
        title: text(source.isFetchNextPageError ? 'source.failedLoadMore' : 'preview.failed'),
        retryLabel: text('action.retry'),
      }}
      empty={<EmptyState icon={FileText} {...describeEmpty()} />}
    />
  );
}

const styles = StyleSheet.create({ header: { gap: 12, paddingVertical: 8 }, unsaved: { padding: 0 } });
