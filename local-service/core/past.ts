import { AsyncLocalStorage } from 'node:async_hooks';

export type Past = ReturnType<typeof createPast>;

/** What stood in the service a moment ago, for requests that read it from a replica that lags behind. */
export function createPast() {
  const lag = new AsyncLocalStorage<number>();
  let longestLag = 0;
  let isWritingLongAgo = false;

  return {
    /** The past is kept for so many milliseconds; before the first call, not at all. */
    keepFor: (milliseconds: number) => {
      longestLag = Math.max(longestLag, milliseconds);
    },

    /** Whatever `read` begins reads as so many milliseconds ago. What it changes is the present all the same. */
    readBehind: <Result>(milliseconds: number, read: () => Result) => lag.run(milliseconds, read),

    /** What `write` writes has stood there for long, for every reader. */
    writeLongAgo<Result>(write: () => Result) {
      isWritingLongAgo = true;
      try {
        return write();
      } finally {
        isWritingLongAgo = false;
      }
    },

    /** Keeps a value that is replaced, never changed in place. */
    remember<Value>(first: Value) {
      let present = first;
      let past: { value: Value; until: number }[] = [];
      return {
        present: () => present,
        read() {
          const moment = Date.now() - (lag.getStore() ?? 0);
          return past.find(({ until }) => until > moment)?.value ?? present;
        },
        change(step: (value: Value) => Value) {
          const time = Date.now();
          past = past.filter(({ until }) => until > time - longestLag);
          if (isWritingLongAgo) past = past.map(({ value, until }) => ({ value: step(value), until }));
          else if (longestLag > 0) past.push({ value: present, until: time });
          present = step(present);
        },
      };
    },
  };
}
