type Entry = { name: string; meaning: string };

export type Guide = ReturnType<typeof createGuide>;

/**
 * The contents of the page `/local`, which documents the local service. Each area describes its own options and routes.
 */
export function createGuide() {
  const userOptions: Entry[] = [];
  const calls: Entry[] = [];
  return {
    userOptions,
    calls,
    /** Describes an option of `POST /local/users`: `userOption('pace: 0', 'the assistant talks without pauses')`. */
    userOption: (name: string, meaning: string) => void userOptions.push({ name, meaning }),
    /** Describes a route under `/local`: `call('GET /local/mails?to=', 'the mails sent to an address')`. */
    call: (name: string, meaning: string) => void calls.push({ name, meaning }),
  };
}
