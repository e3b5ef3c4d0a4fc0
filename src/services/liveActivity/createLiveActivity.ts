/**
 * Live activities show the progress of long work on the lock screen. `begin` adds one, `report` updates it, and
 * `complete` (after a success) or `finish` removes it.
 */

import { makeSure } from '@/services/makeOnce';
import { crashReporter } from '../device/system/crashReporter';
import {
  liveActivityBridge as bridge,
  type Dismissal,
  type LiveActivityContent,
} from '../device/system/liveActivityBridge';
import { fetchAsUser } from '../fetchAsUser';
import { apiPath } from '../requests';
import { getCurrentSession } from '../session/session';
import { ACTIVITY_REGISTRY, type ActivityKind, type LiveActivityTarget } from './activityKinds';

/**
 * When this many are active, `makeRoom` decides whether a new kind replaces one or is refused.
 */
const MAX_ACTIVITIES = 4;
const SUCCESS_LINGERS_SECONDS = 5;

/**
 * State of one shown activity. `begin` creates it, later calls and the push-token listener change
 * it in place, and `finish` drops it.
 */
type Activity = {
  kind: ActivityKind;
  /** The run or the meeting for which the service sends updates. */
  runRef?: string;
  /**
   * Follows the latest content only: an "active" report after a "failed" one sets it back to
   * false. `finish` reads it to choose the default dismissal.
   */
  wentWrong: boolean;
  push?: { activityId: string; token: string };
  /** The activity and run whose push token the service has. */
  registeredFor?: string;
};

type Ending = { dismissal?: Dismissal; content?: LiveActivityContent; lingerSeconds?: number };

const priorityOf = (kind: ActivityKind) => ACTIVITY_REGISTRY[kind].priority;
/**
 * "cancelled" counts here too, although `report` raises an alert only for "failed".
 */
const wentWrong = ({ status }: LiveActivityContent) => status === 'failed' || status === 'cancelled';

function breadcrumb(message: string, data: Record<string, unknown>) {
  try {
    crashReporter.addBreadcrumb({ category: 'live-activity', level: 'info', message, data });
  } catch {
    // A breadcrumb only helps with crash reports.
  }
}

/** Lets the service update the activity in the background. */
async function registerPushToken(activity: Activity) {
  const { kind, runRef, push } = activity;
  // The token and the run can come in either order. Both the token listener and `begin` call this,
  // and whichever comes first stops here.
  if (!push || !runRef) return;
  const activityAndRun = `${push.activityId}|${runRef}`;
  if (activityAndRun === activity.registeredFor) return;
  try {
    const accessToken = (await getCurrentSession())?.access_token;
    if (!accessToken) return breadcrumb('push-token register skipped (no session)', { kind });
    const body = { kind, runRef, ...push };
    // After a lost response, `makeSure` sends the same body again, so the service must accept the
    // same registration twice.
    const { ok, status } = await makeSure(() =>
      fetchAsUser(apiPath`live-activity/register`, { body, accessToken }),
    );
    if (!ok) return breadcrumb('push-token register non-ok', { kind, status });
    // Set only after an ok response, so after a missing session, a refusal or an error the next
    // token event tries again. It uses the pair read before the awaits, because `begin` may have
    // given the activity a new run since.
    activity.registeredFor = activityAndRun;
    breadcrumb('push-token registered', { kind, activityId: push.activityId });
  } catch (error) {
    breadcrumb('push-token register failed', { kind, error: error instanceof Error ? error.message : error });
  }
}

export function createLiveActivity(disabledKinds: ReadonlySet<ActivityKind>) {
  /** By kind, the oldest first. */
  const active = new Map<string, Activity>();

  // A token for a kind that isn't active is dropped. The registration isn't awaited, which is
  // possible because `registerPushToken` catches its own errors.
  bridge.addPushTokenListener(({ kind, activityId, token }) => {
    const activity = active.get(kind);
    if (!activity) return;
    activity.push = { activityId, token };
    void registerPushToken(activity);
  });

  /** Ends a less important activity if there are too many. Returns false if there is none. */
  function makeRoom(kind: ActivityKind) {
    if (active.size < MAX_ACTIVITIES) return true;
    // The map keeps insertion order and the comparison is strict, so among equal priorities the
    // oldest activity is chosen.
    const lowestKind = [...active.values()]
      .map((activity) => activity.kind)
      .reduce((lowest, other) => (priorityOf(other) < priorityOf(lowest) ? other : lowest));
    const [priority, lowestPriority] = [priorityOf(kind), priorityOf(lowestKind)];
    const breadcrumbData = { kind, priority, lowestKind, lowestPriority, activeCount: active.size };
    // An equal priority isn't enough. With voice (100), recording (80), research (50) and mediaGen
    // (50) active, agent (50) is refused, while harness (70) ends the older of the two at 50.
    if (priority <= lowestPriority) {
      breadcrumb('begin suppressed (at cap, not higher than lowest active)', breadcrumbData);
      return false;
    }
    breadcrumb('begin evicting lowest active to make room', breadcrumbData);
    // Must run before `begin` adds the new entry, or the map would exceed the limit.
    finish(lowestKind);
    return true;
  }

  function begin(kind: ActivityKind, target: LiveActivityTarget, initialContent: LiveActivityContent) {
    if (!bridge.isLiveActivitySupported() || disabledKinds.has(kind)) return;
    const runRef = target.runId ?? target.meetingId;
    const content = { ...initialContent, startedAtMs: initialContent.startedAtMs ?? Date.now() };

    const running = active.get(kind);
    // A kind that is already active skips `makeRoom`, as it needs no further place.
    if (running) {
      breadcrumb('begin redirected to report (same kind)', { kind });
      // A call without a run keeps the current one. A new run needs its own registration, even if
      // the token is the same.
      if (runRef && runRef !== running.runRef) {
        running.runRef = runRef;
        void registerPushToken(running);
      }
      return report(kind, content);
    }
    if (!makeRoom(kind)) return;

    const { priority, accentHex, staleSeconds, backgrounding, deepLink: linkTo } = ACTIVITY_REGISTRY[kind];
    // For audio kinds no run is stored at the start, as the app updates them itself.
    const usePush = backgrounding === 'push';
    const deepLink = linkTo?.(target);
    // Comes first, because `start` may report the push token at once.
    active.set(kind, { kind, runRef: usePush ? runRef : undefined, wentWrong: wentWrong(content) });
    // The relevance score is the priority scaled down, so 30 becomes 0.3.
    bridge.start(kind, content, {
      deepLink,
      accentHex,
      relevanceScore: priority / 100,
      staleSeconds,
      usePush: usePush || undefined,
    });
    breadcrumb('begin', { kind, priority, usePush, hasDeepLink: deepLink !== undefined });
  }

  function report(kind: ActivityKind, content: LiveActivityContent) {
    const activity = active.get(kind);
    if (!activity) return;
    activity.wentWrong = wentWrong(content);
    const { status, title, errorText, detail, subtitle } = content;
    // The alert text falls back from the most specific field to the title, which is always there.
    const alert = status === 'failed' ? { title, body: errorText ?? detail ?? subtitle ?? title } : undefined;
    bridge.update(kind, content, { staleSeconds: ACTIVITY_REGISTRY[kind].staleSeconds, alert });
    breadcrumb('report', { kind, status });
  }

  function finish(
    kind: ActivityKind,
    { dismissal: requestedDismissal, content, lingerSeconds }: Ending = {},
  ) {
    const activity = active.get(kind);
    if (!activity) return;
    // By default, the system leaves a failed or cancelled activity on the lock screen for a while ("default"), and
    // removes any other.
    const defaultDismissal = activity.wentWrong ? 'default' : 'immediate';
    // An explicit dismissal wins. Otherwise any `lingerSeconds`, even 0, leaves the dismissal
    // undefined, so that the default can't compete with the requested time.
    const dismissal = requestedDismissal ?? (lingerSeconds === undefined ? defaultDismissal : undefined);
    bridge.end(kind, { dismissal, content, lingerSeconds });
    breadcrumb('finish', { kind, dismissal, lingerSeconds, hasContent: content !== undefined });
    // From here on, `report` and a second `finish` do nothing for this kind, and `begin` starts a
    // new activity.
    active.delete(kind);
  }

  function complete(
    kind: ActivityKind,
    finalContent: Omit<LiveActivityContent, 'status'> & Partial<LiveActivityContent>,
    { lingerSeconds = SUCCESS_LINGERS_SECONDS }: Pick<Ending, 'lingerSeconds'> = {},
  ) {
    // `status` comes after the spread, so a status in `finalContent` is overridden.
    const content = { ...finalContent, status: 'success' as const };
    // Shows the success before the activity ends, and also clears an earlier failure from
    // `wentWrong`.
    report(kind, content);
    finish(kind, { content, lingerSeconds });
  }

  return { isSupported: bridge.isLiveActivitySupported, begin, report, finish, complete };
}
