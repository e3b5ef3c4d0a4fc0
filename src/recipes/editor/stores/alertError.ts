/*
 * Shows a message in an alert under the editor's error title.
 */
import { showAlert } from '@/services/alerts';
import { editorText } from '../data/editorTexts';

export const alertError = (message: string) => showAlert(editorText('editor.error'), message);
