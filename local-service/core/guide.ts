type Entry = { name: string; meaning: string };

export type Guide = ReturnType<typeof createGuide>;

/** What the page /local tells. Each area enters what it offers to tests and to people who try things out. */
export function createGuide() {
  const wishes: Entry[] = [];
  const calls: Entry[] = [];
  return {
    wishes,
    calls,
    /** A member of `POST /local/users`: `wish('pace: 0', 'the assistant talks without pauses')`. */
    wish: (name: string, meaning: string) => void wishes.push({ name, meaning }),
    /** A route under /local: `call('GET /local/mails?to=', 'the mails sent to an address')`. */
    call: (name: string, meaning: string) => void calls.push({ name, meaning }),
  };
}
