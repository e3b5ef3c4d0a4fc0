import { UpdateRequiredModal } from './UpdateRequiredModal';
import { useAppVersionGate } from './versionGate';

export function AppVersionGate() {
  const gate = useAppVersionGate();
  return gate.status === 'updateRequired' ? <UpdateRequiredModal storeUrl={gate.storeUrl} /> : null;
}
