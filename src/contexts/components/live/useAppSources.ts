/*
 * Keeps the state for choosing files and folders from a connected drive, and runs the attempt to
 * connect one. The hook combines the list of connections with accounts remembered from attempts,
 * and turns the selected items into targets once an account is known. Connecting is a function
 * outside the hook that answers each outcome with an alert, or with nothing if the browser opened.
 * Its button for starting over calls the function again, so one press can lead through several
 * attempts.
 */
import { useState } from 'react';
import { type ContextDetailKey, getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import type { LiveSourceDiscoveryItem, LiveSourceTarget } from '@/contexts/data/live/liveSources';
import { currentCopy } from '@/i18n/copy';
import { type Connections, useAgentConnections } from '@/marketplace/data/useAgentConnections';
import { type AlertButton, showAlert } from '@/services/alerts';
import { wait } from '@/services/timing';

/**
 * The tuple is also the source of the type of `service`, so a drive added here is accepted by the
 * state and by `choose`.
 */
export const DRIVES = ['googledrive', 'onedrive'] as const;

/** The pause between disconnecting a drive and connecting it again. */
const RETRY_PAUSE_MS = 400;

export type AppSources = ReturnType<typeof useAppSources>;

/** For choosing what a context reads regularly from a drive. */
export function useAppSources() {
  const connections = useAgentConnections();
  const [service, setService] = useState<(typeof DRIVES)[number]>('googledrive');
  const [search, setSearch] = useState('');
  const [kind, setKind] = useState<'file' | 'folder'>('file');
  const [selection, setSelection] = useState<LiveSourceDiscoveryItem[]>([]);
  const [wasAttempted, setAttempted] = useState(false);
  // The accounts from attempts to connect, by drive, until the list of connections contains them.
  const [knownAccounts, setKnownAccounts] = useState<Record<string, string | null>>({});

  // The list of connections has priority, and the remembered account fills in while the drive is
  // missing there or is listed without an account.
  const accountId =
    connections.connectedApps.find(({ slug }) => slug === service)?.connectedAccountId ??
    knownAccounts[service];
  // Bound to the drive of the render in which the attempt began. If the user switches drives
  // meanwhile, the account still lands under the right one, and the updater function keeps the
  // entry of the other drive.
  const storeAccount = (id: string | null) => setKnownAccounts((known) => ({ ...known, [service]: id }));

  // Each target needs the account as its `connection_id`, so without one the list is empty even if
  // items are selected.
  const targets: LiveSourceTarget[] = accountId
    ? selection.map(({ id, target_kind }) => ({
        source_category: 'service',
        source_type: service,
        selection: { source_type: service, connection_id: accountId, target_id: id, target_kind },
      }))
    : [];

  return {
    service,
    search,
    setSearch,
    kind,
    setKind,
    selection,
    accountId,
    targets,
    wasAttempted,
    /** Also true after the sign-in, while the connection is being checked. */
    isConnecting: connections.connectingApp === service || connections.verifyingApp === service,
    isPending: connections.pendingApps.some(({ slug }) => slug === service),
    refetch: connections.refetch,
    connect() {
      setAttempted(true);
      void connectDrive(connections, service, storeAccount);
    },
    // The selected ids belong to the old drive and would be combined with the new drive's account,
    // so a switch clears them. Choosing the same drive again returns early and keeps the
    // selection.
    choose(next: typeof service) {
      if (next === service) return;
      setService(next);
      setSelection([]);
      setKind('file');
    },
    // Items are compared by id, as the same item may arrive as a new object after another search.
    // A newly chosen item goes to the end.
    toggle: (item: LiveSourceDiscoveryItem) =>
      setSelection((items) =>
        items.some(({ id }) => id === item.id) ? items.filter(({ id }) => id !== item.id) : [...items, item],
      ),
    // Drops the selected items that have no target in the list: with a, b and c selected and a
    // target for b, only b stays. Web targets carry no `selection`, hence the `in` check before
    // reading the id.
    keepOnly: (targetsToKeep: LiveSourceTarget[]) =>
      setSelection((items) =>
        items.filter(({ id }) =>
          targetsToKeep.some((target) => 'selection' in target && target.selection.target_id === id),
        ),
      ),
  };
}

/**
 * Makes one attempt to connect and explains its outcome. `after` is handed to the connection call,
 * and starting over uses it to pass on the removal of the old connection.
 */
async function connectDrive(
  connections: Connections,
  slug: string,
  storeAccount: (accountId: string | null) => void,
  after?: Promise<unknown>,
) {
  const result = await connections.connectAppDetailed(slug, { after });
  // This runs after an await and outside rendering, where hooks can't be used, so the texts are
  // read directly and in the language of that moment.
  const { text, sourceType } = currentCopy(getContextDetailCopy);
  const textFor = (key: ContextDetailKey) => text(key, { service: sourceType(slug) });
  const cancelButton = (key: ContextDetailKey): AlertButton => ({ text: textFor(key), style: 'cancel' });
  const startOverButton = (key: ContextDetailKey, accountId: string): AlertButton => ({
    text: textFor(key),
    style: 'destructive',
    // Forgets the remembered account first, so that no targets are built from it while it is being
    // removed. The removal promise settles `RETRY_PAUSE_MS` after the disconnect has succeeded.
    onPress() {
      storeAccount(null);
      const removal = connections.disconnectApp(accountId).then(() => wait(RETRY_PAUSE_MS));
      // Browsers open the sign-in window only directly after a press, so this doesn't wait for the removal.
      void connectDrive(connections, slug, storeAccount, removal);
    },
  });

  switch (result.kind) {
    // The sign-in goes on in the browser, so there is nothing to announce yet.
    case 'browser-opened':
      return;
    // Storing the account before the refetch makes it usable at once, even if the list still lacks
    // it. Disconnecting needs an id, so without one the alert offers to refresh the list instead
    // of starting over.
    case 'already-connected': {
      const id = result.connectedAccountId;
      storeAccount(id);
      await connections.refetch();
      return id
        ? showAlert(textFor('source.connectionExists'), textFor('source.connectionExistsDescription'), [
            { text: textFor('source.continue') },
            startOverButton('source.disconnectRetry', id),
            cancelButton('action.cancel'),
          ])
        : showAlert(textFor('source.connectionExists'), textFor('source.connectionListStale'), [
            { text: textFor('action.refresh'), onPress: connections.refetch },
            cancelButton('source.ok'),
          ]);
    }
    // The spread leaves out the button for starting over when there is no account id to
    // disconnect.
    case 'already-pending': {
      const id = result.connectedAccountId;
      return showAlert(textFor('source.connectionPending'), textFor('source.pendingDescription'), [
        ...(id ? [startOverButton('source.cancelRetry', id)] : []),
        cancelButton('action.close'),
      ]);
    }
    // Shows the address itself, so that the user can open it by hand.
    case 'cannot-open-url':
      return showAlert(
        textFor('source.couldntOpenBrowser'),
        text('source.openBrowserDescription', { url: result.url }),
      );
    case 'no-redirect-url':
      return showAlert(textFor('source.connectionFailed'), textFor('source.noRedirectDescription'));
    // The technical message goes to the log, and the user gets a general text.
    case 'error':
      console.warn('[LiveSources] OAuth connection failed:', result.message);
      return showAlert(textFor('source.connectionFailed'), textFor('source.startOAuthFailed'));
  }
}
