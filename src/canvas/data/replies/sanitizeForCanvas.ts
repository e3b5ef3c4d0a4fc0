/*
 * Passes a reply through a chain of removals, each working on the result of the one before: canvas
 * and plan markers, reasoning, thoughts, citation and research markers, then the rest. Only then
 * do the two picture markers become Markdown images with an empty description, and the last step
 * tidies the line breaks around them.
 */
import { removeCitationMarkers } from '@/chat/messages/data/citations';
import { readGeneratedImages } from '@/chat/messages/data/media';
import { stripPlanMarkersForDisplay } from '@/plans/data/planMarkers';
import { replaceClosed } from '@/turns/data/marks/replaceClosed';
import { removeResearchMarkers } from '@/turns/data/marks/researchMarkers';
import { stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';

const REASONING = /\[REASONING(?:_CHUNK|_CHUNK_B64)?:[^\]]*\]/g;
const OTHER_MARKERS =
  /\[(?:(?:SEARCH_AUTO_ENABLED|STATUS):\w+|KEEPALIVE|AGENT_NARRATION_END|(?:(?:IMAGE|VIDEO)_DESCRIPTION|MEDIA_GENERATING):[^\]]*)\]\n?/g;
const IMAGE_MARKER = /\[IMAGE:(https?:[^\]]+)\]/g;
/**
 * The list ends at the first `]]`, so a single `]` inside it doesn't cut it short. It must stand
 * on one line, because `.` matches no line break.
 */
const IMAGES_MARKER = /\[GENERATED_IMAGES:(\[.*?\])\]/g;

const toMarkdownImage = (url: string) => `![](${url})`;

const removeMarkers = (text: string, markers: RegExp) => replaceClosed(text, ']', markers, () => '');

/** Turns a reply into a document: removes its markers, and inserts the pictures that some of them describe. */
export function sanitizeForCanvas(text: string): string {
  const withoutReasoning = removeMarkers(stripPlanMarkersForDisplay(stripCanvasMarkers(text)), REASONING);
  // Without this check, a text with only opening tags would take quadratic time.
  const withoutThoughts = /<\/think>/i.test(withoutReasoning)
    ? withoutReasoning.replace(/<think>[\s\S]*?<\/think>/gi, '')
    : withoutReasoning;
  const withoutNotes = removeMarkers(
    removeResearchMarkers(removeCitationMarkers(withoutThoughts)),
    OTHER_MARKERS,
  );
  const withPictures = replaceClosed(withoutNotes, ']', IMAGE_MARKER, (_, url = '') => toMarkdownImage(url));
  // The empty texts at both ends set the pictures apart from the text around them: two pictures
  // give `\n\n![](a)\n\n![](b)\n\n`, and an empty list leaves just a paragraph break.
  return replaceClosed(withPictures, ']', IMAGES_MARKER, (_, images = '') =>
    ['', ...readGeneratedImages(images).map(({ url }) => toMarkdownImage(url)), ''].join('\n\n'),
  )
    .replace(/\n{3,}/g, '\n\n')
    .trim();
}
