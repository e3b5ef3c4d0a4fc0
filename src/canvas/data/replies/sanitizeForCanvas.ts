import { removeCitationMarkers } from '@/chat/messages/data/citations';
import { stripPlanMarkersForDisplay } from '@/plans/data/planMarkers';
import { replaceClosed } from '@/turns/data/marks/replaceClosed';
import { removeResearchMarkers } from '@/turns/data/marks/researchMarkers';
import { stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';

const REASONING = /\[REASONING(?:_CHUNK|_CHUNK_B64)?:[^\]]*\]/g;
const NOTES =
  /\[(?:(?:SEARCH_AUTO_ENABLED|STATUS):\w+|KEEPALIVE|AGENT_NARRATION_END|(?:IMAGE|VIDEO)_DESCRIPTION:[^\]]*)\]\n?/g;

const without = (text: string, markers: RegExp) => replaceClosed(text, ']', markers, () => '');

/** A reply as a document: without any marker. */
export function sanitizeForCanvas(text: string): string {
  const prose = without(stripPlanMarkersForDisplay(stripCanvasMarkers(text)), REASONING);
  const answer = /<\/think>/i.test(prose) ? prose.replace(/<think>[\s\S]*?<\/think>/gi, '') : prose;
  return without(removeResearchMarkers(removeCitationMarkers(answer)), NOTES)
    .replace(/\n{3,}/g, '\n\n')
    .trim();
}
