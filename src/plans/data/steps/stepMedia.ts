import { isMediaFile } from '@/chat/messages/data/media';
import { shorten } from '@/services/shorten';

const IMAGE = /\[IMAGE:(https?:\/\/[^\]]+)\]/g;
const AUDIO = /\[Audio\]\((https?:\/\/[^)]+)\)|\[AUDIO:(https?:\/\/[^\]]+)\]/g;
const VIDEO = /\[Video\]\((https?:\/\/[^)]+)\)|\[VIDEO:(https?:\/\/[^\]]+)\]/g;

/** Separates an output's images, recordings and videos from its text. */
export function extractMediaMarkers(output: string) {
  const [withoutImages, imageUrls] = takeUrls(output, IMAGE);
  const [withoutAudio, audioUrls] = takeUrls(withoutImages, AUDIO);
  const [text, videoUrls] = takeUrls(withoutAudio, VIDEO);
  return { cleanText: text.trim(), imageUrls, audioUrls, videoUrls };
}

function takeUrls(text: string, marker: RegExp): [rest: string, urls: string[]] {
  const urls = new Set<string>();
  const rest = text.replace(marker, (source: string, one?: string, other?: string) => {
    const url = (one ?? other ?? '').trim().replace(/>$/, '');
    // A link such as "[Video](…)" may lead to a web page.
    if (source.endsWith(')') && !isMediaFile(url)) return source;
    urls.add(url);
    return '';
  });
  return [rest, [...urls]];
}

/** Returns the first line of a document, or its type if it is empty. */
export function buildArtifactSummary(code: string, type: string) {
  const line = /\S.*/.exec(code)?.[0].trim() ?? type;
  return shorten(line, 80, '…', 80);
}

/** The id of a step's document in the canvas. It also replaces the message's id, which all steps share. */
export const stepArtifactId = (messageId: string, stepKey: string) => `plan-${messageId}-${stepKey}`;
