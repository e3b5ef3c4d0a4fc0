/*
 * Declares the interface texts for charts, diagrams and content that can be expanded.
 */
import { defineUiTexts } from '@/i18n/uiText';

export const markdownTexts = defineUiTexts('markdownTexts', [
  'Series',
  'Show data',
  'Hide data',
  'Preparing chart…',
  'Preparing diagram…',
  'Diagram',
  'Showing {{p0}} of {{p1}} lines',
  'Expand',
  'Collapse',
]);
