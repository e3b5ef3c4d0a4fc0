/*
 * Registers the messages on how a change to a canvas document turned out: applied, already
 * applied, without effect, rejected or in conflict with unsaved edits.
 */
import { defineUiTexts } from '@/i18n/uiText';

/**
 * Each English sentence is its own key, so its wording must match the callers'.
 */
export const canvasEditTexts = defineUiTexts('canvasEditTexts', [
  'Canvas patch was already applied.',
  'Canvas patch did not change the document.',
  'Canvas update was already applied.',
  'Canvas update did not change the document.',
  'Canvas document update was already applied.',
  'Canvas document update did not change the document.',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.',
  'Full rewrite applied.',
  'Your manuscript has overlapping unsaved edits. Review this suggestion before applying it.',
]);
