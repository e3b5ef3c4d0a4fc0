import { isFailedMeetingStatus } from '@/meetings/data/meeting';
import { invalidateMeeting } from '@/meetings/data/meetings';
import { fetchMeetingStatus, isPermanentMeetingsError } from '@/meetings/data/meetingsApi';
import { haptics } from '@/services/device/system/haptics';
import type { LockScreen } from './lockScreen';
import type { SessionStore } from './sessionStore';

const POLL_MS = 2500;
const GIVE_UP_MS = 300_000;
/** Long enough for the user to see the result. */
const SHOW_RESULT_MS = 650;

type Surroundings = { store: SessionStore; lockScreen: LockScreen; isSheetOpen: () => boolean };

/** Polls a new meeting until it is ready, has failed or takes too long, and then opens it. */
export function watchProcessing(meetingId: string, { store, lockScreen, isSheetOpen }: Surroundings) {
  const deadline = Date.now() + GIVE_UP_MS;
  let isOver = false;
  let closeTimer: ReturnType<typeof setTimeout> | undefined;
  // At fixed times, so that a request that hangs delays neither the next one nor the deadline.
  const polling = setInterval(() => (Date.now() < deadline ? poll() : closeSession()), POLL_MS);

  function stop() {
    isOver = true;
    clearInterval(polling);
    clearTimeout(closeTimer);
  }

  function closeSession() {
    stop();
    // The meeting doesn't open if the user is busy with something else.
    const isWatched = store.session().uiVisible && isSheetOpen();
    store.clearSession();
    if (isWatched) store.openMeeting(meetingId);
  }

  function showResult(isDone: boolean) {
    stop();
    void invalidateMeeting(meetingId);
    if (isDone) haptics.success();
    else {
      haptics.warning();
      lockScreen.fail();
    }
    closeTimer = setTimeout(() => {
      if (isDone) lockScreen.complete();
      closeSession();
    }, SHOW_RESULT_MS);
  }

  async function poll() {
    try {
      const { status } = await fetchMeetingStatus(meetingId);
      if (isOver) return;
      if (status === 'done' || isFailedMeetingStatus(status ?? '')) showResult(status === 'done');
    } catch (error) {
      // If the meeting was deleted, there is nothing to open, and the user can start another one.
      if (!isOver && isPermanentMeetingsError(error)) {
        stop();
        store.clearSession();
      }
      console.warn('[MeetingRecording] Failed to poll meeting status:', error);
    }
  }

  void poll();
  return stop;
}
