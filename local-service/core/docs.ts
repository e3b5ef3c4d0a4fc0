type Entry = { name: string; meaning: string };

export type Docs = ReturnType<typeof createDocs>;

/** The contents of the page `/local`, which documents the local service. */
export function createDocs() {
  const userOptions: Entry[] = [];
  const routes: Entry[] = [];
  return {
    userOptions,
    routes,
    /** Describes an option of `POST /local/users`: `describeTestUserOption('pace: 0', 'no pauses')`. */
    describeTestUserOption: (name: string, meaning: string) => void userOptions.push({ name, meaning }),
    describeTestRoute: (name: string, meaning: string) => void routes.push({ name, meaning }),
  };
}
