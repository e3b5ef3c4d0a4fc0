import { ALL_MEETINGS_ID, type ScopeLists } from '@/chat/data/chatScope';
import { haptics } from '@/services/device/system/haptics';
import { type Stop, watch } from '@/services/watchStores';
import type { LiveConversation } from '@/voice/engine/liveConversation';
import { isCallActive } from '@/voice/engine/liveVoice';
import type { ChatSession } from '../chatSession';
import { chatDetailOf, chatIdOf, folderForNewChat, visitOf } from '../conversation/conversation';

/** The call's "place": the open conversation, and the contexts, meetings and people that are selected there. */
const placeOf = (chat: ChatSession): LiveConversation => {
  const { contexts, meetings, people } = chat.scope.snapshot();
  const chatId = chatIdOf(chat);
  return {
    visit: visitOf(chat).key,
    chatId,
    folderId: chatId ? (chatDetailOf(chat)?.folder_id ?? null) : folderForNewChat(chat),
    selectedProjects: contexts,
    selectedMeetings: meetings,
    selectedMeetingPeople: people,
  };
};

const idsOnlyIn = (scope: ScopeLists, other: ScopeLists, list: keyof ScopeLists) =>
  scope[list].map(({ id }) => id).filter((id) => !other[list].some((one) => one.id === id));

/** Tells the voice call which place is open. During a call, the assistant is told what has changed. */
export function reportPlaceToCall(chat: ChatSession): Stop {
  const { call } = chat;
  let reportedScope = chat.scope.snapshot();

  return watch([chat.scope, chat.conversation, chat.stored, chat.explorer], () => {
    const scope = chat.scope.snapshot();
    const previousScope = reportedScope;
    reportedScope = scope;
    call.setConversation(placeOf(chat));
    if (!isCallActive(call.snapshot())) return;

    const projectIds = idsOnlyIn(scope, previousScope, 'contexts');
    const meetingIds = idsOnlyIn(scope, previousScope, 'meetings');
    const hasRemoved = (['contexts', 'meetings', 'people'] as const).some(
      (list) => idsOnlyIn(previousScope, scope, list).length > 0,
    );
    const hasAddedPeople = idsOnlyIn(scope, previousScope, 'people').length > 0;
    // New contexts and meetings can be added by their ids. After any other change, the call reports its whole
    // selection, which `setConversation` has updated.
    const needsScopeSync = hasRemoved || hasAddedPeople || meetingIds.includes(ALL_MEETINGS_ID);
    if (!needsScopeSync && projectIds.length + meetingIds.length === 0) return;
    haptics.success();
    void call.addContext({
      projectIds,
      meetingIds: meetingIds.filter((id) => id !== ALL_MEETINGS_ID),
      needsScopeSync,
    });
  });
}
