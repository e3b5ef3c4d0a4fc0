import { asAnyText, asRecord, asText } from '@/services/parse';
import { requestCancelled } from '@/services/requests';
import { patch } from '@/services/watchStores';
import {
  liveOperationInstruction,
  voiceOperationRecord,
  withReplyLanguageText,
} from '@/voice/tasks/voiceTaskInstructions';
import { gptText } from './callLife';
import { addNote, addTurn, informModel, instructModel, makeModelSay, timeOfCall } from './channel';
import { clarifySpeech, lookupEvidence, lookupSpeech } from './channelTexts';
import type { GptLiveCall } from './gptLive';
import type { DelegationDecision } from './gptLiveApi';

const DEADLINE_MS = 22_000;
const TASK_CONTEXT_CHARS = 14_000;

const TOO_LATE = 'That lookup took too long. Please try again.';
/** The model has often promised already to do it, and would believe that it is being done. */
const ABANDONED_NOTE =
  'Nothing was looked up or started for this request, because the user said or changed something meanwhile. Delegate it again if the user still wants it.';

/**
 * GPT-Live calls no tools itself. It delegates: the service decides what to do, and the result goes back as text. When
 * the user says or selects something new, `userRevision` changes, and the delegation is stale.
 */
export async function delegate(call: GptLiveCall, id: string) {
  const { state, world } = call.engine;
  const { userRevision } = call;
  const thisDelegation = new AbortController();
  const isStale = () => call.phase !== 'open' || call.userRevision !== userRevision;
  call.delegation?.abort();
  call.delegation = thisDelegation;
  patch(state, { isWaiting: true });
  let isTooLate = false;
  const stopDeadline = world.clock.after(DEADLINE_MS, () => {
    isTooLate = true;
    thisDelegation.abort();
  });

  try {
    // If the notes are too long, the oldest are cut off.
    const taskContext = JSON.stringify({ updates: call.operational }).slice(-TASK_CONTEXT_CHARS);
    const decision = await world.service.decideGPTLiveDelegation(
      { sessionId: call.sessionId ?? '', delegationId: id, taskContext },
      thisDelegation.signal,
    );
    if (isStale() || thisDelegation.signal.aborted) throw requestCancelled();
    if (decision.name === 'lookup_result') reportLookup(call, id, decision.args);
    else if (decision.name === 'clarify')
      makeModelSay(call, clarifySpeech(asAnyText(decision.args.message) ?? ''), id);
    else await runOperation(call, id, decision, isStale);
  } catch (error) {
    const isAbandoned = isStale() || (thisDelegation.signal.aborted && !isTooLate);
    const reason = (!isTooLate && asText(asRecord(error).message)) || TOO_LATE;
    // A newer delegation may contain this request too. Asked to repeat it, the model would interrupt that one.
    const isReplaced = call.delegation !== thisDelegation;
    if (!isAbandoned) makeModelSay(call, withReplyLanguageText(reason), id);
    else if (!isReplaced) informModel(call, ABANDONED_NOTE, id);
  } finally {
    stopDeadline();
    if (call.delegation === thisDelegation && call.phase !== 'closed') {
      call.delegation = null;
      patch(state, { isWaiting: false });
    }
  }
}

function reportLookup(call: GptLiveCall, id: string, args: DelegationDecision['args']) {
  const sourceText = asText(args.sourceText);
  if (sourceText)
    addTurn(call, {
      id: asAnyText(args.sourceMessageId) ?? `lookup:${id}`,
      role: 'model',
      transcript: Array.isArray(args.citations) ? gptText('Lookup sources') : sourceText,
      timestamp: timeOfCall(call),
    });
  informModel(call, lookupEvidence(args), id);
  makeModelSay(call, lookupSpeech(args), id);
}

/** Once the tool has begun, its result is reported even if the user has said something new since. */
async function runOperation(
  call: GptLiveCall,
  id: string,
  { name, args }: DelegationDecision,
  isStale: () => boolean,
) {
  const result = await call.oneAtATime(async () =>
    isStale() ? undefined : call.tasks?.onCustomToolCall(name, args, { callId: id }),
  );
  if (!result) throw requestCancelled();
  const { context, thinking } = voiceOperationRecord(name, result);
  addNote(call, context);
  informModel(call, thinking, id);
  instructModel(call, liveOperationInstruction(name), id);
}
