import { Modal } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';
import { useAgentConnections } from '@/marketplace/data/useAgentConnections';
import { ToolkitCatalogue } from './ToolkitCatalogue';

/** The apps in which agents may act. Keep it mounted: it goes on watching for a connection after it has closed. */
export function ToolsMarketplaceModal({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { title } = useCopy(getConnectedAppsCopy).marketplace;
  const { refetch } = useAgentConnections();
  return (
    <Modal
      visible={visible}
      aria-label={title}
      animationType="slide"
      presentationStyle="pageSheet"
      onRequestClose={onClose}
    >
      {visible && <ToolkitCatalogue onClose={onClose} onConnectionChange={refetch} />}
    </Modal>
  );
}
