type Entry = { name: string; meaning: string };

export type Guide = ReturnType<typeof createGuide>;

/** What the page /local tells. Each area enters what it offers to tests and to people who try things out. */
export function createGuide() {
  const userOptions: Entry[] = [];
  const calls: Entry[] = [];
  return {
    userOptions,
    calls,
    /** A member of `POST /local/users`: `userOption('pace: 0', 'the assistant talks without pauses')`. */
    userOption: (name: string, meaning: string) => void userOptions.push({ name, meaning }),
    /** A route under /local: `call('GET /local/mails?to=', 'the mails sent to an address')`. */
    call: (name: string, meaning: string) => void calls.push({ name, meaning }),
  };
}
