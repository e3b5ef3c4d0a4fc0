import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { normalizeSpokenLine } from '@/voice/engine/liveTurns';
import { inOrder } from './inOrder';

// Merges a conversation's messages with the captions of its voice call, which show what is said or typed there until it
// is stored. Nothing may appear twice. Only captions have `liveMetadata`.

export function isSpokenVoiceMessage({ voiceMetadata, liveMetadata }: ChatMessage) {
  return voiceMetadata && 'kind' in voiceMetadata
    ? voiceMetadata.kind === 'speech'
    : liveMetadata !== undefined;
}

/** Unlike `isSpokenVoiceMessage`, also true for the caption of a typed message. */
const isFromCall = (message: ChatMessage) =>
  isSpokenVoiceMessage(message) || message.liveMetadata !== undefined;

/** The service's time for a spoken turn differs a little from the caption's. */
const START_TOLERANCE_MS = 1000;

/**
 * Whether a caption already shows the message. Usually their keys tell this (`liveTurnKey`), but calls with GPT-Live
 * store none. Then the caption stays, as it may also contain what was said later.
 */
function isCaptioned(message: ChatMessage, captions: ChatMessage[]) {
  if (!isSpokenVoiceMessage(message)) return false;
  const { role, content, createdAt = 0 } = message;
  const caption = captions.findLast(
    (one) => one.role === role && (one.createdAt ?? 0) <= createdAt + START_TOLERANCE_MS,
  );
  if (!caption) return false;
  const words = content.trim();
  return (
    caption.content.includes(words) ||
    (isSpokenVoiceMessage(caption) && endsWithBeginningOf(caption.content, words))
  );
}

/**
 * Whether the caption ends with the beginning of the stored text, as the user has hung up: "I think we" for "I think we
 * should go".
 */
const endsWithBeginningOf = (caption: string, words: string) =>
  Array.from(words, (_, at) => words.slice(0, at + 1)).some((start) => caption.endsWith(start));

/** Between a spoken order and the message of its task. */
const MAX_TASK_DELAY_MS = 60_000;

/**
 * If the user says "Draw a kite" in a call, this starts a task. Its message has the same words, and replaces the spoken
 * order.
 */
function withTasksInsteadOfOrders(shown: ChatMessage[], isCallActive: boolean) {
  const callEnd = isCallActive ? shown.length : shown.findLastIndex(isFromCall);
  const spoken = shown.filter((message) => message.role === 'user' && isFromCall(message));
  const taskByOrder = new Map<ChatMessage, ChatMessage>();

  shown.forEach((task, at) => {
    if (task.role !== 'user' || isFromCall(task)) return;
    const order = spoken.find((said) => {
      // After the call, only the message right after the order counts, as the user may type the same words again.
      const mayBeItsTask = at < callEnd || shown[at - 1] === said;
      const delayMs = (task.createdAt ?? Infinity) - (said.createdAt ?? 0);
      return (
        mayBeItsTask &&
        delayMs >= 0 &&
        delayMs <= MAX_TASK_DELAY_MS &&
        !taskByOrder.has(said) &&
        normalizeSpokenLine(said.content) === normalizeSpokenLine(task.content)
      );
    });
    if (order) taskByOrder.set(order, task);
  });

  const movedTasks = new Set(taskByOrder.values());
  return shown
    .filter((message) => !movedTasks.has(message))
    .map((message) => taskByOrder.get(message) ?? message);
}

type Call = { isActive: boolean; captionsMode: 'off' | 'minimal' | 'full'; captions: ChatMessage[] };

/** During a call, spoken messages are only shown with full captions. */
export function displayMessages(messages: ChatMessage[], { isActive, captionsMode, captions }: Call) {
  const showsCaptions = captionsMode === 'full';
  const savedKeys = new Set(messages.map(({ liveTurnKey }) => liveTurnKey));
  const unsavedCaptions = captions.filter(
    (caption) =>
      (showsCaptions || !isSpokenVoiceMessage(caption)) && !savedKeys.has(caption.liveMetadata?.turnKey),
  );
  const ids = new Set<string>();

  const shown = [...messages.filter((message) => !isCaptioned(message, unsavedCaptions)), ...unsavedCaptions]
    .filter((message) => !isActive || showsCaptions || !isSpokenVoiceMessage(message))
    .filter(({ id }) => !ids.has(id) && ids.add(id));
  return withTasksInsteadOfOrders(inOrder(shown), isActive);
}

/**
 * Approvals, questions and suggestions are shown below this message. Skips follow-ups typed during the run
 * (`harnessSteer`), and what is said in a call while a run is waiting.
 */
export const findLastRow = (messages: ChatMessage[], isWaiting: boolean) =>
  messages.findLast(
    (message) => !message.harnessSteer && !(isWaiting && message.role === 'user' && isFromCall(message)),
  );
