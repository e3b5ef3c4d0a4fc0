import type { SelectedMeeting, SelectedMeetingPerson, SelectedProject } from '@/chat/data/chatScope';

/** A conversation, and the contexts, meetings and people that a call may use there. */
export type LivePlace = {
  /** Counts the user's visits to conversations. It identifies a new conversation, which has no chat yet. */
  visit: number;
  chatId: string | null;
  /** The folder for a chat that the call creates. */
  folderId: string | null;
  selectedProjects: SelectedProject[];
  selectedMeetings: SelectedMeeting[];
  selectedMeetingPeople: SelectedMeetingPerson[];
};

export const NO_PLACE: LivePlace = {
  visit: -1,
  chatId: null,
  folderId: null,
  selectedProjects: [],
  selectedMeetings: [],
  selectedMeetingPeople: [],
};

/** Whether both are the same conversation. Compares the visits if one is from before it had a chat. */
export const isSameConversation = (
  one: Pick<LivePlace, 'visit' | 'chatId'>,
  other: Pick<LivePlace, 'visit' | 'chatId'>,
) => (one.chatId && other.chatId ? one.chatId === other.chatId : one.visit === other.visit);

/**
 * Returns a call's place after the screen has changed. The call stays in its conversation, but uses the contexts,
 * meetings and people that are selected now.
 */
export const followPlace = (callPlace: LivePlace, screenPlace: LivePlace): LivePlace =>
  isSameConversation(callPlace, screenPlace)
    ? { ...screenPlace, visit: callPlace.visit, chatId: callPlace.chatId ?? screenPlace.chatId }
    : { ...screenPlace, visit: callPlace.visit, chatId: callPlace.chatId, folderId: callPlace.folderId };

export const projectIdsOf = ({ selectedProjects }: LivePlace) => selectedProjects.map(({ id }) => id);
export const meetingIdsOf = ({ selectedMeetings }: LivePlace) => selectedMeetings.map(({ id }) => id);
