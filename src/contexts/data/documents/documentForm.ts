import { unsentForm } from '@/services/unsent';

/** The name under which the device stores an unsent text. */
export const DOCUMENT_FORM = 'text';

/** The form for a text that the user is writing for the context. It survives a restart. */
export const documentForm = (projectId: string) => unsentForm(projectId, DOCUMENT_FORM);
