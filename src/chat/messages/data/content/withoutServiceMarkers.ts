import { changeProse } from '@/markdown/data/fencedCode';
import { replaceClosed } from '@/turns/data/marks/replaceClosed';
import { removeResearchMarkers } from '@/turns/data/marks/researchMarkers';
import { stripCanvasMarkers } from '@/turns/data/marks/stripCanvasMarkers';
import { normalizeEscapedWhitespace } from './escapedWhitespace';
import { withoutEndTokens } from './internalText';

/** Removes the remaining markers, such as "[STATUS:x]". */
export function withoutServiceMarkers(text: string): string {
  const rest = text.includes('[') ? stripCanvasMarkers(removeResearchMarkers(text)) : text;
  return changeProse(rest, (prose) => collapseBlankLines(tidyProse(prose))).trim();
}

export const tidyProse = (prose: string) =>
  normalizeEscapedWhitespace(withoutEndTokens(withoutMarkersAndReferences(prose)));

export const collapseBlankLines = (prose: string) => prose.replace(/\n{3,}/g, '\n\n');

const MARKER = new RegExp(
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

/** The assistant's summary of its changes to a document. Only the marker is removed, and the words stay. */
const SUMMARY = /\[CANVAS_SUMMARY:\s*([^\]]*)\]/g;

/** Search results that the model has copied into its answer. */
const LEAKED_SOURCE =
  /\{\s*"url"\s*:\s*"[^"\n]*"\s*,\s*"title"\s*:\s*"[^"\n]*"\s*,\s*"content"\s*:\s*"[^"\n]*"\s*\}(?:\s*,\s*)?/g;

/** References to the model's own lookups, which lead nowhere: "【5†source】", "[cite: 5]" or "\ue200cite…\ue201". */
const LOOKUP_REFERENCE =
  /【\d+(?::\d+)?†[^】\n]{0,80}】|\ue200[^\ue201\n]{0,200}\ue201|\bcite(?:turn\d+[a-z]+\d+)+|\[cite_start\]|\s?\[cite:\s?\d[\d,\s]{0,80}\]/g;

function withoutMarkersAndReferences(prose: string): string {
  // `replaceClosed` is like `replace`, but fast if many markers have no end.
  const textOnly = prose.includes('[')
    ? replaceClosed(
        replaceClosed(prose, ']', MARKER, () => ''),
        ']',
        SUMMARY,
        (_, summary = '') => summary,
      )
    : prose;
  const rest = /[【\ue200]|\[cite|citeturn/.test(textOnly)
    ? textOnly.replace(LOOKUP_REFERENCE, '')
    : textOnly;
  return rest.includes('"url"') ? rest.replace(LEAKED_SOURCE, '') : rest;
}
