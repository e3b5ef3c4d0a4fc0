import type { SelectedMeeting, SelectedMeetingPerson, SelectedProject } from '@/chat/data/chatScope';

/** A conversation, and the contexts (`selectedProjects`), meetings and people that a call may use there. */
export type LiveConversation = {
  /** A new number each time the user opens a conversation. It identifies one that has no chat yet. */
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

export const isSameConversation = (
  one: Pick<LiveConversation, 'visit' | 'chatId'>,
  other: Pick<LiveConversation, 'visit' | 'chatId'>,
) => (one.chatId && other.chatId ? one.chatId === other.chatId : one.visit === other.visit);

/**
 * Returns the call's conversation, but with the selection on screen. If the screen still shows that conversation, its
 * chat and folder may also be new.
 */
export const withShownSelection = (inCall: LiveConversation, shown: LiveConversation): LiveConversation =>
  isSameConversation(inCall, shown)
    ? { ...shown, visit: inCall.visit, chatId: inCall.chatId ?? shown.chatId }
    : { ...shown, visit: inCall.visit, chatId: inCall.chatId, folderId: inCall.folderId };

export const projectIdsOf = ({ selectedProjects }: LiveConversation) => selectedProjects.map(({ id }) => id);
export const meetingIdsOf = ({ selectedMeetings }: LiveConversation) => selectedMeetings.map(({ id }) => id);
