import { asRecord, asRecords, asText } from '@/services/parse';
import { isOpenTool, type ToolExecution } from '../toolExecution';
import { parseToolContext } from './parseToolContext';
import { firstSentence, negateVerb, pluraliseVerb, tidyVerb, usefulDetail } from './stepWording';

/** One line of the rail: a call, or several like ones in a row. */
export type NarratedStep = {
  id: string;
  verb: string;
  /** Stands after the verb. */
  outcome?: string;
  /** The outcome as it reads without the verb before it. */
  sentence?: string;
  artifacts: { label: string; url: string }[];
  status: ToolExecution['status'];
  failed: boolean;
  glyph: Glyph;
  count: number;
};

export type Glyph = 'search' | 'terminal' | 'zap' | 'file' | 'wrench';

const FAILURE_LABELS = new Map<unknown, string>([
  ['image_moderation', 'Image provider declined the request'],
  ['invalid_arguments', 'Tool arguments need correction'],
  ['program_failed', 'Program exited unsuccessfully'],
  ['timed_out', 'Code execution timed out'],
  ['runtime_unavailable', 'Code execution unavailable'],
]);

const CONSENT_RE = /approv|permission|consent|not allowed|denied/i;
const BOOKKEEPING = /^(?:updated the plan|recorded a note|noted|remembered|plan)/i;

export const narrateTurn = (executions: ToolExecution[], locale?: string) =>
  collapseRuns(executions.map((execution) => narrateStep(execution, locale)));

function narrateStep(execution: ToolExecution, locale?: string): NarratedStep {
  const { id, status, toolName, toolkitSlug } = execution;
  const { displayName: label, description, iconName } = parseToolContext(execution, locale);
  const summary = asRecord(execution.outputSummary);
  const failed = status === 'failed' || summary.success === false;
  const headline = firstSentence(asText(summary.headline) ?? '');
  const detail = (keepVerb: boolean) =>
    usefulDetail(headline, label, keepVerb) || usefulDetail(description, label, keepVerb) || undefined;
  const verb = tidyVerb(label, toolkitSlug);

  return {
    id,
    verb: failed ? (FAILURE_LABELS.get(summary.failureKind) ?? negateVerb(verb)) : verb,
    outcome: detail(false),
    sentence: detail(true),
    artifacts: asRecords(summary.links, (link) => ({
      label: asText(link.label) ?? '',
      url: asText(link.url) ?? '',
    })).filter((link) => link.label && link.url),
    status,
    failed,
    glyph: pickGlyph(iconName, `${toolName} ${toolkitSlug ?? ''}`),
    count: 1,
  };
}

function pickGlyph(iconName: string, tool: string): Glyph {
  if (/search/i.test(`${iconName} ${tool}`)) return 'search';
  if (/terminal|workbench/i.test(iconName) || /code/i.test(tool)) return 'terminal';
  if (/zap|execute/i.test(iconName)) return 'zap';
  return /file|doc|write/i.test(iconName) ? 'file' : 'wrench';
}

function collapseRuns(steps: NarratedStep[]): NarratedStep[] {
  const runs: [NarratedStep, ...NarratedStep[]][] = [];
  for (const step of steps) {
    const run = runs.at(-1);
    if (run && areAlike(run[0], step)) run.push(step);
    else runs.push([step]);
  }
  return runs.map((run) =>
    run.length === 1
      ? run[0]
      : {
          ...run[0],
          verb: pluraliseVerb(run[0].verb, run.length),
          outcome: undefined,
          artifacts: run.flatMap(({ artifacts }) => artifacts),
          count: run.length,
        },
  );
}

const areAlike = (a: NarratedStep, b: NarratedStep) =>
  a.verb === b.verb &&
  a.failed === b.failed &&
  (a.failed ? a.outcome === b.outcome : a.status === 'completed' && b.status === 'completed');

export const liveHeadline = (
  steps: NarratedStep[],
  statusLabel: string | null | undefined,
  labels: { working: string; thinking: string },
) =>
  statusLabel?.trim() ||
  (steps.findLast(isOpenTool)?.verb ?? (steps.length > 0 ? labels.working : labels.thinking));

/** The one thing worth saying of a turn that ended without an answer. */
export function finishedHeadline(steps: NarratedStep[]): string {
  if (steps.some(({ failed, outcome = '' }) => failed && CONSENT_RE.test(outcome))) {
    return 'Stopped — one step needs your permission';
  }
  const realWork = steps.filter(({ verb }) => !BOOKKEEPING.test(verb));
  const work = realWork.length > 0 ? realWork : steps;

  const made = work.flatMap(({ artifacts }) => artifacts.map(({ label }) => label));
  if (made.length > 2) return `Made ${made[0]} and ${made[1]} and ${made.length - 2} more`;
  if (made.length > 0) return `Made ${made.join(' and ')}`;

  const mostRepeats = Math.max(2, ...work.map(({ count }) => count));
  const longestRun = work.findLast(({ count }) => count === mostRepeats);
  if (longestRun) return longestRun.verb;

  const telling = work.findLast(({ outcome, failed }) => outcome && !failed);
  if (telling?.outcome) return telling.sentence ?? telling.outcome;
  if (steps.length > 0 && steps.every(({ failed }) => failed)) return 'Could not finish';
  return steps.length === 1 ? 'Ran one step' : `Ran ${steps.length} steps`;
}
