/** Public picture sites: what they link to is an image, also without a file's ending. */
const IMAGE_HOSTS = [
  'images.unsplash.com',
  'images.pexels.com',
  'cdn.pixabay.com',
  'upload.wikimedia.org',
  'live.staticflickr.com',
  'i.imgur.com',
  'i.pinimg.com',
  'media.giphy.com',
];

/** The form in which the addresses of images are compared. */
export const normalizeUrl = (url: string) => url.trim().replace(/^<|>$/g, '').replace(/\/+$/, '');

export type ImageMention = {
  url: string;
  /** As it stands in the text. */
  source: string;
  /** The text still needs it where it stands: a page behind it, or a link or code around it. */
  isPartOfText: boolean;
};

const MARKDOWN_IMAGE =
  /!\[(?:(?!!\[|\n[ \t]*\n)[^\]])*\]\(\s*(?:<([^\s>]+)>|((?:[^\s()]|\([^\s()]*\))+))(?:\s+(?:"[^"\n]*"|'[^'\n]*'))?\s*\)/;
const MARKER = /\[IMAGE:([^[\]]+)\]/;
const LINK = /(?:[Ii][Mm][Aa][Gg][Ee]:\s*)?([Hh][Tt][Tt][Pp][Ss]?:\/\/[^\s<>"')\]]+)/;
const MENTION = new RegExp([MARKDOWN_IMAGE, MARKER, LINK].map(({ source }) => source).join('|'), 'g');

/** An address may be followed by what belongs to the sentence. */
const IMAGE_FILE = /^(.+\.(?:jpe?g|png|gif|webp|svg)\/?(?:[?#].*?)?)[.,;:!*_~`]*$/i;
const HOSTED_IMAGE = new RegExp(`^(https?://(?:${IMAGE_HOSTS.join('|')})/.+?)[.,;:!*_~\`]*$`, 'i');

/** Puts something else in the place of each image that a text names. A link to anything else stays. */
export function replaceImages(prose: string, replace: (image: ImageMention) => string): string {
  return prose.replace(MENTION, (source, bracketed, target, marked, link, offset: number) => {
    // "`![text](address)`" tells how one is written.
    if (source.startsWith('!') && isInCode(lineBefore(prose, offset))) return source;
    if (!link) return replace({ url: (bracketed ?? target ?? marked).trim(), source, isPartOfText: false });

    const file = IMAGE_FILE.exec(link)?.[1];
    const url = file ?? HOSTED_IMAGE.exec(link)?.[1];
    if (!url) return source;
    const end = source.length - link.length + url.length;
    return (
      replace({ url, source: source.slice(0, end), isPartOfText: !file || isInLinkOrCode(prose, offset) }) +
      source.slice(end)
    );
  });
}

/** Without its address, "[Get it](…)" and "[1]: …" would lead nowhere, and `curl …` would be another command. */
function isInLinkOrCode(prose: string, offset: number) {
  const before = lineBefore(prose, offset);
  return /(?:\]\(|\]:[ \t]*|[<[])$/.test(before) || isInCode(before);
}

function lineBefore(prose: string, offset: number) {
  const before = prose.slice(Math.max(0, offset - 500), offset);
  return before.slice(before.lastIndexOf('\n') + 1);
}

const isInCode = (before: string) => (before.match(/`+/g) ?? []).length % 2 === 1;
