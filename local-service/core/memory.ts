// Stores the simulated service's data in memory. For tests, requests can read outdated data, as from a database replica
// that lags behind. So each change keeps the old value for a while.

import { AsyncLocalStorage } from 'node:async_hooks';

export type Memory = ReturnType<typeof createMemory>;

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

export function createMemory() {
  const lag = new AsyncLocalStorage<number>();
  let longestLag = 0;
  let isWritingWithoutLag = false;

  function valueForRequest<Value>(earlier: Earlier<Value>[], current: Value) {
    const milliseconds = lag.getStore();
    if (!milliseconds) return current;
    // The oldest value comes first, so this finds the one that was current at that time.
    const old = earlier.find(({ until }) => until > Date.now() - milliseconds);
    return old ? old.value : current;
  }

  return {
    /** Before the first call, no old values are kept. */
    keepOldValuesFor: (milliseconds: number) => {
      longestLag = Math.max(longestLag, milliseconds);
    },

    /** Lets `read`, which must not change any data, see it as it was this many milliseconds ago. */
    readWithLag: <Result>(milliseconds: number, read: () => Result) => lag.run(milliseconds, read),

    /** Makes what `write` creates visible at once, also to readers with a lag. */
    writeWithoutLag<Result>(write: () => Result) {
      isWritingWithoutLag = true;
      try {
        return write();
      } finally {
        isWritingWithoutLag = false;
      }
    },

    /** Stores a value that is replaced as a whole, and never modified in place. */
    createValue<Value>(first: Value) {
      let current = first;
      let past: Earlier<Value>[] = [];
      return {
        /** For the caller that is about to change the value. */
        current: () => current,
        /** For the current request, which may see an earlier value. */
        read: () => valueForRequest(past, current),
        change(update: (value: Value) => Value) {
          const time = Date.now();
          past = past.filter(({ until }) => until > time - longestLag);
          // Changes the old values as well, so that readers with a lag see the change.
          if (isWritingWithoutLag) past = past.map(({ value, until }) => ({ value: update(value), until }));
          else if (longestLag > 0) past.push({ value: current, until: time });
          current = update(current);
        },
      };
    },

    /**
     * Works like a `Map`, but its values may be modified in place, so `get` first keeps a copy of the old value. Reads
     * with a lag can't change the map, as they would write back outdated data.
     */
    createMap<Value>() {
      const current = new Map<string, Value>();
      const past = new Map<string, Earlier<Value | undefined>[]>();
      const isLagging = () => (lag.getStore() ?? 0) > 0;
      const readKey = (key: string) => valueForRequest(past.get(key) ?? [], current.get(key));

      function keepOldValue(key: string) {
        const isOnlyReading = lag.getStore() !== undefined;
        // Without an old value, readers with a lag see the current one.
        if (longestLag === 0 || isWritingWithoutLag || isOnlyReading) return;
        const value = copyData(current.get(key)) as Value | undefined;
        past.set(key, [...(past.get(key) ?? []), { value, until: Date.now() }]);
        // Removes the value, which is then the oldest one.
        setTimeout(() => {
          const [, ...newerValues] = past.get(key) ?? [];
          if (newerValues.length > 0) past.set(key, newerValues);
          else past.delete(key);
        }, longestLag).unref();
      }

      const entries = () =>
        [...new Set([...current.keys(), ...past.keys()])].flatMap((key): [string, Value][] => {
          const value = readKey(key);
          return value === undefined ? [] : [[key, value]];
        });

      return {
        /** For code that modifies a value some time after `get`, such as a timer. */
        keepOldValue,
        get(key: string) {
          keepOldValue(key);
          return readKey(key);
        },
        entries,
        values: () => entries().map(([, value]) => value),
        set(key: string, value: Value) {
          if (isLagging()) return;
          keepOldValue(key);
          current.set(key, value);
        },
        delete(key: string) {
          if (isLagging()) return false;
          keepOldValue(key);
          return current.delete(key);
        },
      };
    },
  };
}
