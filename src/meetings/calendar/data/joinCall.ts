import { currentCopy } from '@/i18n/copy';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { showAlert } from '@/services/alerts';
import { openWithSystem } from '@/services/device/pages/webPage';

/** Opens the link through the system, so that the app of the call's provider can handle it. */
export const joinCall = (link: string) =>
  openWithSystem(link).catch((error) => {
    console.warn('[CalendarEvent] Failed to open meeting link:', error);
    showAlert(currentCopy(getMeetingDetailCopy).text('status.error'), link);
  });
