import { stripMarkers } from './markerScanner';

const RESEARCH_MARKERS = [
  'RESEARCH_MODE',
  'RESEARCH_STATUS',
  'RESEARCH_EVENT',
  'RESEARCH_SOURCES',
  'RESEARCH_CONTEXT',
];

/** What is left for the reader of a text in which the service noted its research, and that it was still alive. */
export const removeResearchMarkers = (text: string) =>
  stripMarkers(text, RESEARCH_MARKERS)
    .replace(/\[KEEPALIVE\]\n?/g, '')
    .trim();
