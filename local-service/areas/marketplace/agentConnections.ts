import type { Area } from '../../core/service';

const app = (slug: string, name: string, isConnected: boolean) => ({
  slug,
  name,
  isConnected,
  connectedAccountId: `account-${slug}`,
});

/** The apps in which agents may act for the user. */
const agentConnections: Area = (routes, service) => {
  const connected = new Set<string>();
  service.guide.wish('connectedApps: true', 'one connected app, and one whose sign-in is unfinished');
  service.onNewUser(({ id }, wishes) => wishes.connectedApps === true && connected.add(id));

  routes.get('/api/agent/connections', async (request) => {
    const { account } = await service.senders.signedIn(request);
    return connected.has(account.id)
      ? { connected: [app('gmail', 'Gmail', true)], pending: [app('slack', 'Slack', false)], available: [] }
      : { connected: [], pending: [], available: [] };
  });
};

export default agentConnections;
