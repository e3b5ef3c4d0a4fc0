import { lazyPart } from '@/ui/lazyPart';
import { useAppVersionGate } from './versionGate';

/** Loaded separately, as hardly any start needs it. */
const UpdateRequiredModal = lazyPart(() => import('./UpdateRequiredModal'), 'UpdateRequiredModal');

export function AppVersionGate() {
  const gate = useAppVersionGate();
  return gate.status === 'updateRequired' ? <UpdateRequiredModal storeUrl={gate.storeUrl} /> : null;
}
