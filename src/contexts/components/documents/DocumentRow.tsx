/*
 * Shows one document as a row with its facts, its processing status and, for users who may edit,
 * buttons to reprocess or delete it. The hook that performs these two actions is separate from the
 * row, so that a list can call it once and pass the result to its rows. The rows then share the
 * pending ids: each compares them with its own id to see whether it is the busy one. Failures of
 * either action end in an alert.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Clock from 'lucide-react-native/icons/clock';
import FileText from 'lucide-react-native/icons/file-text';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { contextScreenTexts } from '@/contexts/contextScreenTexts.copy';
import { type ContextDetailKey, getContextDetailCopy, joinFacts } from '@/contexts/data/contextDetailCopy';
import type { ContextDocument } from '@/contexts/data/documents/contextDocument';
import { useDeleteDocument, useReprocessDocument } from '@/contexts/data/documents/contextDocuments';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { formatFileSize } from '@/services/formatFileSize';
import type { ContextId } from '@/services/ids';
import { lookUp } from '@/services/parse';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow } from '@/ui/controls/ListRow';
import { useNow } from '@/ui/hooks/useNow';
import { Row } from '@/ui/Row';

export type DocumentActions = ReturnType<typeof useDocumentActions>;

/**
 * Call this once per list, not once per row. With a separate call in each row, a row couldn't tell
 * that another one is being reprocessed.
 */
export function useDocumentActions(projectId: ContextId) {
  const { text } = useCopy(getContextDetailCopy);
  const deletion = useDeleteDocument();
  const reprocessing = useReprocessDocument();
  // Returns a handler for `catch`, so the alert is built only if the request fails.
  const showError = (key: ContextDetailKey) => () => showAlert(text('alert.error'), text(key));

  // `variables` is read only while the mutation is pending, so an id is null again as soon as its
  // request ends, whether it succeeded or failed.
  return {
    deletingId: deletion.isPending ? deletion.variables.documentId : null,
    reprocessingId: reprocessing.isPending ? reprocessing.variables.documentId : null,
    // The `catch` turns a failure into an alert, so the returned promise doesn't reject and
    // callers need no error handling.
    reprocess: ({ id }: ContextDocument) =>
      reprocessing
        .mutateAsync({ projectId, documentId: id })
        .catch(showError('alert.failedReprocessDocument')),
    // Nothing is deleted by this call itself. The request starts when the user presses the
    // destructive button in the alert.
    confirmDeletion: ({ id, name }: ContextDocument) =>
      showAlert(text('alert.deleteDocument'), text('alert.deleteDocumentDescription', { name }), [
        { text: text('action.cancel'), style: 'cancel' },
        {
          text: text('action.delete'),
          style: 'destructive',
          onPress: () =>
            deletion
              .mutateAsync({ projectId, documentId: id })
              .catch(showError('alert.failedDeleteDocument')),
        },
      ]),
  };
}

/**
 * Two statuses, pending and processing, look the same to the user. The labels are English keys
 * that `ui` translates.
 */
const STATUSES = {
  completed: { icon: CircleCheck, color: '#22c55e', label: 'Ready' },
  pending: { icon: Clock, color: 'mutedForeground', label: 'Processing' },
  processing: { icon: Clock, color: 'mutedForeground', label: 'Processing' },
  failed: { icon: CircleAlert, color: '#ef4444', label: 'Failed' },
} as const;

/** Without `actions`, the user may only read. */
type Props = {
  document: ContextDocument;
  actions?: DocumentActions;
  onOpen: (document: ContextDocument) => void;
};

export function DocumentRow({ document, actions, onOpen }: Props) {
  const { text, relativeTime } = useCopy(getContextDetailCopy);
  // The current time is what `created_at` is measured against to give a relative time.
  const now = useNow();
  const ui = useIosUiCopy(contextScreenTexts);
  const { inOwnDigits } = useLocalization();
  const { id, name, chunk_count: count, created_at, processing_status } = document;
  // If the lookup finds no entry for the status, the row is drawn without a status icon.
  const status = lookUp(STATUSES, processing_status);
  // An unknown size is shown as 0. With a `count` of 0 there is no fact about chunks, 1 uses the
  // singular text and 5 the plural one.
  const facts = joinFacts(
    inOwnDigits(formatFileSize(document.file_size ?? 0)),
    count > 0 && text(count === 1 ? 'project.chunkOne' : 'project.chunks', { count }),
    created_at && relativeTime(created_at, now),
  );

  // Reprocessing is offered for failed documents only. While one document is being reprocessed,
  // this button is disabled in all rows that share `actions`, but just the row with the matching
  // id shows it as busy. The delete button stays enabled in the other rows.
  return (
    <Row gap={4}>
      <ListRow
        icon={<Icon source={FileText} size={20} color="mutedForeground" />}
        label={name}
        description={facts}
        labelProps={ONE_LINE}
        descriptionProps={ONE_LINE}
        accessibilityLabel={text('a11y.previewDocument', { name })}
        onPress={() => onOpen(document)}
        style={styles.row}
      />
      {status ? (
        <View accessible role="img" aria-label={ui(status.label)} style={styles.status}>
          <Icon source={status.icon} size={14} color={status.color} />
        </View>
      ) : null}
      {actions && processing_status === 'failed' ? (
        <IconButton
          {...ACTION}
          icon={RotateCw}
          label={text('a11y.reprocessDocument')}
          busy={actions.reprocessingId === id}
          disabled={actions.reprocessingId !== null}
          onPress={() => actions.reprocess(document)}
        />
      ) : null}
      {actions ? (
        <IconButton
          {...ACTION}
          icon={Trash2}
          label={text('a11y.deleteDocument')}
          busy={actions.deletingId === id}
          onPress={() => actions.confirmDeletion(document)}
        />
      ) : null}
    </Row>
  );
}

/**
 * These constants stand below the component but are read only when it renders, after the module
 * has been evaluated.
 */
const ONE_LINE = { numberOfLines: 1 };
const ACTION = { size: 36, iconSize: 16, color: 'mutedForeground' } as const;

const styles = StyleSheet.create({
  row: { flex: 1, minHeight: 58, paddingHorizontal: 4 },
  status: { padding: 4 },
});
