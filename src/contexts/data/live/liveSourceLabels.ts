/*
 * Turns a live source, or the error of a failed action on one, into text that the user reads.
 * Titles come from a web source's address or from the settings of a connected app, with translated
 * copy as the last resort. The functions for sources get their copy, and the current time where it
 * matters, from the caller; the one for errors looks up the current copy itself.
 */
import {
  type ContextDetailCopy,
  type ContextDetailKey,
  getContextDetailCopy,
  joinFacts,
} from '@/contexts/data/contextDetailCopy';
import { currentCopy } from '@/i18n/copy';
import { getUploadMediaCopy } from '@/i18n/uploadMedia.copy';
import { ApiError } from '@/services/apiErrors';
import { asText, lookUp } from '@/services/parse';
import { decodeUrlPart } from '@/services/urls';
import type { LiveSource } from './liveSources';

/** The settings that may contain a source's name, and the text to show otherwise. */
const NAMING: Record<string, [keys: string, fallback: ContextDetailKey]> = {
  googledrive: ['drive_name drive_id title', 'live.googleDriveItem'],
  onedrive: ['item_name item_id title', 'live.oneDriveItem'],
  github: ['repo_full_name repo title', 'live.githubRepo'],
  notion: ['notion_name database_name notion_id database_id title', 'live.notionSource'],
  linear: ['team_name team_id title', 'live.linearTeam'],
  slack: ['channel_name channel_id title', 'live.slackChannel'],
};

function shortAddress(url: string) {
  try {
    const { hostname, pathname } = new URL(url);
    // Drops the protocol, port, query and fragment. A path that can't be decoded is shown in its
    // encoded form.
    return pathname === '/' ? hostname : hostname + (decodeUrlPart(pathname) ?? pathname);
  } catch {
    // `new URL` throws on text that isn't a complete address, which is then shown as it is.
    return url;
  }
}

export function getDisplayTitle(
  { source_category, source_type, source_config, url }: LiveSource,
  copy: ContextDetailCopy,
) {
  if (source_category === 'web') return url ? shortAddress(url) : copy.sourceType(source_type);
  const naming = lookUp(NAMING, source_type);
  if (!naming) return copy.sourceType(source_type);
  const [keys, fallback] = naming;
  // The first setting with text wins, in the order of the keys. A GitHub source with an empty
  // `repo_full_name` and the `repo` "tides" is called "tides", because `find(Boolean)` skips empty
  // text as well as missing values.
  return (
    keys
      .split(' ')
      .map((key) => asText(source_config[key]))
      .find(Boolean) ?? copy.text(fallback)
  );
}

/** Returns, for example, "RSS · Every 6h · 2 hours ago". */
export const describeLiveSource = (
  { source_config: config, ...source }: LiveSource,
  copy: ContextDetailCopy,
  now: number,
) =>
  joinFacts(
    copy.sourceType(source.source_type),
    source.source_category === 'service' &&
      copy.targetKind(asText(config.target_type) ?? asText(config.target_kind)),
    copy.schedule(source.schedule_interval, 'short'),
    copy.relativeTime(source.last_crawl_at, now),
    source.total_items_ingested > 0 && copy.text('live.ingested', { count: source.total_items_ingested }),
  );

export function describeLiveSourceError(
  error: unknown,
  fallback: ContextDetailKey,
): [title: string, message: string] {
  const { text } = currentCopy(getContextDetailCopy);
  const { api } = currentCopy(getUploadMediaCopy);
  // Other kinds of errors get a status of 0, so they match no case below and end with the caller's
  // fallback.
  const { code, httpStatus } = error instanceof ApiError ? error : { code: null, httpStatus: 0 };
  if (code === 'MANUAL_CRAWL_RATE_LIMIT' || httpStatus === 429)
    return [text('live.slowDown'), text('live.refreshRateLimit')];
  // Has to come before the check for 403, or a policy refusal with that status would get the
  // general permission message.
  if (code === 'ENTERPRISE_POLICY_BLOCKED') return [text('alert.error'), api.enterprisePolicyBlocked];
  return [text('alert.error'), httpStatus === 403 ? api.permissionDenied : text(fallback)];
}
