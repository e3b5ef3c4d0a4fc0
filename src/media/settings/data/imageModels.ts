import type { ModelInfo } from '@/services/user/userInitPayload';

// Which aspect ratios each image model accepts.

/** A model of the catalogue, or only its id. */
type ImageModel = ModelInfo | string | null | undefined;

const ratios = (list: string) => list.split(' ');

const GPT_IMAGE_ASPECT_RATIOS = ratios('1:1 16:9 9:16 4:3 3:4 3:2 2:3 4:5 5:4 21:9 9:21 2:1 1:2 3:1 1:3');
const GEMINI_IMAGE_ASPECT_RATIOS = ratios('1:1 2:3 3:2 3:4 4:3 4:5 5:4 9:16 16:9 21:9');
const GROK_IMAGE_ASPECT_RATIOS = ratios('2:1 20:9 19.5:9 16:9 4:3 3:2 1:1 2:3 3:4 9:16 9:19.5 9:20 1:2');
const HY_IMAGE_ASPECT_RATIOS = ratios('1:1 1:2 1:4 2:1 2:3 3:2 3:4 4:1 4:3 4:5 5:4 9:16 16:9');

const IMAGE_RATIO_PATTERN = /^\d+(\.\d+)?:\d+(\.\d+)?$/;
const GPT_IMAGE_2 = /^openai\/gpt[\w.-]*image-2(\.5)?(-|$)/;
const HY_IMAGE = /^tencent\/hy-image-v3\.5-preview$/;

/** Recognises a model's family by its id. The first match counts. */
const FAMILIES: [id: RegExp, ratios: string[]][] = [
  [GPT_IMAGE_2, GPT_IMAGE_ASPECT_RATIOS],
  [HY_IMAGE, HY_IMAGE_ASPECT_RATIOS],
  [/^openai\/(gpt-image-1|chatgpt-image)/, ratios('1:1 3:2 2:3')],
  [/^openai\/dall-e-3/, ratios('1:1 7:4 4:7')],
  [/^openai\/dall-e-2/, ratios('1:1')],
  [
    /gemini-3\.1-flash-image|^google\/gemini-nano-banana-2\.1$/,
    [...GEMINI_IMAGE_ASPECT_RATIOS, ...ratios('1:4 4:1 1:8 8:1')],
  ],
  [/gemini-.*image/, GEMINI_IMAGE_ASPECT_RATIOS],
  [/grok-imagine-image-2\.0/, [...GROK_IMAGE_ASPECT_RATIOS, '21:9', '5:2']],
  [/grok-imagine-image/, GROK_IMAGE_ASPECT_RATIOS],
];

/** With the provider "fal", these models accept any size, so the app offers GPT Image's aspect ratios. */
const FREE_SIZES_ON_FAL = /seedream|qwen-image-2|recraft\/v4\/pro\/text-to-vector/;

export function imageModelId(model: ImageModel): string {
  if (typeof model === 'string') return model.toLowerCase();
  const falId = model?.image_generation_provider === 'fal' && model.fal_image_model_id;
  return (falId || model?.gateway_model_id || model?.openrouter_id || '').toLowerCase();
}

export const usesOpenRouterImagesEndpoint = (id: string) => HY_IMAGE.test(id.toLowerCase());

export const isImageAspectRatio = (text: string) =>
  IMAGE_RATIO_PATTERN.test(text) &&
  text.split(':').every((side) => Number(side) > 0 && Number.isFinite(Number(side)));

/** Returns an empty list if the model's aspect ratios aren't known. */
export function getImageAspectRatios(model: ImageModel): string[] {
  const id = imageModelId(model);
  const record = typeof model === 'string' ? null : model;
  const isOnFal = id.startsWith('fal-ai/') || record?.image_generation_provider === 'fal';
  const list =
    FAMILIES.find(([family]) => family.test(id))?.[1] ??
    (isOnFal && FREE_SIZES_ON_FAL.test(id) ? GPT_IMAGE_ASPECT_RATIOS : record?.image_supported_aspect_ratios);
  return [...new Set(list)].filter(isImageAspectRatio);
}
