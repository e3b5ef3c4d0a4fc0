import { stripMarkers } from './markerScanner';

const RESEARCH_MARKERS = [
  'RESEARCH_MODE',
  'RESEARCH_STATUS',
  'RESEARCH_EVENT',
  'RESEARCH_SOURCES',
  'RESEARCH_CONTEXT',
];

/** Removes the markers with which the service records its research, and its keepalives. */
export const removeResearchMarkers = (text: string) =>
  stripMarkers(text, RESEARCH_MARKERS)
    .replace(/\[KEEPALIVE\]\n?/g, '')
    .trim();
