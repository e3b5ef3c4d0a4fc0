import { changeProse } from '@/markdown/data/fencedCode';
import { replaceClosed } from '@/turns/data/marks/replaceClosed';
import { removeResearchMarkers } from '@/turns/data/marks/researchMarkers';
import { stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';
import { normalizeEscapedWhitespace } from './escapedWhitespace';
import { withoutSignsOfEnd } from './workings';

/** What is left for the reader once everything else has been read from the text. */
export function withoutServiceMarkers(text: string): string {
  const rest = text.includes('[') ? stripCanvasMarkers(removeResearchMarkers(text)) : text;
  return changeProse(rest, (prose) => collapseBlankLines(tidyProse(prose))).trim();
}

/** Without notes of the service, and with real line breaks. */
export const tidyProse = (prose: string) =>
  normalizeEscapedWhitespace(withoutSignsOfEnd(withoutNotes(prose)));

export const collapseBlankLines = (prose: string) => prose.replace(/\n{3,}/g, '\n\n');

const NOTE = new RegExp(
  [
    /\[(?:IMAGE|VIDEO)_DESCRIPTION:[^\]]*\]\n?/,
    /\[AUDIO_CHUNK:[A-Za-z\d+/=]+\]/,
    /\[(?:SEARCH_AUTO_ENABLED|STATUS):\w+\]/,
    /\[AGENT_NARRATION_END\]/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'g',
);

/** What the assistant says of its edit of a document. */
const SUMMARY = /\[CANVAS_SUMMARY:\s*([^\]]*)\]/g;

/** Search results that the model repeated as it got them. */
const LEAKED_SOURCE =
  /\{\s*"url"\s*:\s*"[^"\n]*"\s*,\s*"title"\s*:\s*"[^"\n]*"\s*,\s*"content"\s*:\s*"[^"\n]*"\s*\}(?:\s*,\s*)?/g;

/** Where a model looked something up, as in "【5†source】" and "[cite: 5]", which lead nowhere. */
const LOOKED_UP =
  /【\d+(?::\d+)?†[^】\n]{0,80}】|\ue200[^\ue201\n]{0,200}\ue201|\bcite(?:turn\d+[a-z]+\d+)+|\[cite_start\]|\s?\[cite:\s?\d[\d,\s]{0,80}\]/g;

function withoutNotes(prose: string): string {
  const noted = prose.includes('[')
    ? replaceClosed(
        replaceClosed(prose, ']', NOTE, () => ''),
        ']',
        SUMMARY,
        (_, said = '') => said,
      )
    : prose;
  const rest = /[【\ue200]|\[cite|citeturn/.test(noted) ? noted.replace(LOOKED_UP, '') : noted;
  return rest.includes('"url"') ? rest.replace(LEAKED_SOURCE, '') : rest;
}
