import { AsyncLocalStorage } from 'node:async_hooks';

export type Past = ReturnType<typeof createPast>;

/** How something was until a moment. */
type Earlier<Value> = { value: Value; until: number };

/** What isn't data, such as bytes and timers, is the same in the copy. */
function copyData(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(copyData);
  if (value instanceof Set) return new Set(value);
  if (value instanceof Map) return new Map([...value].map(([key, item]) => [key, copyData(item)]));
  if (typeof value !== 'object' || value === null || Object.getPrototypeOf(value) !== Object.prototype)
    return value;
  return Object.fromEntries(Object.entries(value).map(([name, item]) => [name, copyData(item)]));
}

/** What stood in the service a moment ago, for requests that read it from a replica that lags behind. */
export function createPast() {
  const lag = new AsyncLocalStorage<number>();
  let longestLag = 0;
  let isWritingLongAgo = false;

  /** What the request at hand is to see of something. */
  function choose<Value>(earlier: Earlier<Value>[], present: Value) {
    const milliseconds = lag.getStore();
    if (!milliseconds) return present;
    const then = earlier.find(({ until }) => until > Date.now() - milliseconds);
    return then ? then.value : present;
  }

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
      let past: Earlier<Value>[] = [];
      return {
        present: () => present,
        read: () => choose(past, present),
        change(step: (value: Value) => Value) {
          const time = Date.now();
          past = past.filter(({ until }) => until > time - longestLag);
          if (isWritingLongAgo) past = past.map(({ value, until }) => ({ value: step(value), until }));
          else if (longestLag > 0) past.push({ value: present, until: time });
          present = step(present);
        },
      };
    },

    /**
     * Like a Map. Its values may change in place: whoever gets one outside a read may be about to do so, and leaves
     * a copy of how it was. A read that lags behind changes nothing, or it would bring back what is old.
     */
    createMap<Value>() {
      const present = new Map<string, Value>();
      const past = new Map<string, Earlier<Value | undefined>[]>();
      const isBehind = () => (lag.getStore() ?? 0) > 0;
      const see = (key: string) => choose(past.get(key) ?? [], present.get(key));

      function keep(key: string) {
        if (longestLag === 0 || isWritingLongAgo || lag.getStore() !== undefined) return;
        const value = copyData(present.get(key)) as Value | undefined;
        past.set(key, [...(past.get(key) ?? []), { value, until: Date.now() }]);
        setTimeout(() => {
          const [, ...later] = past.get(key) ?? [];
          if (later.length > 0) past.set(key, later);
          else past.delete(key);
        }, longestLag).unref();
      }

      const entries = () =>
        [...new Set([...present.keys(), ...past.keys()])].flatMap((key): [string, Value][] => {
          const value = see(key);
          return value === undefined ? [] : [[key, value]];
        });

      return {
        /** For a change that no request makes. */
        keep,
        get(key: string) {
          keep(key);
          return see(key);
        },
        entries,
        values: () => entries().map(([, value]) => value),
        set(key: string, value: Value) {
          if (isBehind()) return;
          keep(key);
          present.set(key, value);
        },
        delete(key: string) {
          if (isBehind()) return false;
          keep(key);
          return present.delete(key);
        },
      };
    },
  };
}
