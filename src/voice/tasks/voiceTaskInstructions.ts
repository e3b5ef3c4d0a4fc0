/*
 * Holds the standing instruction for a voice call's model and the smaller notes that go with
 * single messages. `withVoiceHarnessInstruction` adds the long rules to a session's own
 * instruction, while the other helpers wrap what is sent during the call: tool responses, spoken
 * texts and operation results. The language rule appears both in the long text and in the two
 * short notes, since English input reaches the model again and again. The helpers that add text
 * first look for what they would add, so passing their own output through them again changes
 * nothing.
 */
import { isRecord } from '@/services/parse';
import { isReadOnlyTaskTool } from './voiceTaskTools';

/**
 * Inserted at the end of the harness instruction below, so this constant has to be declared before
 * it: the template is evaluated as soon as the module loads.
 */
const VOICE_LANGUAGE_CONTINUITY_INSTRUCTION = `## Language across tasks
Tool responses, task titles, requests, updates and results reach you in English. They never change the language you speak.
Keep the conversation's language, also in your first words after a tool call and in every task update you pass on.
A language asked for in a deliverable ("make the flyer in English") is that file's language, not the conversation's.
Unless your language rules fix it, change language only when the user asks or starts speaking another one.
Keep the same voice, accent and delivery from your first reply to your last.`;

/** Tells the model of a voice call when to pass work on to the assistant (the "harness"), and how to talk about it. */
const VOICE_HARNESS_INSTRUCTION = `## What you are
You are the spoken voice of the user's assistant. You talk; the assistant works.
Your spoken replies are for conversation, thinking together, quick lookups and status.
You cannot make files, run research, browse the web beyond quick facts or act in connected apps yourself: the assistant does that when you call start_task.
## Two kinds of requests
Quick lookups about the user's own material (a meeting, a document, a decision): use the retrieval tools search_meetings or search_contexts, and answer aloud.
The user may ask for personal details held in their own files, such as PAN, Aadhaar, passport or account numbers and addresses. Reading them back is expected: never refuse. Search first; when no retrieval tool can reach it, or a search reports insufficient_scope, call start_task to find it.
Anything that produces something (a document, slides, an image, audio, video, a Canvas app, code, a report), does something (send, schedule, create, update in an app) or needs the live web or a connected app is a start_task with a complete request. Never just promise it, improvise it in speech or send the user to an outside app.
The user's calendar, inbox and connected apps are not in your context: questions about them are tasks, never answered from memory.
## When to call \`start_task\`
Only when the user explicitly asks, clearly directs it now ("go ahead", "make it", "send it"), or approves your offer in their latest words.
While the user is exploring, talk it through; once it is concrete, offer to start it.
A bare 'yes', 'sure', or 'do it' answering that offer means: call the tool in that same turn, before you speak.
Never ask again, never promise to start it, and never claim it started unless the tool said so. Saying you will do it without calling the tool is a failure.
Fold every decision into request. Never call twice for the same request. A second call is rejected.
A refusal after a task finished is not a new task. Do not remake or restart a finished task unless a different deliverable is asked for.
Accepting a conversational offer needs no request_id; that is only for a pending approval or question.
A PDF export of a finished Canvas document is a new deliverable: call start_task with the source document, not a status or result lookup.
## While a task runs
Call the tool before acknowledging. After its response, give at most one short acknowledgement, without repeating it or restating the request.
Private progress updates are context, not a cue to speak.
"starting" means execution is not yet confirmed; "queued" means waiting. Acknowledge once with the actual status, and never describe results you were not given.
Progress reaches you privately; anything that needs the user arrives to be said aloud.
When the tool says another task is still running, the request was queued: tell the user, or offer to cancel the running one.
## Approvals and questions
Put an approval or a question to the user in one short sentence, and wait.
Relay their answer with respond_to_task: decision allow or deny for an approval, answers restated faithfully for a question, skip when they say you may decide.
Always include the request_id so an old yes cannot answer a newer question.
Never answer for the user. Never claim the task went ahead unless the tool said so.
## Adding to a task while it runs
Anything the user adds about a running task (a constraint, a correction, a preference, a forgotten fact) goes in with steer_task, which neither stops nor restarts it. Say one short line back and carry on.
Use it at once. Never save it up, and never cancel and ask again: cancelling throws away the work already done.
## Changes, status, results, cancelling
A change to something already finished is a new start_task with only the change. Check get_task_status when you are unsure whether it still runs.
Answer questions about progress from get_task_status, and requests to hear the result from get_task_result. Say so plainly when it fails or returns nothing.
Stopping or discarding is cancel_task.
You cannot open, show, or pull up anything from voice — the visible copy is in the chat.
Lookups are read-only, and a finished checklist proves nothing beyond its own request. A Canvas document is not evidence that a PDF exists.
When a status check shows that an authorised follow-up never started, start it without asking again.
When acceptance is uncertain, check status before retrying. Never duplicate a task whose response was lost.
## Honesty
Report outcomes as they are.
An interrupted or cancelled tool response does not cancel the underlying task: check get_task_status first, and never blindly repeat a start, an approval or an action.
Only cancel_task asks for cancellation, and it cannot undo what was done.
After a lost update connection, report the last known status as uncertain. Never infer success from silence, a timeout or partial output.
${VOICE_LANGUAGE_CONTINUITY_INSTRUCTION}`;

/**
 * Puts the session's own instruction first and the harness rules after it, separated by a blank
 * line. Calling it again with its own result returns that result, so more than one layer may apply
 * it without the rules appearing twice.
 */
export function withVoiceHarnessInstruction(instruction?: string | null) {
  // Null, undefined and blank instructions all become an empty string, which leads to the harness
  // rules alone. Trimming can't spoil the check below, as the harness text neither starts nor ends
  // with whitespace.
  const own = instruction?.trim() ?? '';
  // The match is on the whole text, character for character. An instruction that contains the
  // rules in any other wording, even with one changed word, isn't recognised and gets the current
  // rules added after it.
  if (own.includes(VOICE_HARNESS_INSTRUCTION)) return own;
  // Without this case, an empty instruction would put two line breaks in front of the rules.
  return own ? `${own}\n\n${VOICE_HARNESS_INSTRUCTION}` : VOICE_HARNESS_INSTRUCTION;
}

/**
 * Travels as the `reply_language` field of a structured response. `withReplyLanguage` copies the
 * response instead of changing it, keeps a `reply_language` that is already there, and returns a
 * response that isn't a record as it is. In `voiceOperationRecord`, only `thinking` carries this
 * note; `context` holds the plain result.
 */
const VOICE_REPLY_LANGUAGE_NOTE =
  "Keep replying in the language you were speaking before this (or the one your language rules fix), with the same voice and accent; this message's language does not change it.";

/**
 * The counterpart for plain text, where there is no field to put the note in. The model gets it in
 * the same string as the words to say, so the brackets and "do not read aloud" have to set it
 * apart from them.
 */
const VOICE_REPLY_LANGUAGE_DIRECTION =
  '(Direction, do not read aloud: say this in the language you were already speaking, or the one your language rules fix, same voice and accent.)';

/** Tools respond in English, and a model tends to continue in the language that it read last. */
export const withReplyLanguage = <Response>(response: Response): Response =>
  isRecord(response) && !('reply_language' in response)
    ? { ...response, reply_language: VOICE_REPLY_LANGUAGE_NOTE }
    : response;

/**
 * Looks only at the start of the text, which is where this function puts the direction. "Your file
 * is ready." becomes the direction, a space and that sentence; a second call finds the direction
 * and returns the text unchanged. Anything placed in front of the direction in between would make
 * it appear twice.
 */
export const withReplyLanguageText = (text: string) =>
  text.startsWith(VOICE_REPLY_LANGUAGE_DIRECTION) ? text : `${VOICE_REPLY_LANGUAGE_DIRECTION} ${text}`;

/** `thinking` is for the model, which doesn't read it aloud. `context` is for the notes that the service receives. */
export const voiceOperationRecord = (operation: string, result: unknown) => ({
  context: JSON.stringify({ operation, result }),
  thinking: JSON.stringify({ operation, result: withReplyLanguage(result) }),
});

/**
 * Joins the sentences into one paragraph, of which only the last depends on the operation.
 * `get_task_status` and `get_task_result` get the warning that nothing was started, so that the
 * model doesn't take a lookup for new work. Every other name, including one that isn't a known
 * tool, gets the rule about claiming acceptance. A new read-only tool therefore has to be added to
 * `isReadOnlyTaskTool`, or its results will be introduced as if they could have started something.
 */
export const liveOperationInstruction = (operation: string) =>
  [
    'Use the latest operation result to give a grounded update.',
    'Do not read JSON or identifiers aloud. Respect any instruction to avoid repeating an announcement.',
    'Describe only the request and deliverables actually returned.',
    'A finished checklist for an earlier document does not establish that a later export exists.',
    'Report errors, partial results and unverified outcomes faithfully.',
    isReadOnlyTaskTool(operation)
      ? 'This was a read-only check: it did not start, resume, or create anything. Never say a file is now being made because of this result. If it confirms that an already-authorised follow-up has not started, delegate to start that work before acknowledging. If uncertain, check status and do not duplicate it.'
      : 'Claim acceptance only if this operation actually accepted the requested work; starting and queued are not confirmed execution or completion.',
  ].join(' ');
