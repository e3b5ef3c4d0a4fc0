/*
 * Lists the media operations that a step can run, each with a pattern for the types of its ordered
 * inputs and, for some, an exact count. A config stores the operation's id, a lookup turns that
 * into the list's entry, and the check compares the entry with the inputs and returns a message
 * for the user or null. Changing the operation also adds or removes the frame selection, because
 * the check demands one when a frame is extracted.
 */
import type { PlanText } from '@/plans/planTexts.copy';
import { DEFAULT_FRAMES, type WorkbenchConfig } from '../planDocument';

/**
 * The order matters, because `nextMediaType` steps through this list.
 */
const WORKBENCH_MEDIA_TYPES = ['video', 'audio', 'subtitle', 'file', 'text'];
export const WORKBENCH_OUTPUT_FORMATS = ['mp4', 'webm', 'mp3', 'wav', 'png', 'jpg'];

/** What a "workbench" step can do with media files, such as merging clips. */
type Operation = {
  id: string;
  label: PlanText;
  rule: PlanText;
  violation: PlanText;
  /** Must match the inputs' media types, joined by spaces, such as "video audio". */
  inputPattern: RegExp;
  /** The exact number of inputs, if required. */
  count?: number;
};

const videoAndAudio = {
  rule: 'A video followed by an audio input.',
  violation: 'Needs a video input followed by an audio input.',
  inputPattern: /^video audio$/,
  count: 2,
} as const;
/**
 * Has no `rule`, because the two operations that use it word theirs differently.
 */
const oneVideo = { violation: 'Needs exactly one video input.', inputPattern: /^video$/, count: 1 } as const;

export const WORKBENCH_OPERATIONS: Operation[] = [
  {
    id: 'merge_video_clips',
    label: 'Merge video clips',
    rule: 'At least two video inputs, joined in order.',
    violation: 'Needs at least two video inputs.',
    inputPattern: /^video( video)+$/,
  },
  {
    id: 'merge_audio_clips',
    label: 'Merge audio clips',
    rule: 'At least two audio inputs, joined in order.',
    violation: 'Needs at least two audio inputs.',
    inputPattern: /^audio( audio)+$/,
  },
  { id: 'replace_video_audio', label: 'Replace video audio', ...videoAndAudio },
  { id: 'mix_video_audio', label: 'Mix video audio', ...videoAndAudio },
  {
    id: 'burn_subtitles',
    label: 'Burn subtitles',
    rule: 'A video followed by a subtitle or text input.',
    violation: 'Needs a video followed by a subtitle or text input.',
    inputPattern: /^video (subtitle|text)$/,
    count: 2,
  },
  { id: 'extract_audio', label: 'Extract audio', rule: 'Exactly one video input.', ...oneVideo },
  {
    id: 'extract_video_frame',
    label: 'Extract video frame',
    rule: 'Exactly one video input, plus the frame to lift.',
    ...oneVideo,
  },
  {
    id: 'transcode',
    label: 'Transcode',
    rule: 'Exactly one input.',
    violation: 'Needs exactly one input.',
    // Accepts all types.
    inputPattern: /^/,
    count: 1,
  },
];

export const operationOf = ({ operation }: WorkbenchConfig) =>
  WORKBENCH_OPERATIONS.find(({ id }) => id === operation);

export const extractsFrame = (operation: string) => operation === 'extract_video_frame';

/**
 * Null also comes back for an operation that the list doesn't contain, so it doesn't prove that
 * the operation is known.
 */
export function violationOf(config: WorkbenchConfig): PlanText | null {
  const operation = operationOf(config);
  if (!operation) return null;
  const types = config.inputs.map((input) => input.media_type);
  // An operation without a count gets the actual number of inputs, so that only the pattern
  // decides. Three clips give "video video video", which matches, but a single "video" doesn't.
  const { count = types.length, inputPattern, violation } = operation;
  // The pattern of `transcode` matches any text, even that of no inputs, so only the count rejects
  // zero or two inputs there.
  if (types.length !== count || !inputPattern.test(types.join(' '))) return violation;
  return extractsFrame(operation.id) && !config.frame_selection ? 'Needs a frame selection.' : null;
}

/** The inputs stay as they are, even if they break the new rule. */
export const withOperation = (config: WorkbenchConfig, operation: string): WorkbenchConfig => ({
  ...config,
  operation,
  frame_selection: extractsFrame(operation) ? (config.frame_selection ?? DEFAULT_FRAMES.tail) : undefined,
});

/**
 * "video" gives "audio", and "text" runs past the end, which falls back to "video". An unknown
 * type has the index -1, so it gives the first entry, which is also "video".
 */
export const nextMediaType = (type: string) =>
  WORKBENCH_MEDIA_TYPES[WORKBENCH_MEDIA_TYPES.indexOf(type) + 1] ?? 'video';
