import type { ChatMessage } from '@/chat/messages/data/chatMessage';

export function isSpokenVoiceMessage({ voiceMetadata, liveMetadata }: ChatMessage) {
  return voiceMetadata && 'kind' in voiceMetadata
    ? voiceMetadata.kind === 'speech'
    : liveMetadata !== undefined;
}

type Call = { isActive: boolean; captionsMode: 'off' | 'minimal' | 'full'; captions: ChatMessage[] };

/** The conversation as it is shown, by time. During a call what is spoken shows only with full captions. */
export function displayMessages(messages: ChatMessage[], { isActive, captionsMode, captions }: Call) {
  const showsCaptions = captionsMode === 'full';
  const savedKeys = new Set(messages.map(({ liveTurnKey }) => liveTurnKey));
  const provisional = showsCaptions
    ? captions.filter(({ liveMetadata }) => !savedKeys.has(liveMetadata?.turnKey))
    : [];
  const ids = new Set<string>();

  return [...messages, ...provisional]
    .filter((message) => !isActive || showsCaptions || !isSpokenVoiceMessage(message))
    .filter(({ id }) => !ids.has(id) && ids.add(id))
    .sort(({ createdAt: one = Infinity }, { createdAt: other = Infinity }) =>
      one === other ? 0 : one - other,
    );
}

/** Where approvals, questions and suggestions stand: a follow-up typed during the run doesn't take that place. */
export const findLastRow = (messages: ChatMessage[]) =>
  messages.findLast(({ harnessSteer }) => !harnessSteer);
