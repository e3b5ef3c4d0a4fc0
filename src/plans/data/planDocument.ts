// The format of a plan, which the assistant writes for a larger task.

import { hashKey } from '@tanstack/react-query';
import { type MessageAttachment, readMessageAttachments } from '@/attachments/data/messageAttachment';
import { asNumber, asRecord, asRecords, asText, asTexts, isRecord } from '@/services/parse';

export const PLAN_STEP_MODES = [
  'research',
  'deep_think',
  'code',
  'creative',
  'images',
  'audio',
  'music',
  'video',
  'workbench',
  'workspace',
  'agent',
  'fast',
] as const;
export type PlanStepMode = (typeof PLAN_STEP_MODES)[number];

export const PLAN_STEP_THINKING_LEVELS = ['off', 'low', 'medium', 'high'] as const;
export type ThinkingLevel = (typeof PLAN_STEP_THINKING_LEVELS)[number];

/** The key under which the outputs contain the run's final result. */
export const SYNTHESIS_STEP_KEY = '__synthesis__';

/** Which frame of a video to use: one shortly before its end, or one at a certain time. */
export type FrameSelection =
  { mode: 'tail'; offset_seconds: number } | { mode: 'timestamp'; timestamp_seconds: number };

export const DEFAULT_FRAMES = {
  tail: { mode: 'tail', offset_seconds: 0.25 },
  timestamp: { mode: 'timestamp', timestamp_seconds: 0 },
} satisfies Record<FrameSelection['mode'], FrameSelection>;

export type PlanImageConfig = { aspect_ratio?: string; quality?: string; output_format?: string; n?: number };

/** A media file that a step uses. `source` is where it comes from, such as "attachment" or "step_output". */
export type MediaInput = { source: string; ref: string; media_type: string };
export type PlanVideoInput = MediaInput & { role: string; frame_selection?: FrameSelection };

export type PlanVideoConfig = {
  duration?: number;
  resolution?: string;
  aspect_ratio?: string;
  seed?: number;
  generate_audio?: boolean;
  /** In the order of the clip's timeline. */
  inputs?: PlanVideoInput[];
};

export type WorkbenchConfig = {
  operation: string;
  inputs: MediaInput[];
  output: { filename: string; format: string };
  frame_selection?: FrameSelection;
};

/**
 * A fan-out: the step runs once for each item of a list, up to `max` times. With `mode` "fixed", exactly `max` times.
 */
export type FanoutSpec = { mode: string; max: number };
/** How often the user wants the step to run. With 0, it is skipped. */
export type FanoutOverride = { mode: 'fixed'; count: number };

export type PlanStep = {
  key: string;
  title: string;
  /** One of `PLAN_STEP_MODES`, the mode of a newer service, or '' if it is missing. */
  mode: string;
  prompt: string;
  depends_on: string[];
  /** A `ModelInfo.id`, not its `openrouter_id`. */
  model_id?: string;
  text_config?: { thinking?: ThinkingLevel };
  research_config?: { fast?: boolean };
  image_config?: PlanImageConfig;
  audio_config?: { voice?: string };
  video_config?: PlanVideoConfig;
  workbench_config?: WorkbenchConfig;
  agent_toolkits?: string[];
  success_criteria?: { text: string }[];
  fanout?: FanoutSpec;
  fanout_override?: FanoutOverride;
  /**
   * The items of a fan-out to generate again. Only set in the copy of the plan that is sent for this. As the service
   * may store that copy, `readStep` removes the field.
   */
  fanout_only?: string[];
  /** Set by the service. */
  edited_at?: number;
};

export type PlanAssumption = { statement: string; source: string; question?: string; answer?: string };

/** The service runs the steps, each after those in its `depends_on`. */
export type PlanDocument = {
  goal: string;
  reasoning?: string;
  steps: PlanStep[];
  assumptions?: PlanAssumption[];
  attachments?: MessageAttachment[];
};

type Fields = Record<string, unknown>;

export const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/**
 * Returns null without a list of steps. A model has written the plan, so this checks the fields that could break the
 * card. Unknown fields are kept for the service.
 */
export function readPlan(value: unknown): PlanDocument | null {
  if (!isRecord(value) || !Array.isArray(value.steps)) return null;
  return {
    ...value,
    goal: textOf(value.goal),
    reasoning: asText(value.reasoning) ?? undefined,
    steps: asRecords(value.steps, readStep),
    assumptions: readOptionalList(value.assumptions, (assumption) => ({
      ...withTextFields(assumption, 'statement', 'source'),
      question: asText(assumption.question) ?? undefined,
      answer: asText(assumption.answer) ?? undefined,
    })),
    attachments: readOptionalList(
      value.attachments,
      (file) =>
        ({
          ...readMessageAttachments([file])[0],
          ...withTextFields(file, 'url', 'name', 'mimeType'),
        }) as MessageAttachment,
    ),
  };
}

const readStep = (step: Fields): PlanStep => ({
  ...withTextFields(step, 'key', 'title', 'mode', 'prompt'),
  depends_on: asTexts(step.depends_on),
  fanout_only: undefined,
  agent_toolkits: Array.isArray(step.agent_toolkits) ? asTexts(step.agent_toolkits) : undefined,
  success_criteria: readOptionalList(step.success_criteria, (criterion) => withTextFields(criterion, 'text')),
  fanout: ifRecord(step.fanout, (fanout) => ({
    ...withTextFields(fanout, 'mode'),
    max: asNumber(fanout.max) ?? 1,
  })),
  image_config: ifRecord(step.image_config, (config) => ({
    ...config,
    aspect_ratio: asText(config.aspect_ratio) ?? undefined,
    n: asNumber(config.n) ?? undefined,
  })),
  video_config: ifRecord(step.video_config, (config) => ({
    ...config,
    inputs: readOptionalList(config.inputs, (input) => ({
      ...withTextFields(input, 'role', 'source', 'ref', 'media_type'),
      frame_selection: readFrame(input.frame_selection),
    })),
  })),
  workbench_config: ifRecord(step.workbench_config, (config) => ({
    ...withTextFields(config, 'operation'),
    inputs: asRecords(config.inputs, (input) => withTextFields(input, 'source', 'ref', 'media_type')),
    output: withTextFields(asRecord(config.output), 'filename', 'format'),
    frame_selection: readFrame(config.frame_selection),
  })),
});

const numberIn = <Name extends string>(record: Fields, name: Name) => {
  const number = asNumber(record[name]);
  return number === null ? {} : ({ [name]: number } as Record<Name, number>);
};

/** A missing number gets the default of its mode. */
const readFrame = (value: unknown) =>
  ifRecord(value, (frame): FrameSelection => {
    const { tail, timestamp } = DEFAULT_FRAMES;
    return frame.mode === 'timestamp'
      ? { ...frame, ...timestamp, ...numberIn(frame, 'timestamp_seconds') }
      : { ...frame, ...tail, ...numberIn(frame, 'offset_seconds') };
  });

/** Replaces each of these fields with '' unless it is a text. */
export const withTextFields = <Name extends string>(record: Fields, ...names: Name[]) =>
  ({ ...record, ...Object.fromEntries(names.map((name) => [name, textOf(record[name])])) }) as Record<
    Name,
    string
  >;

export const readOptionalList = <Item>(value: unknown, read: (record: Fields) => Item) =>
  Array.isArray(value) ? asRecords(value, read) : undefined;

export const ifRecord = <Result>(value: unknown, read: (record: Fields) => Result) =>
  isRecord(value) ? read(value) : undefined;

export const withStep = (plan: PlanDocument, key: string, changes: Partial<PlanStep>): PlanDocument => ({
  ...plan,
  steps: plan.steps.map((step) => (step.key === key ? { ...step, ...changes } : step)),
});

/** The steps that needed this one then need what it needed. Otherwise, they would run at once. */
export function withoutStep(plan: PlanDocument, key: string): PlanDocument {
  const needed = plan.steps.find((step) => step.key === key)?.depends_on ?? [];
  const steps = plan.steps
    .filter((step) => step.key !== key)
    .map((step) => {
      const keys = step.depends_on.flatMap((other) => (other === key ? needed : other));
      return {
        ...step,
        depends_on: [...new Set(keys)].filter((other) => other !== key && other !== step.key),
      };
    });
  return { ...plan, steps };
}

/** The service's `edited_at` and the order of fields don't matter. */
export const isSamePlan = (a: PlanDocument, b: PlanDocument) => a === b || contentOf(a) === contentOf(b);

const contentOf = ({ steps, ...plan }: PlanDocument) =>
  hashKey([plan, steps.map((step) => ({ ...step, edited_at: undefined }))]);

/** `keysWithResults` may belong to deleted steps, whose results the new one would otherwise get. */
export function newStep({ steps }: PlanDocument, keysWithResults: string[], title: string): PlanStep {
  const keys = steps.map(({ key }) => key);
  const usedKeys = [...keys, ...keysWithResults];
  let number = keys.length + 1;
  while (usedKeys.includes(`step_${number}`)) number++;
  return { key: `step_${number}`, title, mode: 'deep_think', prompt: '', depends_on: keys };
}
