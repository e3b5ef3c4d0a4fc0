// The models that the simulated service offers.

import type { Fields } from '../core/read';

/**
 * Builds the model list and the routing of chat modes as plain data when the module loads. Kinds
 * of model grow from one another by spreading: these shared fields are the root, with text, image,
 * video and audio branches, and each kind replaces what differs. A row of `MODELS` names a kind,
 * or spreads one with its own changes, and `modelCatalogue` flattens the rows into records. The
 * spreads are shallow, so models of a kind share their arrays, and changing one in place would
 * change it for the others. The routing names models by `openrouter_id`, and nothing here checks
 * that these exist.
 */
const sharedFields = {
  is_active: true,
  is_selectable: true,
  admin_only: false,
  input_modalities: ['text'],
  output_modalities: ['text'],
  credits_per_message: 1,
};

/**
 * The root of the kinds that answer in text. Function calling and the two token limits come from
 * here, so image, video and audio models have none of these fields.
 */
const textModel = {
  ...sharedFields,
  supports_function_calling: true,
  context_length: 128_000,
  max_completion_tokens: 8192,
};
/**
 * A spread replaces a list and doesn't add to it, so `text` has to be named again in each list of
 * modalities.
 */
const fileModel = { ...textModel, input_modalities: ['text', 'file'] };
/**
 * Being able to see is stated twice, by the flag and by the `image` modality. A kind that takes
 * pictures should keep the two in step.
 */
const visionModel = { ...textModel, supports_vision: true, input_modalities: ['text', 'image'] };
/**
 * Inherits the vision flag and function calling, and raises both limits: the context from 128,000
 * to 200,000 tokens, the answer from 8192 to 32,000.
 */
const generalModel = {
  ...visionModel,
  supports_web_search: true,
  context_length: 200_000,
  max_completion_tokens: 32_000,
  input_modalities: ['text', 'image', 'file'],
};
/**
 * Costs four times the shared price of one credit. Web search, vision and the limits of
 * `generalModel` stay as they are.
 */
const reasoningModel = { ...generalModel, supports_reasoning: true, credits_per_message: 4 };
/**
 * Only the limits grow. A message still costs 4 credits, as with `reasoningModel`.
 */
const largeReasoningModel = { ...reasoningModel, context_length: 1_000_000, max_completion_tokens: 64_000 };
/**
 * Starts from `textModel`, so it takes neither files nor pictures. The limit for an answer stays
 * at 8192, a quarter of this context. Prices can be fractions: 0.3 here, and 0.2 for Orrery Pocket
 * 2.
 */
const smallModel = { ...textModel, context_length: 32_768, credits_per_message: 0.3 };
/**
 * Built on `fileModel` and not on `generalModel`, so it searches and reads files but takes no
 * pictures, and keeps the smaller limits of `textModel`.
 */
const searchModel = { ...fileModel, supports_web_search: true };
/**
 * Reasons at half the price of `reasoningModel`, 2 credits against 4. It has the larger context,
 * 262,144 against 200,000, but its answers stay limited to 8192 tokens and it takes no pictures.
 */
const codeModel = { ...fileModel, supports_reasoning: true, context_length: 262_144, credits_per_message: 2 };

/**
 * Accepts a picture as well as text, which editing needs, and returns nothing but pictures.
 * Inkwell replaces the provider and adds an id of its own for it.
 */
const imageModel = {
  ...sharedFields,
  supports_image_generation: true,
  image_generation_provider: 'openrouter',
  input_modalities: ['text', 'image'],
  output_modalities: ['image'],
  image_supported_aspect_ratios: ['1:1', '16:9', '9:16', '4:3', '3:4'],
};
/**
 * Without `image` as input, these models can only draw from a description. The list of ratios is
 * replaced as a whole, so 1:1 is the only one shared with `imageModel`.
 */
const textToImageModel = {
  ...imageModel,
  input_modalities: ['text'],
  image_supported_aspect_ratios: ['1:1', '3:2', '2:3'],
};
/**
 * Reel Cinema replaces the resolutions with 1080p, 2K and 4K, and so loses 480p and 720p.
 */
const videoModel = {
  ...sharedFields,
  supports_video_generation: true,
  input_modalities: ['text', 'image'],
  output_modalities: ['video'],
  video_max_duration_seconds: 15,
  video_resolutions: ['480p', '720p', '1080p'],
  video_supports_audio: true,
};
/**
 * Still accepts a picture to start from. Clips are shorter, 8 seconds against 15, and 480p is
 * gone.
 */
const silentVideoModel = {
  ...videoModel,
  video_max_duration_seconds: 8,
  video_resolutions: ['720p', '1080p'],
  video_supports_audio: false,
};
/**
 * Only a base: no row uses it directly. Speech and music both have `audio` as output, and differ
 * in the provider field that each adds.
 */
const audioModel = { ...sharedFields, supports_audio_output: true, output_modalities: ['audio'] };
const speechModel = { ...audioModel, audio_generation_provider: 'openrouter' };
/**
 * Cadenza Loop 1 lowers the limit to 30 seconds. Heron Song sets it to null, which keeps the field
 * in the record but gives no number.
 */
const musicModel = {
  ...audioModel,
  music_generation_provider: 'openrouter',
  music_max_duration_seconds: 180,
};

/** By the first part of the model's id. The app has logos for the well-known providers. */
const PROVIDER_NAMES: Record<string, string> = {
  halden: 'Halden',
  orrery: 'Orrery',
  kingfisher: 'Kingfisher',
  umbra: 'Umbra',
  cadenza: 'Cadenza',
  openai: 'OpenAI',
  anthropic: 'Anthropic',
  google: 'Google',
  meta: 'Meta',
  mistral: 'Mistral',
  perplexity: 'Perplexity',
  cohere: 'Cohere',
  deepseek: 'DeepSeek',
  qwen: 'Qwen',
  'fal-ai': 'fal',
  'black-forest-labs': 'black-forest-labs',
  nvidia: 'NVIDIA',
  minimax: 'Minimax',
  moonshotai: 'Moonshot',
};

/**
 * All models are invented. A few ids resemble those of real model families, because the app offers some settings only
 * for these.
 */
const MODELS: [id: string, name: string, kind: Fields, description: string][] = [
  ['halden/swift-3', 'Halden Swift 3', generalModel, 'Quick, friendly answers.'],
  [
    'halden/summit-3',
    'Halden Summit 3',
    largeReasoningModel,
    'Thinks a problem through before it answers. It holds a whole archive in mind, weighs sources against each other and says where they disagree, which makes it the choice for contracts, audits and long investigations.',
  ],
  ['orrery/atlas-2', 'Orrery Atlas 2', reasoningModel, 'Careful research and code.'],
  [
    'orrery/pocket-2',
    'Orrery Pocket 2',
    { ...generalModel, context_length: 64_000, credits_per_message: 0.2 },
    'Small and thrifty, for short tasks.',
  ],
  [
    'kingfisher/quill-1.5',
    'Kingfisher Quill 1.5',
    searchModel,
    'Writes with a light hand: letters, stories, speeches.',
  ],
  ['umbra/canvas-4', 'Umbra Canvas 4', imageModel, 'Draws and edits pictures.'],
  ['umbra/reel-2', 'Umbra Reel 2', videoModel, 'Short films with sound.'],
  ['cadenza/studio-1', 'Cadenza Studio 1', musicModel, 'Music from a few words.'],
  [
    'halden/summit-4-preview',
    'Halden Summit 4 (preview)',
    { ...reasoningModel, admin_only: true },
    'For administrators to try first.',
  ],
  [
    'halden/swift-2',
    'Halden Swift 2',
    { ...visionModel, is_selectable: false },
    'Withdrawn; old chats still name it.',
  ],
  ['halden/breeze-3', 'Halden Breeze 3', smallModel, 'Answers before you have let go of the key.'],
  [
    'orrery/meridian-1',
    'Orrery Meridian 1',
    reasoningModel,
    'Strong at mathematics. Often short of capacity.',
  ],
  ['kingfisher/ledger-2', 'Kingfisher Ledger 2', fileModel, 'Reads tables, invoices and accounts.'],
  ['openai/lantern-5', 'Lantern 5', largeReasoningModel, 'A generalist for hard problems of every kind.'],
  ['openai/lantern-5-mini', 'Lantern 5 Mini', generalModel, 'Most of Lantern 5, at a fraction of the wait.'],
  ['openai/lantern-5-nano', 'Lantern 5 Nano', smallModel, 'Sorts, tags and extracts.'],
  ['openai/lantern-code', 'Lantern Code', codeModel, 'Works through a repository on its own.'],
  ['anthropic/ballad-4', 'Ballad 4', reasoningModel, 'Thoughtful prose and dependable code.'],
  ['anthropic/epic-4', 'Epic 4', largeReasoningModel, 'For work that takes hours, not minutes.'],
  ['anthropic/couplet-4', 'Couplet 4', generalModel, 'Brief and fast.'],
  [
    'google/zenith-3-pro',
    'Zenith 3 Pro',
    { ...largeReasoningModel, input_modalities: ['text', 'image', 'file', 'audio', 'video'] },
    'Reads, watches and listens.',
  ],
  [
    'google/zenith-3-dash',
    'Zenith 3 Dash',
    { ...generalModel, context_length: 1_048_576 },
    'A long memory at speed.',
  ],
  ['google/pebble-27b', 'Pebble 27B', visionModel, 'Open weights, modest needs.'],
  ['meta/ridge-400b', 'Ridge 400B', visionModel, 'An open model for conversation in many languages.'],
  ['meta/ridge-70b', 'Ridge 70B', textModel, 'The everyday size of Ridge.'],
  ['meta/ridge-8b', 'Ridge 8B', smallModel, 'Small enough for a laptop.'],
  ['mistral/tramontane-3', 'Tramontane 3', generalModel, 'At home in European languages.'],
  ['mistral/sirocco-code', 'Sirocco Code', codeModel, 'Completes and reviews code.'],
  ['mistral/levant-mini', 'Levant Mini', smallModel, 'Light and literal.'],
  ['perplexity/periscope', 'Periscope', searchModel, 'Looks it up, and says where.'],
  [
    'perplexity/periscope-deep',
    'Periscope Deep',
    { ...searchModel, supports_reasoning: true },
    'Reads dozens of pages for one answer.',
  ],
  ['cohere/steward-2', 'Steward 2', fileModel, 'Answers from your own documents.'],
  ['cohere/steward-2-light', 'Steward 2 Light', smallModel, 'Summaries and short replies.'],
  ['deepseek/trench-4', 'Trench 4', codeModel, 'Proofs, algorithms and long chains of thought.'],
  ['deepseek/trench-4-swift', 'Trench 4 Swift', textModel, 'Trench without the pondering.'],
  ['qwen/willow-3-max', 'Willow 3 Max', reasoningModel, 'Fluent in more than a hundred languages.'],
  ['qwen/willow-3-vision', 'Willow 3 Vision', visionModel, 'Reads handwriting, forms and screenshots.'],
  ['nvidia/forge-49b', 'Forge 49B', { ...textModel, supports_reasoning: true }, 'Tuned for calling tools.'],
  ['minimax/heron-2', 'Heron 2', codeModel, 'Keeps to a plan over many steps.'],
  ['moonshotai/perigee-2', 'Perigee 2', reasoningModel, 'Shares a large task out among helpers.'],
  ['umbra/canvas-4-sketch', 'Umbra Canvas 4 Sketch', textToImageModel, 'Rough pictures in a second.'],
  ['umbra/vector-1', 'Umbra Vector 1', textToImageModel, 'Logos and icons that scale.'],
  ['openai/gpt-image-2-easel', 'Easel 2', imageModel, 'Pictures with lettering that can be read.'],
  ['google/gemini-mural-image', 'Mural', imageModel, 'Edits a picture by conversation.'],
  ['black-forest-labs/ember-2', 'Ember 2', imageModel, 'Photographs of things that never were.'],
  ['black-forest-labs/ember-2-quick', 'Ember 2 Quick', textToImageModel, 'Drafts for Ember 2.'],
  [
    'fal-ai/inkwell',
    'Inkwell',
    { ...textToImageModel, image_generation_provider: 'fal', fal_image_model_id: 'fal-ai/inkwell' },
    'Line drawings and woodcuts.',
  ],
  ['qwen/willow-paint', 'Willow Paint', imageModel, 'Posters in Latin, Chinese and Indic scripts.'],
  ['umbra/reel-2-silent', 'Umbra Reel 2 Silent', silentVideoModel, 'Eight seconds, without sound.'],
  [
    'umbra/reel-cinema',
    'Umbra Reel Cinema',
    { ...videoModel, video_resolutions: ['1080p', '2K', '4K'] },
    'Slow, and fit for a large screen.',
  ],
  ['google/panorama-3', 'Panorama 3', videoModel, 'Scenes with speech and natural sound.'],
  ['minimax/heron-motion', 'Heron Motion', silentVideoModel, 'Brings a still picture to life.'],
  [
    'fal-ai/flipbook',
    'Flipbook',
    { ...silentVideoModel, fal_model_id: 'fal-ai/flipbook' },
    'Hand-drawn animation.',
  ],
  ['cadenza/voice-2', 'Cadenza Voice 2', speechModel, 'Reads aloud, warmly.'],
  ['cadenza/voice-2-live', 'Cadenza Voice 2 Live', speechModel, 'Begins to speak at once.'],
  ['google/orator', 'Orator', speechModel, 'Dialogues of several voices.'],
  ['openai/lantern-speech', 'Lantern Speech', speechModel, 'Takes directions on tone and pace.'],
  [
    'cadenza/loop-1',
    'Cadenza Loop 1',
    { ...musicModel, music_max_duration_seconds: 30 },
    'Loops and jingles.',
  ],
  ['google/overture-3', 'Overture 3', musicModel, 'Whole songs, with lyrics.'],
  [
    'minimax/heron-song',
    'Heron Song',
    { ...musicModel, music_max_duration_seconds: null },
    'Sings the words you give it.',
  ],
];

/**
 * The kind is spread first, so the fields after it win. Both `id` and `sort_order` come from the
 * position: the first row is `model-1`, and a row inserted in the middle renumbers all that
 * follow, so new models disturb least at the end. The provider is looked up by the part before the
 * slash, so `fal-ai/inkwell` gives “fal”; a prefix absent from `PROVIDER_NAMES` gives undefined.
 */
export const modelCatalogue: Fields[] = MODELS.map(([openrouter_id, name, kind, description], index) => ({
  ...kind,
  id: `model-${index + 1}`,
  openrouter_id,
  name,
  provider: PROVIDER_NAMES[openrouter_id.split('/')[0] ?? ''],
  description,
  sort_order: index + 1,
}));

/**
 * Takes the ids with a provider prefix, not the `model-1` form. The order of the arguments is the
 * order of preference: `deep_think` and `code` name the same two models, the other way round.
 */
const candidates = (...ids: string[]) => ({ models: { candidates: ids } });

/** The models for each mode of the chat, the preferred one first. */
export const chatModeRouting = {
  version: 2,
  default_mode: 'fast',
  modes: {
    fast: candidates('halden/swift-3', 'orrery/pocket-2'),
    deep_think: candidates('halden/summit-3', 'orrery/atlas-2'),
    code: candidates('orrery/atlas-2', 'halden/summit-3'),
    creative: candidates('kingfisher/quill-1.5'),
    images: candidates('umbra/canvas-4'),
    audio: candidates('cadenza/voice-2'),
    music: candidates('cadenza/studio-1'),
    video: candidates('umbra/reel-2'),
    research: candidates('orrery/atlas-2', 'halden/summit-3'),
    plan: candidates('halden/summit-3'),
  },
};
