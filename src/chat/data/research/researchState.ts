import { stripMarkers } from '../markers/markerScanner';

/** How the research of the turn goes that the chat shows. Times are in epoch milliseconds. */
export type ResearchState = {
  status: 'idle' | 'starting' | 'researching' | 'analyzing' | 'complete' | 'error';
  /** In the order in which they came. */
  events: ResearchEvent[];
  sources: ResearchSource[];
  error: string | null;
  startedAt: number | null;
  completedAt: number | null;
};

export type ResearchEvent = {
  type: 'started' | 'searching' | 'source_found' | 'analyzing' | 'synthesizing' | 'complete' | 'error';
  timestamp: number;
  data: {
    message?: string;
    query?: string;
    source?: ResearchSource;
    sourcesCount?: number;
    progress?: number;
    error?: string;
  };
};

export type ResearchSource = { url: string; title: string; snippet?: string };

export const createInitialResearchState = (): ResearchState => ({
  status: 'idle',
  events: [],
  sources: [],
  error: null,
  startedAt: null,
  completedAt: null,
});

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
