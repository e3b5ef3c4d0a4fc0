import { alarms } from '@/services/device/system/alarm';

const NOTICE_ID = 'meeting-dead-mic';
const VIBRATION = [0, 500, 250, 500, 250, 500];
const SECOND_DISMISSAL_MS = 2000;

let alerts = 0;
let delivery: Promise<void> | null = null;

/** Warns the user that nothing is being recorded. Vibrates even if notifications aren't allowed. Never rejects. */
export function raiseDeadMicAlert({
  title,
  body,
  channelName,
}: Record<'title' | 'body' | 'channelName', string>) {
  alerts++;
  alarms.vibrate(VIBRATION);
  const channel = { id: 'meeting-recording-alerts', name: channelName };
  const data = { type: 'meeting_no_audio', href: '/meetings' };
  delivery = alarms.post({ id: NOTICE_ID, title, body, data, channel, pattern: VIBRATION }).catch(() => {});
  return delivery;
}

export async function dismissDeadMicAlert() {
  const [lastDelivery, alertsBefore] = [delivery, alerts];
  delivery = null;
  if (!lastDelivery) return;
  await lastDelivery;
  await alarms.remove(NOTICE_ID);
  // The system may show the notification late, so this removes it again. A newer alert stays.
  setTimeout(() => {
    if (alerts === alertsBefore) alarms.remove(NOTICE_ID).catch(() => {});
  }, SECOND_DISMISSAL_MS);
}
