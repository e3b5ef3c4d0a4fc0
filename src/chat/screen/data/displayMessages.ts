import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { normalizeSpokenLine } from '@/voice/engine/liveTurns';
import { inOrder } from './inOrder';

export function isSpokenVoiceMessage({ voiceMetadata, liveMetadata }: ChatMessage) {
  return voiceMetadata && 'kind' in voiceMetadata
    ? voiceMetadata.kind === 'speech'
    : liveMetadata !== undefined;
}

/** Said or typed into a call. */
const isFromCall = (message: ChatMessage) =>
  isSpokenVoiceMessage(message) || message.liveMetadata !== undefined;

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

/** From the words that order a task to its own message. */
const TASK_SET_OUT_MS = 60_000;

/**
 * A task that is ordered by voice has a message of its own. Where that follows at once, in the very words that were
 * spoken, these show once. Nothing else links the two: where the words differ, or a reply stands between them, both stay.
 */
function withoutSpokenOrders(shown: ChatMessage[]) {
  const orders = shown.filter((said, at) => {
    const next = shown[at + 1];
    return (
      said.role === 'user' &&
      next?.role === 'user' &&
      isFromCall(said) &&
      !isFromCall(next) &&
      (next.createdAt ?? Infinity) - (said.createdAt ?? 0) <= TASK_SET_OUT_MS &&
      normalizeSpokenLine(said.content) === normalizeSpokenLine(next.content)
    );
  });
  return orders.length > 0 ? shown.filter((message) => !orders.includes(message)) : shown;
}

type Call = { isActive: boolean; captionsMode: 'off' | 'minimal' | 'full'; captions: ChatMessage[] };

/** The conversation as it is shown, by time. During a call what is spoken shows only with full captions; typed words always do. */
export function displayMessages(messages: ChatMessage[], { isActive, captionsMode, captions }: Call) {
  const showsCaptions = captionsMode === 'full';
  const savedKeys = new Set(messages.map(({ liveTurnKey }) => liveTurnKey));
  const provisional = captions.filter(
    (caption) =>
      (showsCaptions || !isSpokenVoiceMessage(caption)) && !savedKeys.has(caption.liveMetadata?.turnKey),
  );
  const ids = new Set<string>();

  const shown = [...messages.filter((message) => !isCaptioned(message, provisional)), ...provisional]
    .filter((message) => !isActive || showsCaptions || !isSpokenVoiceMessage(message))
    .filter(({ id }) => !ids.has(id) && ids.add(id));
  return withoutSpokenOrders(inOrder(shown));
}

/**
 * Where approvals, questions and suggestions stand: a follow-up typed during the run doesn't take that place, and the
 * user's last words in a call don't while a run waits for them.
 */
export const findLastRow = (messages: ChatMessage[], isWaiting: boolean) =>
  messages.findLast(
    (message) => !message.harnessSteer && !(isWaiting && message.role === 'user' && isFromCall(message)),
  );
