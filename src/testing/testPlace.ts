import { readSelectedProjects } from '@/chat/data/chatScope';
import { type LivePlace, NO_PLACE } from '@/voice/engine/livePlace';

/** For tests: a conversation as a voice call sees it, with contexts that have these ids. */
export const testPlace = (place: Partial<LivePlace>, ...contexts: string[]): LivePlace => ({
  ...NO_PLACE,
  selectedProjects: readSelectedProjects(contexts.map((id) => ({ id, name: id }))),
  ...place,
});
