/*
 * Answers the function calls that the model makes during a call. `handleToolCall` takes a batch,
 * lets `runTool` choose a handler for each call, and sends the results in one message. The link's
 * `runningTools` and `answeredTools`, keyed by call id, keep a repeated call from running twice.
 * `cancelToolCalls` changes the same map while a batch is running. That doesn't stop a handler: it
 * can ask `isCancelled` of its context, and its result is left out.
 */
import type { LiveToolCallContext } from '@/voice/engine/liveVoice';
import { withReplyLanguage } from '@/voice/tasks/voiceTaskInstructions';
import { VOICE_HARNESS_TOOL_NAMES } from '@/voice/tasks/voiceTaskTools';
import { awaitReply } from '../dialoguePhase';
import { type Call, type Gemini, isOpen, type Link, send } from '../gemini';
import { type ToolResult, toolResults } from '../messages/clientMessages';
import type { LiveFunctionCall } from '../messages/serverMessages';
import { queueNote } from '../notes/notes';
import { type ConversationExcerpt, conversationExcerpt, isRetrievalTool } from './retrievalTools';

// The tools of the model: searches in contexts and meetings, tasks for the assistant, and those of the screen that
// opened the call.

const failure = (message: string) => ({ status: 'error', message });

/**
 * Runs the tool calls one after another, and sends their results together, unless the connection (`link`) was replaced
 * meanwhile.
 */
export async function handleToolCall(gemini: Gemini, call: Call, link: Link, received: LiveFunctionCall[]) {
  const { sessionId, sessionScopeToken } = call;
  const { runningTools, answeredTools } = link;
  if (!sessionId) return;
  // Leaves out repeated calls, and marks the others as running.
  const batch = received.filter(
    ({ id }) =>
      !runningTools.has(id) && !answeredTools.has(id) && runningTools.set(id, { isCancelled: false }),
  );
  // Looks the id up anew each time, because a cancellation replaces the entry in the map. A kept
  // entry would still say `false`.
  const isCancelled = (id: string) => gemini.link !== link || runningTools.get(id)?.isCancelled === true;
  // Taken once, before the first wait, so the searches of a batch share one excerpt even if turns
  // change meanwhile.
  const excerpt = conversationExcerpt(gemini.state.snapshot().turns);
  const results: ToolResult[] = [];

  try {
    for (const tool of batch) {
      const { id, name } = tool;
      // A call that was cancelled while an earlier one ran isn't started.
      if (isCancelled(id)) continue;
      const context = { sessionId, callId: id, sessionScopeToken: sessionScopeToken ?? undefined };
      const response = await runTool(
        gemini,
        call,
        tool,
        { ...context, isCancelled: () => isCancelled(id) },
        excerpt,
      );
      results.push({ id, name, response });
    }
    // Checks again, as a finished call may be cancelled while a later one runs. If A is done and
    // is cancelled during B, only the result of B is sent.
    const uncancelled = results.filter(({ id }) => !isCancelled(id));
    if (uncancelled.length === 0 || !isOpen(gemini)) return;
    send(gemini, toolResults(uncancelled));
    // Marked only after sending. A call whose result was left out isn't answered, so it may run if
    // it arrives again.
    for (const { id } of uncancelled) answeredTools.add(id);
    awaitReply(gemini, link);
  } catch (error) {
    console.error('[GeminiLive] handleToolCall failed:', error);
  } finally {
    // Runs on the early return and after an error too. Otherwise, these ids would count as
    // running, and repeats would be ignored.
    for (const { id } of batch) runningTools.delete(id);
  }
}

/**
 * The order of the checks matters: a custom tool that has the name of a search doesn't reach its
 * own handler.
 */
async function runTool(
  { world }: Gemini,
  { runTaskTool, options }: Call,
  tool: LiveFunctionCall,
  context: LiveToolCallContext,
  excerpt: ConversationExcerpt,
): Promise<object> {
  const { name, args } = tool;
  if (runTaskTool && VOICE_HARNESS_TOOL_NAMES.some((known) => known === name)) {
    try {
      // Without `await` here, a rejected promise would bypass the `catch` below.
      return withReplyLanguage(await runTaskTool(name, args, context));
    } catch {
      return failure('The tool result could not be confirmed. Check task status before retrying an action.');
    }
  }
  if (isRetrievalTool(name)) return world.service.executeToolCall(context, tool, excerpt);

  const { onCustomToolCall, customFunctionDeclarations = [] } = options;
  // A handler alone isn't enough: the name must also be among the declared functions.
  if (!onCustomToolCall || !customFunctionDeclarations.some((declared) => declared.name === name)) {
    console.warn(`[GeminiLive] Model called custom tool "${name}" without a registered handler.`);
    return failure('Tool is not available in this session.');
  }
  try {
    return withReplyLanguage(await onCustomToolCall(name, args, context));
  } catch (error) {
    console.warn(`[GeminiLive] Custom tool "${name}" failed:`, error);
    // `||` also replaces an empty error message, and covers thrown values that aren't errors.
    return failure((error instanceof Error && error.message) || 'Tool handler failed.');
  }
}

/**
 * Marks only ids that are still running. Adding others would leave entries that no batch removes.
 */
export function cancelToolCalls(call: Call, { runningTools }: Link, ids: string[]) {
  for (const id of ids) if (runningTools.has(id)) runningTools.set(id, { isCancelled: true });
  const advice = call.options.suppressBackgroundTaskTools
    ? 'Do not assume the action succeeded or failed; verify its status before retrying.'
    : 'A harness task already sent may still be running. Call get_task_status before starting anything again; do not duplicate the task or claim it completed without a result.';
  queueNote(call, 'silent', `System notice: a tool response was interrupted. ${advice}`);
}
