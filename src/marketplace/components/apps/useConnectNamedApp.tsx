import { useState } from 'react';
import { useAgentConnections } from '@/marketplace/data/useAgentConnections';
import { lazySheet } from '@/ui/lazyPart';
import { useTurnToOpen } from '@/ui/overlay/AppWindow';

const ToolsMarketplaceModal = lazySheet(() => import('./ToolsMarketplaceModal'), 'ToolsMarketplaceModal');

/**
 * Connects an app that a text names. The service gives the user's own link for it: one that stands in the text was
 * perhaps made for somebody else's account, or leads anywhere. Where the service gives none, the catalogue opens,
 * which shows how it stands with each app. Draw `catalogue` beside the button.
 */
export function useConnectNamedApp() {
  const { connectAppDetailed, openConnectionUrl } = useAgentConnections();
  const [wantsCatalogue, setWantsCatalogue] = useState(false);
  const isOpen = useTurnToOpen(wantsCatalogue);
  return {
    /** For a link that the service itself has sent. */
    openConnectionUrl,
    /** Call it within the press. */
    async connectNamedApp(slug?: string | null) {
      const result = slug ? await connectAppDetailed(slug, { startsOver: true }) : undefined;
      if (result?.kind !== 'browser-opened') setWantsCatalogue(true);
    },
    catalogue: <ToolsMarketplaceModal visible={isOpen} onClose={() => setWantsCatalogue(false)} />,
  };
}
