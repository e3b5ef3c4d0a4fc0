import type { ChatMessage } from '@/chat/messages/data/chatMessage';

export function isSpokenVoiceMessage({ voiceMetadata, liveMetadata }: ChatMessage) {
  return voiceMetadata && 'kind' in voiceMetadata
    ? voiceMetadata.kind === 'speech'
    : liveMetadata !== undefined;
}

/** A turn is stored with the time that the service saw it begin, which is not quite its caption's. */
const START_SLACK_MS = 1000;

/**
 * GPT-Live stores each turn while the call goes on, without a key. Its caption wins, since that may hold
 * later words of the same speaker too.
 */
function isCaptioned(message: ChatMessage, captions: ChatMessage[]) {
  if (!isSpokenVoiceMessage(message)) return false;
  const { role, content, createdAt = 0 } = message;
  const caption = captions.findLast(
    (one) => one.role === role && (one.createdAt ?? 0) <= createdAt + START_SLACK_MS,
  );
  return caption?.content.includes(content.trim()) === true;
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

  return [...messages.filter((message) => !isCaptioned(message, provisional)), ...provisional]
    .filter((message) => !isActive || showsCaptions || !isSpokenVoiceMessage(message))
    .filter(({ id }) => !ids.has(id) && ids.add(id))
    .sort(({ createdAt: one = Infinity }, { createdAt: other = Infinity }) =>
      one === other ? 0 : one - other,
    );
}

/** Where approvals, questions and suggestions stand: a follow-up typed during the run doesn't take that place. */
export const findLastRow = (messages: ChatMessage[]) =>
  messages.findLast(({ harnessSteer }) => !harnessSteer);
