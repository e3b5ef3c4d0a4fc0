import { createStore } from '@/services/createStore';
import { deviceRecords } from '@/services/deviceRecords';
import { asRecord, asTexts } from '@/services/parse';
import type { StepOutputs } from '../data/run/stepOutputs';

/**
 * The keys of the steps whose document (if any) was opened in the canvas, and of those whose edit was applied or
 * suggested there.
 */
export type HandledSteps = { opened: string[]; edited: string[] };

export type CanvasMarks = ReturnType<typeof createCanvasMarks>;

const allMarks = deviceRecords('marrowtide:planCanvasMarks:v1:', { days: 180 });

/**
 * Remembers on the device which steps have opened or edited a document in the canvas. Otherwise, they would do so again
 * whenever the chat is reopened.
 */
export function createCanvasMarks(messageId: string | null) {
  const record = allMarks.at(`${messageId}`);
  /** Null until it has been read from the device. */
  const handled = createStore<HandledSteps | null>(null);
  const alreadyCompleted = new Set<string>();
  let loading: Promise<void> | undefined;

  async function read() {
    const { opened, edited } = asRecord(await record.read());
    handled.set({ opened: asTexts(opened), edited: asTexts(edited) });
  }

  function load() {
    loading ??= read();
    return loading;
  }

  /** Called after `load`. */
  function change(next: (current: HandledSteps) => HandledSteps) {
    handled.set((current) => current && next(current));
    const marks = handled.snapshot();
    if (messageId && marks) void record.write(marks);
  }

  return {
    handled,
    load,
    mark: (kind: keyof HandledSteps, key: string) =>
      change((current) => ({ ...current, [kind]: [...current[kind], key] })),

    /**
     * Notes steps that were completed before the card was shown or found their run, so that the canvas doesn't open for
     * their documents by itself.
     */
    noteCompleted(outputs: StepOutputs) {
      for (const key in outputs) if (outputs[key]?.status === 'completed') alreadyCompleted.add(key);
    },
    wasAlreadyCompleted: (key: string) => alreadyCompleted.has(key),

    /** Forgets steps that will run again, because their next results are new. */
    async forget(keys: string[]) {
      for (const key of keys) alreadyCompleted.delete(key);
      await load();
      const withoutKeys = (marked: string[]) => marked.filter((key) => !keys.includes(key));
      change(({ opened, edited }) => ({ opened: withoutKeys(opened), edited: withoutKeys(edited) }));
    },
  };
}
