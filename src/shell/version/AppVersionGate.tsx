import { lazyPart } from '@/ui/lazyPart';
import { useAppVersionGate } from './versionGate';

/** Hardly any start needs it. */
const UpdateRequiredModal = lazyPart(() => import('./UpdateRequiredModal'), 'UpdateRequiredModal');

export function AppVersionGate() {
  const gate = useAppVersionGate();
  return gate.status === 'updateRequired' ? <UpdateRequiredModal storeUrl={gate.storeUrl} /> : null;
}
