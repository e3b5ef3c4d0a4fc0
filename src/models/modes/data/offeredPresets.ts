import { HARNESS_PRESETS } from '@/models/data/harnessPresets';
import { resolveModeFor, useModelsFromInit } from '@/models/data/modelsFromInit';
import { useEnterpriseFeatureAllowed } from '@/services/user/userInit';

/** Returns the presets that the organisation allows, but never music. Video also needs a model that can make it. */
export function useOfferedPresets() {
  const models = useModelsFromInit();
  const isOffered = {
    image: useEnterpriseFeatureAllowed('image_generation'),
    video: useEnterpriseFeatureAllowed('video_generation') && !!resolveModeFor(models, 'video').resolvedModel,
    speech: useEnterpriseFeatureAllowed('voice_mode'),
    research: useEnterpriseFeatureAllowed('web_search'),
    build: true,
    deck: true,
  };
  return HARNESS_PRESETS.filter(({ id }) =>
    Object.entries(isOffered).some(([key, isAllowed]) => isAllowed && key === id),
  );
}
