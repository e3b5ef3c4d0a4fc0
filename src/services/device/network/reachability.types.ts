/** What the device knows of its connection: null where it can't tell. */
export type Reachability = {
  isConnected: boolean | null;
  isInternetReachable: boolean | null;
  type: string | null;
};

/** Reports the state now and at every change, until the returned function is called. */
export type SubscribeReachability = (listener: (reachability: Reachability) => void) => () => void;
