import type { DocumentReference } from '@/contexts/data/documents/contextDocument';
import type { ContextId } from '@/services/ids';
import { lazySheet } from '@/ui/lazyPart';

type Props = { projectId: ContextId; doc: DocumentReference | null; onClose: () => void };

const Sheet = lazySheet(() => import('./PreviewSheet'), 'PreviewSheet');

/** Open while it is given a document. */
export const DocumentPreviewSheet = (props: Props) => <Sheet {...props} visible={props.doc !== null} />;
