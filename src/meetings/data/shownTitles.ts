import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { getMeetingDetailCopy } from '../meetingDetail.copy';

/** Returns a meeting's title, or a default one if it has none. */
export function useMeetingTitle(title: string) {
  const { untitledMeeting } = useCopy(getIosSurfaceLabelsCopy).meetings;
  return title.trim() ? title : untitledMeeting;
}

/** Returns a calendar event's title, or a default one if it has none. */
export function useEventTitle(title: string) {
  const { text } = useCopy(getMeetingDetailCopy);
  return title.trim() ? title : text('calendar.untitled');
}
