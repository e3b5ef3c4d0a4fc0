import { unsentForm } from '@/services/unsent';

/** The name of the form for a document's text. */
export const DOCUMENT_FORM = 'text';

/** What is being written for the context. What an earlier start has left comes back with it. */
export const documentForm = (projectId: string) => unsentForm(projectId, DOCUMENT_FORM);
