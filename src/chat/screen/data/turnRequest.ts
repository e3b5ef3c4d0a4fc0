import {
  ALL_MEETINGS_ID,
  type SelectedMeeting,
  type SelectedMeetingPerson,
  type SelectedProject,
} from '@/chat/data/chatScope';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { WireMessage } from '@/turns/data/turnTypes';

export const hasTypedContextMention = (text: string) => /(?:^|\W)@contexts?\b/i.test(text);
export const hasTypedMeetingMention = (text: string) => /(?:^|\W)@meetings?\b/i.test(text);

/** An agent needs the whole conversation. The harness already has it. */
export function buildMessagesForSend(history: ChatMessage[], message: WireMessage, isHarness: boolean) {
  const earlier = isHarness ? [] : history.filter(({ role }) => role !== 'system');
  return [...earlier, message].map(
    ({ role, content, attachments, recipeMetadata }): WireMessage => ({
      role,
      content,
      attachments,
      recipeMetadata,
    }),
  );
}

type Lists = { contexts: SelectedProject[]; meetings: SelectedMeeting[]; people: SelectedMeetingPerson[] };

const idsOf = (list: { id: string }[]) => list.map(({ id }) => id);

/** Returns the selected sources in the format of a turn's request, and two facts about them. */
export function describeScope({ contexts, meetings, people }: Lists) {
  const hasAllMeetings = meetings.some(({ id }) => id === ALL_MEETINGS_ID);
  return {
    selectedProjectIds: idsOf(contexts.filter(({ isCommunity }) => !isCommunity)),
    communityContextIds: idsOf(contexts.filter(({ isCommunity }) => isCommunity)),
    selectedMeetingIds: hasAllMeetings ? undefined : idsOf(meetings),
    selectedMeetingPeople: people,
    hasAllMeetings,
    /** Whether the selection leaves less space for an open document. */
    isHeavy: contexts.length + meetings.length > 0,
  };
}
