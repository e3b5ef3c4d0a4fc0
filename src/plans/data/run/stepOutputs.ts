import { type CitationRecord, extractDomain } from '@/chat/messages/data/citations';
import { asNumber, asOneOf, asRecords, asText } from '@/services/parse';
import { parseUrl } from '@/services/urls';
import type { PlanStepClarification } from '@/turns/data/marks/planQuestions';
import { ifRecord, readOptionalList, textOf, withTextFields } from '../planDocument';
import type { PlanVerificationReport } from '../steps/verification';
import { mapPlanErrorToUserMessage } from './planErrors';

export const STEP_STATUSES = ['pending', 'running', 'needs_input', 'completed', 'failed', 'skipped'] as const;
export type StepStatus = (typeof STEP_STATUSES)[number];

/** Something that a step has done, such as a search or a tool call. */
export type PlanStepEvent = {
  kind: string;
  message: string;
  url?: string;
  at?: unknown;
  /** The connected app that was used. */
  toolkitSlug?: string;
  /** The progress of building a workspace. */
  workspace?: Record<string, unknown>;
};

/** An item that a fan-out step generates. */
export type FanoutTask = {
  taskId: string;
  /** Identifies the item when it is generated again. */
  itemId: string;
  index: number;
  status: string;
  url: string;
  output: string;
  prompt: string;
  error: string;
  warning?: unknown;
};

/** How the service determined the number of tasks. */
export type FanoutResolution = {
  sourcePath: string;
  collectionSize: number;
  /** How many items of the list asked for a task. */
  withField?: number;
  skippedNull: number;
  /** The limit for tasks. `capApplied` means that the items asked for more. */
  cap: number;
  capApplied: boolean;
  sharedDirection: string;
};

/** What a run has produced for one step so far. */
export type PlanStepOutput = {
  status: StepStatus;
  output?: string;
  error?: string;
  reasoning?: string;
  citations?: CitationRecord[];
  events?: PlanStepEvent[];
  clarification?: PlanStepClarification;
  /** When this device learned that the questions were answered. Polls may still return them as open for a while. */
  answeredAt?: number;
  verification?: PlanVerificationReport;
  fanoutTasks?: FanoutTask[];
  fanoutNotes?: string[];
  fanoutResolution?: FanoutResolution;
  /** The step has achieved less than it was asked for. */
  degraded?: boolean;
  toolFailures?: { toolName: string; message: string; connectUrl: string }[];
  /** What the step has created in other apps. */
  artifacts?: { type: string; url: string }[];
  /** When the step ended, in milliseconds. */
  ranAt?: number;
  startedAt?: number | string;
};

/** By the key of the step. Unchanged outputs stay the same objects, so that only one row is rendered again. */
export type StepOutputs = Record<string, PlanStepOutput | undefined>;

type Fields = Record<string, unknown>;

export const withoutNullish = <Source extends object>(record: Source) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined && value !== null)) as {
    [Field in keyof Source]?: NonNullable<Source[Field]>;
  };

/** Before the change, a step without an output counts as running. */
export function changeOutput(
  outputs: StepOutputs,
  key: string | null,
  change: (output: PlanStepOutput) => Partial<PlanStepOutput>,
): StepOutputs {
  if (!key) return outputs;
  const output = outputs[key] ?? { status: 'running' };
  return { ...outputs, [key]: { ...output, ...change(output) } };
}

export const withStepStart = (outputs: StepOutputs, key: string) =>
  changeOutput(outputs, key, ({ output = '' }) => ({ status: 'running', output }));

/** The end of a step may contain its whole output, which then replaces the streamed text. */
export const withStepEnd = (outputs: StepOutputs, end: Fields) =>
  changeOutput(outputs, textOf(end.key), () => ({
    ...readOutcome(textOf(end.key), end),
    ...(textOf(end.output) && { output: textOf(end.output) }),
    status: asOneOf(STEP_STATUSES, end.status) ?? 'completed',
    error: readError(end.error),
  }));

export const readError = (error: unknown) =>
  typeof error === 'string' ? mapPlanErrorToUserMessage(error) : undefined;

/** Reads the fields that a step's end and a run's record share. */
export const readOutcome = (key: string, sent: Fields) =>
  withoutNullish({
    citations: Array.isArray(sent.citations) ? readCitations(key, sent.citations) : null,
    degraded: typeof sent.degraded === 'boolean' ? sent.degraded : null,
    toolFailures: readOptionalList(sent.toolFailures, (failure) =>
      withTextFields(failure, 'toolName', 'message', 'connectUrl'),
    ),
    artifacts: readOptionalList(sent.artifacts, (artifact) => withTextFields(artifact, 'type', 'url')),
    ranAt: asNumber(sent.ranAt),
  });

const readCitations = (key: string, sources: unknown): CitationRecord[] =>
  asRecords(sources, (source) => withTextFields(source, 'title', 'url', 'content')).map(
    ({ title, url, content }, position) => ({
      id: `plan-cite-${key}-${position}`,
      index: position + 1,
      title: title || url,
      url,
      snippet: content,
      domain: parseUrl(url) ? extractDomain(url) : '',
    }),
  );

export const readStepEvent = (event: Fields): PlanStepEvent => ({
  kind: textOf(event.kind),
  message: textOf(event.message),
  url: asText(event.url) ?? undefined,
  at: event.at,
  toolkitSlug: asText(event.toolkitSlug) ?? undefined,
  workspace: ifRecord(event.workspace, (workspace) => workspace),
});

export const withClarification = (
  outputs: StepOutputs,
  clarification: PlanStepClarification | null,
  answeredAt?: number,
) =>
  clarification
    ? changeOutput(outputs, clarification.key, ({ status }) => ({
        clarification,
        answeredAt,
        status: clarification.status === 'pending' ? 'needs_input' : status,
      }))
    : outputs;

export function failOpenSteps(outputs: StepOutputs, error: string): StepOutputs {
  const open = Object.keys(outputs).filter(
    (key) => outputs[key]?.status === 'running' || outputs[key]?.status === 'needs_input',
  );
  return open.reduce((next, key) => changeOutput(next, key, () => ({ status: 'failed', error })), outputs);
}
