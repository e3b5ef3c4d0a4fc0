import { useState } from 'react';
import { useAgentConnections } from '@/marketplace/data/useAgentConnections';
import { lazySheet } from '@/ui/lazyPart';
import { useWaitForOtherModals } from '@/ui/overlay/AppWindow';

const ToolsMarketplaceModal = lazySheet(() => import('./ToolsMarketplaceModal'), 'ToolsMarketplaceModal');

/**
 * Connects an app that a text mentions. Requests the link from the service, because one in the text may lead anywhere.
 * If no sign-in page opens, the catalogue of apps does: render `catalogue` next to the button.
 */
export function useConnectNamedApp() {
  const { connectAppDetailed, openConnectionUrl } = useAgentConnections();
  const [isCatalogueRequested, setCatalogueRequested] = useState(false);
  const isOpen = useWaitForOtherModals(isCatalogueRequested);
  return {
    /** Opens a link that the service itself has sent. */
    openConnectionUrl,
    /** Call this directly in the press handler, because browsers open no window later. */
    async connectNamedApp(slug?: string | null) {
      // `startsOver` cancels an unfinished sign-in if the service returns no link for it.
      const result = slug ? await connectAppDetailed(slug, { startsOver: true }) : undefined;
      if (result?.kind !== 'browser-opened') setCatalogueRequested(true);
    },
    catalogue: <ToolsMarketplaceModal visible={isOpen} onClose={() => setCatalogueRequested(false)} />,
  };
}
