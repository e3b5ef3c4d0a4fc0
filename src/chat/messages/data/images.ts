/**
 * Public image sites. Their links count as images even without a file extension, but may lead to a web page. Only the site
 * learns which of its URLs are requested, so these images always load (`isPublicImage`). Imgur and Giphy are missing, as
 * they tell whoever has uploaded an image at once how often it was seen.
 */
export const IMAGE_HOSTS = [
  'images.unsplash.com',
  'images.pexels.com',
  'cdn.pixabay.com',
  'upload.wikimedia.org',
  'live.staticflickr.com',
  'i.pinimg.com',
];

/** Makes URLs comparable: "<https://a.example/>" becomes "https://a.example". */
export const normalizeUrl = (url: string) => url.trim().replace(/^<|>$/g, '').replace(/\/+$/, '');

export type ImageMention = {
  url: string;
  /** The mention as written in the text. */
  source: string;
  /** Whether the text still needs the URL: it may lead to a web page or contain words, or is part of a link or of code. */
  isPartOfText: boolean;
};

/** Matches an image such as `![Sea](https://a.example/sea.jpg "Title")`. */
const MARKDOWN_IMAGE =
  /!\[(?:(?!!\[|\n[ \t]*\n)[^\]])*\]\(\s*(?:<([^\s>]+)>|((?:[^\s()]|\([^\s()]*\))+))(?:\s+(?:"[^"\n]*"|'[^'\n]*'))?\s*\)/;
/** An address has no spaces, unlike the words in a draft's "[IMAGE: A boat at dawn]". */
const MARKER = /\[IMAGE:(\s*[^\s[\]]+\s*)\]/;
/**
 * Matches a URL, and the word before it in "Image: https://a.example/sea.jpg". Chinese and Japanese sentences continue
 * without a space, so their punctuation also ends the URL.
 */
const LINK = /(?:[Ii][Mm][Aa][Gg][Ee]:\s*)?([Hh][Tt][Tt][Pp][Ss]?:\/\/[^\s<>"')\]。，、；：！？）」』】]+)/;
const MENTION = new RegExp([MARKDOWN_IMAGE, MARKER, LINK].map(({ source }) => source).join('|'), 'g');

/** Matches the URL of an image file, and the punctuation after it, which belongs to the sentence. */
const IMAGE_FILE = /^(.+\.(?:jpe?g|png|gif|webp|svg)\/?(?:[?#].*?)?)[.,;:!*_~`]*$/i;
const HOSTS = IMAGE_HOSTS.join('|').replaceAll('.', '\\.');
const HOSTED_IMAGE = new RegExp(`^(https?://(?:${HOSTS})/.+?)[.,;:!*_~\`]*$`, 'i');

/**
 * Unsplash and Pexels add a second image to the first, as in "?mark=https://a.example/b.png", and request it themselves. A
 * word is no address, as in "?blend=111827&blend-mode=multiply", which adds a colour.
 */
const SECOND_IMAGE = /[?&;](?:(?:mark|blend|mask)(?!(?:-[a-z]+)?=[\w-]*(?:[&;]|$))|[^=&;]*%)/i;

/** Whether only a public image site learns of a request for this URL. */
export const isPublicImage = (url: string) => HOSTED_IMAGE.test(url) && !SECOND_IMAGE.test(url);

const HOSTED_ADDRESS = new RegExp(`//(?:${HOSTS})/[^\\s"'\`<>)]+`, 'gi');

/** Removes the images with a second one from a page's code. Its scripts could still put such a URL together. */
export const removeSecondImages = (code: string) =>
  code.replace(HOSTED_ADDRESS, (url) => (SECOND_IMAGE.test(url) ? '' : url));

/** Replaces images in markdown and in markers, and links to images. */
export function replaceImages(prose: string, replace: (image: ImageMention) => string): string {
  return prose.replace(MENTION, (source, urlInBrackets, plainUrl, markerUrl, bareLink, offset: number) => {
    // Code such as "`![text](address)`" only explains how to write an image.
    if (source.startsWith('!') && isInCode(lineBefore(prose, offset))) return source;
    if (!bareLink)
      return replace({ url: (urlInBrackets ?? plainUrl ?? markerUrl).trim(), source, isPartOfText: false });

    const file = IMAGE_FILE.exec(bareLink)?.[1];
    const url = file ?? HOSTED_IMAGE.exec(bareLink)?.[1];
    if (!url) return source;
    const mayBeWebPage = !file;
    // In "https://a.example/a.png?w=800后面", the letters may be a word of the sentence.
    const mayContainWords = /[?#].*\P{ASCII}/u.test(url);
    // The match may begin with "Image: ", which `bareLink` doesn't contain.
    const punctuationStart = source.length - bareLink.length + url.length;
    return (
      replace({
        url,
        source: source.slice(0, punctuationStart),
        isPartOfText: mayBeWebPage || mayContainWords || isInLinkOrCode(prose, offset),
      }) + source.slice(punctuationStart)
    );
  });
}

/** Without its URL, "[Get it](…)" or "[1]: …" would lead nowhere, and `curl …` would be another command. */
function isInLinkOrCode(prose: string, offset: number) {
  const before = lineBefore(prose, offset);
  return /(?:\]\(|\]:[ \t]*|[<[])$/.test(before) || isInCode(before);
}

function lineBefore(prose: string, offset: number) {
  const before = prose.slice(Math.max(0, offset - 500), offset);
  return before.slice(before.lastIndexOf('\n') + 1);
}

const isInCode = (before: string) => (before.match(/`+/g) ?? []).length % 2 === 1;
