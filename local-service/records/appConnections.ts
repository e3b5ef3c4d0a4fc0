import { perService } from '../core/service';

export type AppConnection = { slug: string; name: string; isConnected: boolean; connectedAccountId: string };

/** The apps in which agents may act for each user. One that isn't connected waits for the user's sign-in. */
export const appConnections = perService(() => {
  const byUser = new Map<string, AppConnection[]>();
  return {
    of: (userId: string) => byUser.get(userId) ?? [],
    replace: (userId: string, connections: AppConnection[]) => byUser.set(userId, connections),
  };
});
