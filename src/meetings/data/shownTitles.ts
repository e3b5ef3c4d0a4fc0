import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { getMeetingDetailCopy } from '../meetingDetail.copy';

/** What a screen calls a meeting, also one without a title. */
export function useMeetingTitle(title: string) {
  const { untitledMeeting } = useCopy(getIosSurfaceLabelsCopy).meetings;
  return title.trim() ? title : untitledMeeting;
}

/** The same for an event of the calendar. */
export function useEventTitle(title: string) {
  const { text } = useCopy(getMeetingDetailCopy);
  return title.trim() ? title : text('calendar.untitled');
}
