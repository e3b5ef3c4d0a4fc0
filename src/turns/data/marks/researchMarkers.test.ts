/*
 * Checks that research markers and keepalives vanish, while citations such as "[1]" and a marker
 * still without its "]" stay.
 */
import { removeResearchMarkers } from './researchMarkers';

const event = JSON.stringify({ type: 'source_found', results: [{ title: 'Tides [2026] ]' }] });
/**
 * JSON.stringify escapes the inner quotes, so the "}]" between them still belongs to the string
 * and doesn't end the payload.
 */
const sources = JSON.stringify([{ url: 'https://example.com', title: 'A "}]" in quotes' }]);

test.each([
  [
    `Tides\n[RESEARCH_EVENT:${event}][KEEPALIVE]\nturn [RESEARCH_SOURCES:${sources}]twice.`,
    'Tides\nturn twice.',
  ],
  ['[RESEARCH_MODE:deep]\n[KEEPALIVE]\n[RESEARCH_STATUS:analyzing]', ''],
  ['See [1], [RESEARCH_CONTEXT:{"a":[]}]and [RESEARCH_STATUS:anal', 'See [1], and [RESEARCH_STATUS:anal'],
])('%s is shown without its markers', (text, shown) => {
  expect(removeResearchMarkers(text)).toBe(shown);
});
