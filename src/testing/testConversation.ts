import { readSelectedProjects } from '@/chat/data/chatScope';
import { type LiveConversation, NO_CONVERSATION } from '@/voice/engine/liveConversation';

/** A conversation as a voice call sees it, with contexts that have these ids. */
export const testConversation = (
  conversation: Partial<LiveConversation>,
  ...contexts: string[]
): LiveConversation => ({
  ...NO_CONVERSATION,
  selectedProjects: readSelectedProjects(contexts.map((id) => ({ id, name: id }))),
  ...conversation,
});
