import type { ModelInfo } from '@/services/user/userInitPayload';
import { getImageAspectRatios, usesOpenRouterImagesEndpoint } from './imageModels';

export type ImageGenerationConfig = {
  /** "auto", or width and height such as "16:9". */
  aspectRatio: string;
  imageSize: '1K' | '2K' | '4K';
  quality: 'low' | 'medium' | 'high';
};

export const DEFAULT_IMAGE_CONFIG: ImageGenerationConfig = {
  aspectRatio: '1:1',
  imageSize: '1K',
  quality: 'low',
};

type Model = ModelInfo | null | undefined;

/** Changes the aspect ratio to "auto" if the model doesn't list it. */
export function normalizeImageConfig(config: ImageGenerationConfig, model: Model): ImageGenerationConfig {
  const isAccepted =
    !model || config.aspectRatio === 'auto' || getImageAspectRatios(model).includes(config.aspectRatio);
  return isAccepted ? config : { ...config, aspectRatio: 'auto' };
}

/** The settings that the model has besides the aspect ratio. */
export function getImageControls(model: Model) {
  const id = model?.openrouter_id.toLowerCase() ?? '';
  const hasQuality = /^openai\/(gpt-image|dall-e)-\d+\b/.test(id);
  const hasSizes =
    !!model?.supports_image_generation && (id.includes('gemini') || usesOpenRouterImagesEndpoint(id));
  return { hasQuality, hasResolution: hasQuality || hasSizes };
}
