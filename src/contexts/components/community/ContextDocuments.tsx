/*
 * Lists a context's documents, starting with the page that came with the context and continuing
 * with pages fetched on demand. The fetched pages are kept in state together with a serialized
 * copy of the first page, and they count only while that copy matches. The cursor of the last page
 * read decides whether a button is offered, and the same button serves as the retry after a failed
 * load.
 */
import FileText from 'lucide-react-native/icons/file-text';
import { useState } from 'react';
import { View } from 'react-native';
import { type ContextDetail, fetchContextDocumentsPage } from '@/contexts/data/communityContext';
import { getContextDetailCopy, joinFacts } from '@/contexts/data/contextDetailCopy';
import type { ContextDocument } from '@/contexts/data/documents/contextDocument';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { useCardStyle } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { ListRow } from '@/ui/controls/ListRow';
import { Text } from '@/ui/controls/Text';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';

type Props = { context: ContextDetail; onOpen: (document: ContextDocument) => void };

type LaterPages = { firstPage: string; documents: ContextDocument[]; nextCursor: string | null };

/** The documents on a context's public page. */
export function ContextDocuments({ context, onOpen }: Props) {
  const { text } = useCopy(getContextDetailCopy);
  const { formatFileSize } = useCopy(getChatSecondaryCopy);
  const card = useCardStyle();
  const [loaded, setLoaded] = useState<LaterPages>();
  const [hasFailed, setFailed] = useState(false);

  // The other pages continue this first page. If it changes, they are dropped, as they would repeat or skip documents.
  const firstPage = JSON.stringify(context.documents);
  // Without matching pages, loading starts over from the cursor that came with the context.
  const laterPages =
    loaded?.firstPage === firstPage ? loaded : { documents: [], nextCursor: context.documents_next_cursor };
  const documents = [...context.documents, ...laterPages.documents];

  // The result is stored under the first page seen when the request began. If the context's
  // documents change while it runs, the late result no longer matches and isn't shown.
  const [isLoading, loadMore] = useSingleFlight((cursor: string) => {
    setFailed(false);
    // `documents` comes after the spread, so the new page is appended to the earlier ones instead
    // of replacing them. On failure nothing is stored, so the cursor stays and a retry asks for
    // the same page.
    return fetchContextDocumentsPage(context.id, cursor).then(
      (page) => setLoaded({ ...page, firstPage, documents: [...laterPages.documents, ...page.documents] }),
      () => setFailed(true),
    );
  });
  const { nextCursor } = laterPages;

  return (
    <View style={{ gap: 8 }}>
      <Text role="heading" size={17} weight="semiBold" align="start">
        {text('public.documentsCount', { count: context.documents_total ?? documents.length })}
      </Text>
      {documents.length === 0 ? (
        <Text size={14} color="mutedForeground" align="start">
          {text('project.emptyTitle')}
        </Text>
      ) : null}
      {documents.map((document) => {
        const { id, name, file_type, file_size, summary } = document;
        // Only null leaves the size out, so a file of 0 bytes still has one.
        const facts = joinFacts(file_type?.toUpperCase(), file_size !== null && formatFileSize(file_size));
        return (
          <ListRow
            key={id}
            icon={FileText}
            label={name}
            description={[facts, summary].filter(Boolean).join('\n')}
            accessibilityLabel={text('a11y.previewDocument', { name })}
            onPress={() => onOpen(document)}
            style={card}
          />
        );
      })}
      {nextCursor ? (
        <Button
          variant="plain"
          color={hasFailed ? 'destructive' : 'primary'}
          label={text(hasFailed ? 'action.retry' : 'action.loadMore')}
          busy={isLoading}
          onPress={() => loadMore(nextCursor)}
        />
      ) : null}
    </View>
  );
}
