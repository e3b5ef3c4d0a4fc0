import type { DocumentReference } from '@/contexts/data/documents/contextDocument';
import type { ContextId } from '@/services/ids';
import { lazySheet } from '@/ui/lazyPart';

type Props = { projectId: ContextId; doc: DocumentReference | null; onClose: () => void };

const Sheet = lazySheet(() => import('./PreviewSheet'), 'PreviewSheet');

/** The sheet is open as long as `doc` isn't null. */
export const DocumentPreviewSheet = (props: Props) => <Sheet {...props} visible={props.doc !== null} />;
