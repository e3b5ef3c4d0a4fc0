import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { changeProse } from '@/markdown/data/fencedCode';
import { changeOutsideMath } from '@/markdown/data/math/math';
import { stripPlanMarkersForDisplay } from '@/plans/data/planMarkers';
import { removeResearchMarkers } from '@/turns/data/marks/researchMarkers';
import { stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';
import { type ChatMessage, NARRATION_END } from './chatMessage';
import { removeCitationMarkers } from './citations';
import { withFencesOnOwnLines } from './content/fencesOnOwnLines';
import { extractInternalText } from './content/internalText';
import { changeOutsideUnfencedCode } from './content/unfencedCode';
import { collapseBlankLines, tidyProse } from './content/withoutServiceMarkers';
import { replaceImages } from './images';
import { readGeneratedImages, readPendingMedia, replaceMediaMarkers } from './media';
import { extractReasoning } from './reasoning';
import { typedTextOf } from './typedTextOf';

const pendingTexts = {
  image: 'Generating image…',
  video: 'Generating video…',
  music: 'Generating music…',
} as const;

/** Only replies are read as markdown. */
export const plainTextOf = (message: Pick<ChatMessage, 'role' | 'content' | 'attachments'>) =>
  message.role === 'user' ? typedTextOf(message) : messageToPlainText(message.content);

/** Returns a reply's markdown to copy or share, with links in place of media. */
export function messageToPlainText(text: string | null | undefined): string {
  if (!text) return '';
  // An agent's remarks about its work are a paragraph of their own.
  const separated = text.replaceAll(NARRATION_END, '\n\n');
  const withoutMarkers = removeResearchMarkers(
    stripCanvasMarkers(stripPlanMarkersForDisplay(withFencesOnOwnLines(separated))),
  );
  const ignoreThoughts = () => {};
  const isStreaming = false;
  // Thoughts are in markers ("[REASONING:…]") or in tags ("<think>…</think>").
  const withoutThoughts = extractInternalText(
    extractReasoning(removeCitationMarkers(withoutMarkers), ignoreThoughts),
    ignoreThoughts,
    isStreaming,
  );
  // Repeated, because other markers may now be at the beginning of a line.
  const answer = withFencesOnOwnLines(withoutThoughts);
  // `tidyProse` replaces a written "\n" with a line break, which would damage code and formulas.
  return changeOutsideUnfencedCode(answer, (text) =>
    changeOutsideMath(text, (rest) => changeProse(rest, toPlainProse)),
  ).trim();
}

export const hasPlanToCopy = (reply: string) => reply.includes('[PLAN:{');

/** Returns a reply's text to copy, with its plan below. */
export async function replyToCopy(reply: string) {
  const plan = hasPlanToCopy(reply) && (await import('@/plans/data/planAsText')).planAsText(reply);
  return [reply, plan || ''].map(messageToPlainText).filter(Boolean).join('\n\n');
}

function toPlainProse(prose: string) {
  const readable = replaceImages(replaceMediaMarkers(prose, describeMedia), ({ url, source }) => {
    // "![Sea](URL)" and "[IMAGE:URL]" become "URL".
    const isMarkup = source.startsWith('!') || source.startsWith('[');
    return isMarkup ? url : source;
  });
  const lines = tidyProse(readable).split('\n');
  return collapseBlankLines(lines.map((line) => line.trimEnd()).join('\n'));
}

function describeMedia(name: string, payload: string) {
  if (name === 'VIDEO' || name === 'AUDIO') return payload;
  if (name === 'GENERATED_IMAGES') {
    const links = readGeneratedImages(payload).map(({ url }) => url);
    return links.length > 0 ? ['', ...links, ''].join('\n') : '';
  }
  const pending = name === 'MEDIA_GENERATING' && readPendingMedia(payload);
  return pending ? currentIosUiText(chatTexts, pendingTexts[pending.kind]) : '';
}
