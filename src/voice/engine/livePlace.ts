import type { SelectedMeeting, SelectedMeetingPerson, SelectedProject } from '@/chat/data/chatScope';

/** The conversation on screen, and what a call there may draw on. */
export type LivePlace = {
  /** Tells one stay in a conversation from the next: a new one has no chat yet. */
  visit: number;
  chatId: string | null;
  /** Where a chat that the call makes is put. */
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

/** Still, or again, the same conversation. */
export const isSameConversation = (
  one: Pick<LivePlace, 'visit' | 'chatId'>,
  other: Pick<LivePlace, 'visit' | 'chatId'>,
) => (one.chatId && other.chatId ? one.chatId === other.chatId : one.visit === other.visit);

/**
 * A call keeps the conversation in which it began, wherever the user goes meanwhile. What it may draw on is always
 * what the screen shows.
 */
export const followPlace = (home: LivePlace, now: LivePlace): LivePlace =>
  isSameConversation(home, now)
    ? { ...now, visit: home.visit, chatId: home.chatId ?? now.chatId }
    : { ...now, visit: home.visit, chatId: home.chatId, folderId: home.folderId };

export const projectIdsOf = ({ selectedProjects }: LivePlace) => selectedProjects.map(({ id }) => id);
export const meetingIdsOf = ({ selectedMeetings }: LivePlace) => selectedMeetings.map(({ id }) => id);
