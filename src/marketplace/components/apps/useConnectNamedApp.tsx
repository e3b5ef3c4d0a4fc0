import { useState } from 'react';
import { useAgentConnections } from '@/marketplace/data/useAgentConnections';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { lazySheet } from '@/ui/lazyPart';
import { useWaitForOtherModals } from '@/ui/overlay/AppWindow';

const ToolsMarketplaceModal = lazySheet(() => import('./ToolsMarketplaceModal'), 'ToolsMarketplaceModal');

/** After this time, another press isn't part of a double press. */
const DOUBLE_PRESS_MS = 1000;

/**
 * Connects an app that a text mentions. Requests the link from the service, because one in the text may lead anywhere.
 * If no sign-in page opens, the catalogue of apps does: render `catalogue` next to the button.
 */
export function useConnectNamedApp() {
  const { connectAppDetailed, openConnectionUrl } = useAgentConnections();
  const [isCatalogueRequested, setCatalogueRequested] = useState(false);
  const isOpen = useWaitForOtherModals(isCatalogueRequested);
  // A second sign-in would end the first one. After a while, a press counts again, because a browser's window with the
  // sign-in page may be hidden behind others.
  const [isOpening, open] = useSingleFlight(
    (connect: (onOpen: () => void) => Promise<unknown>) =>
      new Promise((resolve) => {
        connect(() => setTimeout(resolve, DOUBLE_PRESS_MS)).then(resolve, resolve);
      }),
  );
  return {
    /** Whether the sign-in page is about to open. Until then, further presses do nothing. */
    isOpening,
    /** Opens a link that the service itself has sent. */
    openConnectionUrl: (slug: string, link: string) =>
      open((onOpen) => {
        onOpen();
        return openConnectionUrl(slug, link);
      }),
    /** Call this directly in the press handler, because browsers open no window later. */
    connectNamedApp: (slug?: string | null) =>
      open(async (onOpen) => {
        // `startsOver` cancels an unfinished sign-in if the service returns no link for it.
        const result = slug ? await connectAppDetailed(slug, { startsOver: true, onOpen }) : undefined;
        if (result?.kind !== 'browser-opened') setCatalogueRequested(true);
      }),
    catalogue: <ToolsMarketplaceModal visible={isOpen} onClose={() => setCatalogueRequested(false)} />,
  };
}
