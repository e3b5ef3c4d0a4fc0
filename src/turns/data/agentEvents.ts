/*
 * Turns the untyped events of an agent's turn into typed callbacks. reportAgentEvent picks a
 * handler by the event's type, and the handler reads the fields it needs, drops the event if an
 * essential one is missing and fills in or omits the others. No state is kept between events.
 */
import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { asRecord, asText, lookUp } from '@/services/parse';
import type { StreamCallbacks } from './turnTypes';

/** An event of an agent's turn, as the service sent it: none of its fields is checked. */
export type AgentEvent = Record<string, unknown>;

/**
 * Passes an event to the callback for its type. Ignores unknown types, and the reply's text, which the caller handles.
 */
export function reportAgentEvent(event: AgentEvent, callbacks: StreamCallbacks) {
  lookUp(eventHandlers, asText(event.type))?.(event, callbacks);
}

/**
 * Turns null into undefined, which is how the callbacks' optional fields express absence.
 */
const optionalText = (value: unknown) => asText(value) ?? undefined;

const eventHandlers: Record<string, (event: AgentEvent, callbacks: StreamCallbacks) => void> = {
  reasoning_delta({ content }, { onReasoningToken }) {
    // Empty pieces are dropped, so a callback never gets a blank token.
    if (typeof content === 'string' && content) onReasoningToken?.(content);
  },
  agent_status(event, { onStatusChange }) {
    const status = asText(event.status);
    if (status) onStatusChange?.(status, optionalText(event.message));
  },
  tool_start(event, { onToolStart }) {
    const name = asText(event.tool_name);
    // Without a name there is nothing to show, so the event is dropped; a missing execution id
    // just becomes ''.
    if (!name) return;
    onToolStart?.({
      name,
      input: asRecord(event.tool_input),
      executionId: asText(event.execution_id) ?? '',
      description: optionalText(event.description),
      toolkitSlug: optionalText(event.toolkit_slug),
      displayName: optionalText(event.display_name),
      highlights: event.highlights,
    });
  },
  tool_end(event, { onToolEnd }) {
    const name = asText(event.tool_name);
    if (!name) return;
    // Success needs a literal true: a missing field, 1 or 'true' counts as failure. Outputs are
    // passed on unchecked.
    onToolEnd?.({
      name,
      executionId: asText(event.execution_id) ?? '',
      success: event.success === true,
      output: event.output,
      error: optionalText(event.error),
      outputSummary: event.output_summary,
    });
  },
  auth_required(event, { onAuthRequired }) {
    const authUrl = asText(event.auth_url);
    // The link is what the user needs to connect, so an event without it is dropped, while a
    // missing app name gets a translated fallback.
    if (!authUrl) return;
    const appName = asText(event.app_name) ?? currentIosUiText(chatTexts, 'Unknown');
    onAuthRequired?.({ appName, authUrl, toolkitSlug: optionalText(event.toolkit_slug) });
  },
  context_summary(event, { onContextSummary }) {
    const text = asText(event.summary);
    // Without a time from the service, the moment of arrival stands in.
    const summarizedAt = asText(event.summarized_at) ?? new Date().toISOString();
    if (text) onContextSummary?.({ text, summarizedAt });
  },
};
