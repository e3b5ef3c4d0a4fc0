import { useCopy } from '@/i18n/useCopy';
import { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';
import { useAgentConnections } from '@/marketplace/data/useAgentConnections';
import { PageWindow } from '@/ui/sheet/PageSheet';
import { ToolkitCatalogue } from './ToolkitCatalogue';

/**
 * The catalogue of apps that agents can use. Keep this component mounted, as it still watches for a new connection
 * after it has closed.
 */
export function ToolsMarketplaceModal({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { title } = useCopy(getConnectedAppsCopy).marketplace;
  const { refetch } = useAgentConnections();
  return (
    <PageWindow visible={visible} title={title} onClose={onClose}>
      {visible && <ToolkitCatalogue onConnectionChange={refetch} />}
    </PageWindow>
  );
}
