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
  if (!caption) return false;
  const words = content.trim();
  return (
    caption.content.includes(words) || (isSpokenVoiceMessage(caption) && breaksOff(caption.content, words))
  );
}

/** Whoever hangs up may hear less than was said: the caption ends with the first of these words. */
const breaksOff = (caption: string, words: string) =>
  Array.from(words, (_, at) => words.slice(0, at + 1)).some((start) => caption.endsWith(start));

/** From the words that order a task to its own message. */
const TASK_SET_OUT_MS = 60_000;

/**
 * A task that is ordered by voice has a message of its own. In the very words that were spoken it shows once, where they
 * stood. What is typed while a call goes on is the call's, so nobody but a task repeats them there; who has hung up may.
 */
function withoutSpokenOrders(shown: ChatMessage[], isCallActive: boolean) {
  const callsEnd = isCallActive ? shown.length : shown.findLastIndex(isFromCall);
  const spoken = shown.filter((message) => message.role === 'user' && isFromCall(message));
  const tasks = new Map<ChatMessage, ChatMessage>();

  shown.forEach((task, at) => {
    if (task.role !== 'user' || isFromCall(task)) return;
    const order = spoken.find((said) => {
      const passed = (task.createdAt ?? Infinity) - (said.createdAt ?? 0);
      return (
        (at < callsEnd || shown[at - 1] === said) &&
        passed >= 0 &&
        passed <= TASK_SET_OUT_MS &&
        !tasks.has(said) &&
        normalizeSpokenLine(said.content) === normalizeSpokenLine(task.content)
      );
    });
    if (order) tasks.set(order, task);
  });

  const moved = new Set(tasks.values());
  return shown.filter((message) => !moved.has(message)).map((message) => tasks.get(message) ?? message);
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
  return withoutSpokenOrders(inOrder(shown), isActive);
}

/**
 * Where approvals, questions and suggestions stand: a follow-up typed during the run doesn't take that place, and the
 * user's last words in a call don't while a run waits for them.
 */
export const findLastRow = (messages: ChatMessage[], isWaiting: boolean) =>
  messages.findLast(
    (message) => !message.harnessSteer && !(isWaiting && message.role === 'user' && isFromCall(message)),
  );
