import { unsentForm } from '@/services/unsent';

/** The name of the form for a document's text. */
export const DOCUMENT_FORM = 'text';

/**
 * Returns the form for a text that the user is writing for the context. It includes what was typed before a restart.
 */
export const documentForm = (projectId: string) => unsentForm(projectId, DOCUMENT_FORM);
