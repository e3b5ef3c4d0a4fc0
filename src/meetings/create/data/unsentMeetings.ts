import { discardUnsentForms } from '@/services/unsent';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';

const RECORD = 'new meeting';

/** The device keeps these forms until a meeting is created from them or the user discards them. */
export const useCallForm = () => useUnsentForm(RECORD, 'call', { link: '', title: '' });
export const useTranscriptForm = () => useUnsentForm(RECORD, 'transcript', { transcript: '', title: '' });

export const discardUnsentMeetings = () => discardUnsentForms(RECORD);
