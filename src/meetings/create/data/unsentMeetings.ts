import { discardUnsentOf } from '@/services/unsent';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';

const RECORD = 'new meeting';

/** Each is kept until a meeting is made of it, or the user lets go of it. */
export const useCallForm = () => useUnsentForm(RECORD, 'call', { link: '', title: '' });
export const useTranscriptForm = () => useUnsentForm(RECORD, 'transcript', { transcript: '', title: '' });

export const discardUnsentMeetings = () => discardUnsentOf(RECORD);
