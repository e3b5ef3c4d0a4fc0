// Turns the events of a plan's step into the rows of its log, such as a tool call with its result.

import { currentIosUiText } from '@/i18n/uiText';
import { planTexts } from '@/plans/planTexts.copy';
import { asNumber, asText, isRecord } from '@/services/parse';
import type { PlanStepEvent } from '../run/stepOutputs';

export type ToolResult = { text: string; status: 'ok' | 'warn' | 'failed' };

export type PlanActivityRow = Pick<PlanStepEvent, 'kind' | 'url' | 'toolkitSlug'> & {
  id: string;
  label: string;
  /** Whether this is a tool call that has no result yet. */
  pending: boolean;
  result?: ToolResult;
};

/** Removes the connector's name: "Composio: Read mail" becomes "Read mail". */
const sanitizeMessage = (message: string) =>
  message
    .replace(/^(?:composio|tool router)\s*[·:-]/i, '')
    .replace(/\((?:composio|tool router)\)\s*$/i, '')
    .trim();

/** The sign at the start of a tool call's result. */
const SIGNS: Record<string, ToolResult['status'] | undefined> = { '✓': 'ok', '⚠': 'warn', '✗': 'failed' };
/** Matches "2 tools failed", but not "0 failed". */
const SOME_FAILED = /\b(?!0\b)\d+\s+(?:(?:tool|action)s?\s+)?failed\b/i;

function splitResultMessage(message: string): ToolResult {
  const sign = SIGNS[message.charAt(0)];
  // A connector's name may follow.
  const text = sign ? sanitizeMessage(message.slice(1).trim()) : message;
  const status = sign ?? 'ok';
  return { text, status: status === 'ok' && SOME_FAILED.test(text) ? 'warn' : status };
}

/** A result belongs to the latest tool call that has none yet. */
export function buildActivityRows(events: PlanStepEvent[]): PlanActivityRow[] {
  const rows: PlanActivityRow[] = [];
  for (const [position, { kind, url, toolkitSlug, workspace, ...event }] of events.entries()) {
    const message = sanitizeMessage(event.message);
    if (!message) continue;
    const row = { id: `row-${position}`, kind, url, toolkitSlug, pending: kind === 'tool_call' };
    if (kind !== 'tool_result') {
      rows.push({ ...row, label: workspace ? workspaceLabel(workspace, message) : message });
      continue;
    }
    const result = splitResultMessage(message);
    const call = rows.findLast(({ pending }) => pending);
    if (call)
      Object.assign(call, {
        pending: false,
        result,
        url: call.url ?? url,
        toolkitSlug: call.toolkitSlug ?? toolkitSlug,
      });
    else rows.push({ ...row, label: result.text });
  }
  return rows;
}

/** Turns "google_sheets" into "Google Sheets". */
export const toolkitLabel = (slug: string) =>
  slug
    .split(/[_-]/)
    .filter(Boolean)
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(' ');

export function summarizeActivity(rows: PlanActivityRow[]) {
  const calls = rows.filter(({ kind }) => kind === 'tool_call');
  const count = (status: ToolResult['status']) =>
    calls.filter(({ result }) => result?.status === status).length;
  const names = [
    ...new Set(rows.flatMap(({ toolkitSlug }) => (toolkitSlug ? toolkitLabel(toolkitSlug) : []))),
  ];
  const apps = names.slice(0, 3).join(', ') + (names.length > 3 ? ` +${names.length - 3}` : '');
  return { calls: calls.length, failed: count('failed'), partial: count('warn'), apps };
}

const PHASES = new Map([
  ['initializing', 'Setting up'],
  ['building', 'Building'],
  ['validating', 'Validating'],
  ['packaging', 'Packaging'],
  ['previewing', 'Preparing preview'],
  ['completed', 'Done'],
] as const);

/** Returns, for example, "Building — 12 files". */
function workspaceLabel(progress: Record<string, unknown>, message: string) {
  const { action, validation, checkpointIndex: index, checkpointTotal: total } = progress;
  const phaseName = [...PHASES].find(([phase]) => phase === progress.phase)?.[1];
  const phase = phaseName ? currentIosUiText(planTexts, phaseName) : message;
  const files = asNumber(progress.fileCount);
  const summary = asText(progress.checkpointSummary);

  if (action === 'validation' && isRecord(validation))
    return `${phase} — ${validation.command} ${validation.ok ? 'passed' : 'failed'}`;
  if (action === 'files' && files !== null)
    return currentIosUiText(planTexts, '{{p0}} — {{p1}} files', { p0: phase, p1: files });
  if (action === 'checkpoint' && summary)
    return `${phase}${index && total ? ` (${index}/${total})` : ''} — ${summary}`;
  return message;
}
