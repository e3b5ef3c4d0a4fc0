import type { SelectedMeeting, SelectedMeetingPerson, SelectedProject } from '@/chat/data/chatScope';

/** A conversation, and the contexts, meetings and people that a call may use there. */
export type LiveConversation = {
  /** Counts the user's visits to conversations. It identifies a new conversation, which has no chat yet. */
  visit: number;
  chatId: string | null;
  /** The folder for a chat that the call creates. */
  folderId: string | null;
  selectedProjects: SelectedProject[];
  selectedMeetings: SelectedMeeting[];
  selectedMeetingPeople: SelectedMeetingPerson[];
};

export const NO_CONVERSATION: LiveConversation = {
  visit: -1,
  chatId: null,
  folderId: null,
  selectedProjects: [],
  selectedMeetings: [],
  selectedMeetingPeople: [],
};

/** Whether both are the same conversation. Compares the visits if one is from before it had a chat. */
export const isSameConversation = (
  one: Pick<LiveConversation, 'visit' | 'chatId'>,
  other: Pick<LiveConversation, 'visit' | 'chatId'>,
) => (one.chatId && other.chatId ? one.chatId === other.chatId : one.visit === other.visit);

/**
 * Returns a call's place after the screen has changed. The call stays in its conversation, but uses the contexts,
 * meetings and people that are selected now.
 */
export const withShownSelection = (inCall: LiveConversation, shown: LiveConversation): LiveConversation =>
  isSameConversation(inCall, shown)
    ? { ...shown, visit: inCall.visit, chatId: inCall.chatId ?? shown.chatId }
    : { ...shown, visit: inCall.visit, chatId: inCall.chatId, folderId: inCall.folderId };

export const projectIdsOf = ({ selectedProjects }: LiveConversation) => selectedProjects.map(({ id }) => id);
export const meetingIdsOf = ({ selectedMeetings }: LiveConversation) => selectedMeetings.map(({ id }) => id);
