/*
 * Combines the general and the editor's texts, both for the same locale.
 */
import { getBrandKitTexts } from '../brandKit.copy';
import { getBrandKitEditorTexts } from '../brandKitEditor.copy';

export const getBrandKitCopy = (locale?: unknown) => ({
  text: getBrandKitTexts(locale).text,
  editorText: getBrandKitEditorTexts(locale).text,
});
