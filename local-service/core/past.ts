import { AsyncLocalStorage } from 'node:async_hooks';

export type Past = ReturnType<typeof createPast>;

/** An earlier value, and the time until which it was current. */
type Earlier<Value> = { value: Value; until: number };

/** Copies lists, sets, maps and plain objects. Anything else, such as bytes and timers, is shared with the copy. */
function copyData(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(copyData);
  if (value instanceof Set) return new Set(value);
  if (value instanceof Map) return new Map([...value].map(([key, item]) => [key, copyData(item)]));
  if (typeof value !== 'object' || value === null || Object.getPrototypeOf(value) !== Object.prototype)
    return value;
  return Object.fromEntries(Object.entries(value).map(([name, item]) => [name, copyData(item)]));
}

/**
 * Keeps earlier values for a while, so that requests can read outdated data, as from a database replica that lags
 * behind. For example, a user with a lag of 1500 ms still reads the old title of a chat that was just renamed.
 */
export function createPast() {
  const lag = new AsyncLocalStorage<number>();
  let longestLag = 0;
  let isWritingLongAgo = false;

  /** Returns the value that the current request should see. */
  function choose<Value>(earlier: Earlier<Value>[], present: Value) {
    const milliseconds = lag.getStore();
    if (!milliseconds) return present;
    const then = earlier.find(({ until }) => until > Date.now() - milliseconds);
    return then ? then.value : present;
  }

  return {
    /** Keeps earlier values for at least this long. Before the first call, none are kept. */
    keepFor: (milliseconds: number) => {
      longestLag = Math.max(longestLag, milliseconds);
    },

    /** Lets `read`, and everything that it starts, read the data as it was this many milliseconds ago. */
    readBehind: <Result>(milliseconds: number, read: () => Result) => lag.run(milliseconds, read),

    /** Makes the changes of `write` visible to all readers at once, as if they were old. */
    writeLongAgo<Result>(write: () => Result) {
      isWritingLongAgo = true;
      try {
        return write();
      } finally {
        isWritingLongAgo = false;
      }
    },

    /** Stores a value that is only ever replaced, and never modified in place. */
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
     * Like a `Map`, but its values may be modified in place. Any request except a read may do so after a `get`, which
     * therefore keeps a copy of the value first. A read that lags behind can't change the map, because it would write
     * back outdated data.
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
        /** Keeps a copy before a change that isn't made by a request, but by a timer for example. */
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
