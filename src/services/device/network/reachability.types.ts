/** What the device reports about its connection. Null if unknown. */
export type Reachability = {
  isConnected: boolean | null;
  isInternetReachable: boolean | null;
  type: string | null;
};

/** Calls the listener as soon as the state is known and at every change, until the returned function is called. */
export type SubscribeReachability = (listener: (reachability: Reachability) => void) => () => void;
