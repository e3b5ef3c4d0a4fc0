type Entry = { name: string; meaning: string };

export type Docs = ReturnType<typeof createDocs>;

/**
 * The contents of the page `/local`, which documents the local service. Each area describes its own options and routes.
 */
export function createDocs() {
  const userOptions: Entry[] = [];
  const routes: Entry[] = [];
  return {
    userOptions,
    routes,
    /** Describes an option of `POST /local/users`: `describeTestUserOption('pace: 0', 'no pauses')`. */
    describeTestUserOption: (name: string, meaning: string) => void userOptions.push({ name, meaning }),
    /** Describes a route under `/local`: `describeTestRoute('GET /local/mails?to=', 'the mails to an address')`. */
    describeTestRoute: (name: string, meaning: string) => void routes.push({ name, meaning }),
  };
}
