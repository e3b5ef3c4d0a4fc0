const HOST = 'youtube.com';
const SHORT_HOST = 'youtu.be';
const THUMBNAILS_ORIGIN = 'https://i.ytimg.com';

const host = `(?:www\\.)?${HOST.replace('.', '\\.')}`;
const linkForms = [
  `${host}/watch\\?(?:.*?&)??v=`,
  `${SHORT_HOST.replace('.', '\\.')}/`,
  `${host}/embed/`,
  `${host}/shorts/`,
];

const VIDEO_ID = '([\\w-]{11})';

/** Matches each link to a YouTube video in a text. Global patterns remember a position, so each use needs a new one. */
export const youTubeLinkPattern = () =>
  new RegExp(`(?:https?://)?(?:${linkForms.join('|')})${VIDEO_ID}`, 'g');

const idPatterns = linkForms.map((form) => new RegExp(form + VIDEO_ID));

export function extractYouTubeVideoId(url: string) {
  for (const pattern of idPatterns) {
    const id = pattern.exec(url)?.[1];
    if (id) return id;
  }
  return null;
}

export const youTubeThumbnail = (videoId: string) => `${THUMBNAILS_ORIGIN}/vi/${videoId}/hqdefault.jpg`;

/** With `enablejsapi`, the player obeys the message with which `ForeignPage` pauses it in browsers. */
export const youTubePlayer = (videoId: string) =>
  `https://www.${HOST}/embed/${videoId}?autoplay=1&playsinline=1&rel=0&enablejsapi=1`;
