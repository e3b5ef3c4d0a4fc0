/*
 * Shows one document of a context in a sheet. PreviewSheet owns the frame and the heading, while
 * Body loads the document through useDocumentBody and picks a view by the kind that comes back:
 * text, HTML, image, PDF, or a notice that there is no preview. Links pressed in the text, HTML
 * and PDF views go through one opener, whose failure Body reports above the view. Account, context
 * and document together identify what is shown, so a change in one of them starts Body afresh.
 */
import EyeOff from 'lucide-react-native/icons/eye-off';
import X from 'lucide-react-native/icons/x';
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import type { DocumentReference } from '@/contexts/data/documents/contextDocument';
import { useDocumentBody } from '@/contexts/data/documents/useDocumentBody';
import { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import { useCopy } from '@/i18n/useCopy';
import type { ContextId } from '@/services/ids';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { Row } from '@/ui/Row';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { HtmlPreview, ImagePreview, PdfPreview, PreviewLoading, TextPreview } from './PreviewViews';
import { useLinkOpener } from './useLinkOpener';

type Props = { visible: boolean; projectId: ContextId; doc: DocumentReference | null; onClose: () => void };

/** Shows a context's document. Closes if the user signs out. */
export function PreviewSheet({ visible, projectId, doc, onClose }: Props) {
  const { text } = useCopy(getContextDetailCopy);
  const { accountKey } = useProtectedMedia();
  // An empty name gets the general label too, hence || and not ??.
  const name = doc?.name || text('preview.document');

  // The key remounts Body when the account, context or document changes. Without it, a failure
  // flag or a chosen text mode would carry over to the next document.
  return (
    <SheetFrame
      visible={visible && accountKey !== 'signed-out'}
      onClose={onClose}
      label={name}
      height={1}
      style={styles.sheet}
    >
      <Header>{doc?.name === '' ? <LoadedName projectId={projectId} id={doc.id} /> : name}</Header>
      {doc ? <Body key={`${accountKey} ${projectId} ${doc.id}`} projectId={projectId} doc={doc} /> : null}
    </SheetFrame>
  );
}

/** A reply's source only has the id of its document. */
function LoadedName({ projectId, id }: { projectId: ContextId; id: string }) {
  const { text } = useCopy(getContextDetailCopy);
  // Asks for the same document as Body, so the heading changes from the general label to the name
  // once the data is there. A loaded but empty name keeps the general label.
  return useDocumentBody(projectId, id).data?.name || text('preview.document');
}

function Header({ children }: PropsWithChildren) {
  const { text } = useCopy(getContextDetailCopy);
  const { close } = useSheetActions();
  return (
    <Row gap={8} style={styles.header}>
      <Text
        role="heading"
        aria-level={1}
        size={17}
        weight="semiBold"
        align="start"
        numberOfLines={2}
        style={styles.fill}
      >
        {children}
      </Text>
      <IconButton icon={X} label={text('preview.close')} color="mutedForeground" onPress={close} />
    </Row>
  );
}

function Body({ projectId, doc }: { projectId: ContextId; doc: DocumentReference }) {
  const { text } = useCopy(getContextDetailCopy);
  const { data: body, error, isPending, refetch } = useDocumentBody(projectId, doc.id);
  const links = useLinkOpener();
  const { browserFailed } = useCopy(getDocumentPreviewMobileCopy);

  if (isPending) return <PreviewLoading label={text('preview.loading')} />;
  // Tests the body and not the error, so a document that is already loaded stays visible even if
  // an error is set. The pending check comes first, or a first load would look like a failure.
  if (!body) {
    return (
      <ErrorState
        variant="screen"
        title={text('preview.failed')}
        error={error}
        description={text('preview.failedDocument')}
        onRetry={() => refetch()}
      />
    );
  }
  // The kinds exclude one another, so at most one view appears. For 'none', `body.reason` is the
  // key of the text that explains it, and no retry is offered.
  return (
    <>
      {links.failed ? (
        <Text role="alert" size={13} color="destructive" align="start" style={styles.failure}>
          {browserFailed}
        </Text>
      ) : null}
      {body.kind === 'text' ? (
        <TextPreview text={body.text} isMarkdown={body.isMarkdown} links={links} />
      ) : null}
      {body.kind === 'html' ? <HtmlPreview html={body.html} name={doc.name} links={links} /> : null}
      {body.kind === 'image' ? <ImagePreview url={body.url} name={doc.name} /> : null}
      {body.kind === 'pdf' ? <PdfPreview url={body.url} name={doc.name} links={links} /> : null}
      {body.kind === 'none' ? (
        <ErrorState
          variant="screen"
          icon={EyeOff}
          title={text('preview.unavailable')}
          description={text(body.reason)}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  sheet: { maxWidth: 760 },
  fill: { flex: 1 },
  header: { paddingStart: 20, paddingEnd: 8, paddingBottom: 8 },
  failure: { paddingHorizontal: 20, paddingBottom: 8 },
});
