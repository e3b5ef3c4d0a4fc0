/*
 * Turns the tool calls of a turn into short readable steps and chooses a headline from them. Each
 * call is worded alone, from its label, description and output summary, and then neighbouring
 * steps that are alike are merged. Both headline functions expect that merged list, in which one
 * step can stand for several calls. The order of the list matters, as merging only compares
 * neighbours and the headlines prefer later steps. Nothing is kept between calls.
 */
import { asRecord, asRecords, asText, lookUp } from '@/services/parse';
import { isStillRunning, type ToolExecution } from '../toolExecution';
import { getNarrationCopy } from './narration.copy';
import { parseToolContext } from './parseToolContext';
import { firstSentence, negateVerb, pluraliseVerb, tidyVerb, usefulDetail } from './stepWording';

/** One or more similar tool calls in a turn: the verb "Searched the web", the outcome "hiking boots". */
export type NarratedStep = {
  id: string;
  verb: string;
  outcome?: string;
  /** The outcome where `verb` isn't shown: "Saved report.pdf" instead of "report.pdf". */
  sentence?: string;
  artifacts: { label: string; url: string }[];
  status: ToolExecution['status'];
  failed: boolean;
  /** Whether the step only updated the turn's own notes, such as its plan. */
  isBookkeeping: boolean;
  glyph: Glyph;
  count: number;
};

export type Glyph = 'search' | 'terminal' | 'zap' | 'file' | 'wrench';

const CONSENT_RE = /approv|permission|consent|not allowed|denied/i;
const BOOKKEEPING_TOOLS = ['task.plan', 'notes.append'];
/**
 * Tested against the finished verb, for steps whose tool name isn't in the list above. It matches
 * the start only, so "Noted two facts" counts.
 */
const BOOKKEEPING_VERB = /^(?:updated the plan|recorded a note|noted|remembered|plan)/i;

export const narrateTurn = (executions: ToolExecution[], locale?: string) =>
  collapseRuns(executions.map((execution) => narrateStep(execution, locale)));

function narrateStep(execution: ToolExecution, locale?: string): NarratedStep {
  const { id, status, toolName, toolkitSlug } = execution;
  const { displayName: label, description, iconName } = parseToolContext(execution, locale);
  const summary = asRecord(execution.outputSummary);
  // A call that completed still counts as failed if its summary says `success: false`. A summary
  // without `success` leaves the decision to the status.
  const failed = status === 'failed' || summary.success === false;
  const headline = firstSentence(asText(summary.headline) ?? '');
  // The summary's headline goes before the description. `usefulDetail` returns an empty text for a
  // useless detail, so `||` is needed to reach the next choice. Under the label "Saved a file",
  // the headline "Saved report.pdf" gives the outcome "report.pdf" and the sentence "Saved
  // report.pdf".
  const detail = ({ keepVerb }: { keepVerb: boolean }) =>
    usefulDetail(headline, label, keepVerb) || usefulDetail(description, label, keepVerb) || undefined;
  const verb = failed ? failureWording(execution, locale) : tidyVerb(label, toolkitSlug);

  return {
    id,
    verb,
    outcome: detail({ keepVerb: false }),
    sentence: detail({ keepVerb: true }),
    artifacts: asRecords(summary.links, (link) => ({
      label: asText(link.label) ?? '',
      url: asText(link.url) ?? '',
    })).filter((link) => link.label && link.url),
    status,
    failed,
    isBookkeeping: BOOKKEEPING_TOOLS.includes(toolName) || BOOKKEEPING_VERB.test(verb),
    glyph: pickGlyph(iconName, `${toolName} ${toolkitSlug ?? ''}`),
    count: 1,
  };
}

/**
 * Prefers the copy for the kind of failure, then the negated label, such as "Couldn't read a page"
 * for "Read a page". A verb that `negateVerb` doesn't know gets the general failure copy.
 */
function failureWording(execution: ToolExecution, locale?: string) {
  const copy = getNarrationCopy(locale);
  const { failureKind } = asRecord(execution.outputSummary);
  // Words the call as if it had another status, because the label of a harness tool depends on
  // whether the call is running. "failed" gives the wording of a finished call.
  const labelWhen = (status: ToolExecution['status']) =>
    tidyVerb(parseToolContext({ ...execution, status }, locale).displayName, execution.toolkitSlug);
  const label = labelWhen('failed');
  return (
    lookUp(copy.failures, asText(failureKind)) ??
    negateVerb(label) ??
    copy.failed(label, labelWhen('executing'))
  );
}

/**
 * The first match wins, so the order of the checks matters: a search tool with a file icon gets
 * "search". Without any match, the glyph is "wrench".
 */
function pickGlyph(iconName: string, tool: string): Glyph {
  if (/search/i.test(`${iconName} ${tool}`)) return 'search';
  if (/terminal|workbench/i.test(iconName) || /code/i.test(tool)) return 'terminal';
  if (/zap|execute/i.test(iconName)) return 'zap';
  return /file|doc|write/i.test(iconName) ? 'file' : 'wrench';
}

/** Joins similar steps in a row into one, such as "Read 3 documents". */
function collapseRuns(steps: NarratedStep[]): NarratedStep[] {
  // A group is never empty, so its first step can be read without a check. A merged step keeps the
  // id of that first step.
  const groups: [NarratedStep, ...NarratedStep[]][] = [];
  for (const step of steps) {
    // Only the last group can grow. The steps A, B, A therefore stay three steps.
    const group = groups.at(-1);
    if (group && areAlike(group[0], step)) group.push(step);
    else groups.push([step]);
  }
  return groups.map((group) =>
    group.length === 1
      ? group[0]
      : {
          ...group[0],
          verb: pluraliseVerb(group[0].verb, group.length),
          outcome: undefined,
          artifacts: group.flatMap(({ artifacts }) => artifacts),
          count: group.length,
        },
  );
}

/** Failures are only alike if they also have the same details. */
const areAlike = (a: NarratedStep, b: NarratedStep) =>
  a.verb === b.verb &&
  a.failed === b.failed &&
  (a.failed ? a.outcome === b.outcome : a.status === 'completed' && b.status === 'completed');

/**
 * An empty status falls through to the latest step that is still running. Between two steps, when
 * none is running, the label is `working`, and before the first step it is `thinking`.
 */
export const liveHeadline = (
  steps: NarratedStep[],
  status: string,
  labels: { working: string; thinking: string },
) =>
  status || (steps.findLast(isStillRunning)?.verb ?? (steps.length > 0 ? labels.working : labels.thinking));

/** Returns the most important thing that a turn without an answer did. */
export function finishedHeadline(steps: NarratedStep[], locale?: string): string {
  const copy = getNarrationCopy(locale);
  // This is checked before the bookkeeping steps are left out, so a missing permission wins over
  // everything else.
  if (steps.some(({ failed, outcome = '' }) => failed && CONSENT_RE.test(outcome)))
    return copy.needsPermission;
  const relevantSteps = steps.filter(({ isBookkeeping }) => !isBookkeeping);
  // A turn that did nothing but bookkeeping is described by those steps.
  const work = relevantSteps.length > 0 ? relevantSteps : steps;

  // Names at most two artifacts. With five, the first two are named and `andMore` gets 3.
  const [first, second, ...further] = work.flatMap(({ artifacts }) => artifacts.map(({ label }) => label));
  if (first) {
    const names = second ? copy.both(first, second) : first;
    return copy.made(further.length > 0 ? copy.andMore(names, further.length) : names);
  }

  // At least 2, as steps that weren't repeated don't count.
  const mostRepeats = Math.max(2, ...work.map(({ count }) => count));
  // For the counts 1, 3 and 3, the later step with 3 is chosen. Its verb already contains the
  // number, such as "Read 3 documents".
  const mostRepeated = work.findLast(({ count }) => count === mostRepeats);
  if (mostRepeated) return mostRepeated.verb;

  const informative = work.findLast(({ outcome, failed }) => outcome && !failed);
  if (informative?.outcome) return informative.sentence ?? informative.outcome;
  // The check of the length is needed because `every` is true for an empty list, which would make
  // a turn without steps look unfinished.
  return steps.length > 0 && steps.every(({ failed }) => failed) ? copy.unfinished : copy.ran(steps.length);
}
