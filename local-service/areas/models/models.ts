import { type Fields, readFields, readText } from '../../core/read';
import { type Area, perService, type Service } from '../../core/service';
import { daysAgo, now } from '../../core/time';

const chatModel = {
  is_active: true,
  is_selectable: true,
  admin_only: false,
  supports_vision: true,
  supports_reasoning: false,
  supports_function_calling: true,
  supports_web_search: true,
  supports_image_generation: false,
  supports_video_generation: false,
  supports_audio_output: false,
  music_generation_provider: null,
  context_length: 200_000,
  max_completion_tokens: 32_000,
  input_modalities: ['text', 'image', 'file'],
  output_modalities: ['text'],
  credits_per_message: 1,
};

const thinker = { ...chatModel, supports_reasoning: true, credits_per_message: 4 };

/** Invented models of invented makers, at least one for each kind of work. */
const catalogue: Fields[] = [
  {
    ...chatModel,
    openrouter_id: 'halden/swift-3',
    name: 'Halden Swift 3',
    description: 'Quick, friendly answers.',
  },
  {
    ...thinker,
    openrouter_id: 'halden/summit-3',
    name: 'Halden Summit 3',
    description: 'Thinks a problem through before it answers.',
    context_length: 1_000_000,
  },
  {
    ...thinker,
    openrouter_id: 'orrery/atlas-2',
    name: 'Orrery Atlas 2',
    description: 'Careful research and code.',
  },
  {
    ...chatModel,
    openrouter_id: 'orrery/pocket-2',
    name: 'Orrery Pocket 2',
    description: 'Small and thrifty, for short tasks.',
    context_length: 64_000,
    credits_per_message: 0.2,
  },
  {
    ...chatModel,
    openrouter_id: 'kingfisher/quill-1.5',
    name: 'Kingfisher Quill 1.5',
    description: 'Writes with a light hand: letters, stories, speeches.',
    supports_vision: false,
    input_modalities: ['text', 'file'],
  },
  {
    ...chatModel,
    openrouter_id: 'umbra/canvas-4',
    name: 'Umbra Canvas 4',
    description: 'Draws and edits pictures.',
    supports_image_generation: true,
    output_modalities: ['image'],
  },
  {
    ...chatModel,
    openrouter_id: 'umbra/reel-2',
    name: 'Umbra Reel 2',
    description: 'Short films with sound.',
    supports_video_generation: true,
    output_modalities: ['video'],
  },
  {
    ...chatModel,
    openrouter_id: 'cadenza/studio-1',
    name: 'Cadenza Studio 1',
    description: 'Music from a few words.',
    supports_audio_output: true,
    music_generation_provider: 'cadenza',
    output_modalities: ['audio'],
  },
  {
    ...thinker,
    openrouter_id: 'halden/summit-4-preview',
    name: 'Halden Summit 4 (preview)',
    description: 'For administrators to try first.',
    admin_only: true,
  },
].map((model, index) => ({
  ...model,
  id: `model-${index + 1}`,
  provider: model.name.split(' ')[0],
  sort_order: index + 1,
}));

const favourites = perService(({ tables }) =>
  tables.add({
    name: 'user_favorite_models',
    owner: 'user_id',
    unique: [['user_id', 'model_id']],
    newRow: () => ({ user_id: '', model_id: '', created_at: now() }),
  }),
);

const recents = perService(({ tables }) =>
  tables.add({
    name: 'user_recent_models',
    owner: 'user_id',
    unique: [['user_id', 'model_id']],
    newRow: () => ({ user_id: '', model_id: '', used_at: now(), use_count: 1 }),
  }),
);

/** What each user may pick from, by the user's id. */
const offers = perService(() => new Map<string, Fields[]>());

/** The models as the start-up data lists them, with what the user made of each. */
export function listModels(service: Service, user_id: string) {
  const isOwn = (row: { user_id: string }) => row.user_id === user_id;
  const starred = new Set(
    favourites(service)
      .rows(isOwn)
      .map(({ model_id }) => model_id),
  );
  const used = new Map(
    recents(service)
      .rows(isOwn)
      .map(({ model_id, used_at }) => [model_id, used_at]),
  );
  return offers(service)
    .get(user_id)
    ?.map((model) => {
      const id = readText(model.id);
      return { ...model, is_favorite: starred.has(id), last_used_at: used.get(id) ?? null };
    });
}

const models: Area = (_app, service) => {
  service.guide.wish('models: […]', 'offered instead of the usual ones');
  service.onNewUser(({ id: user_id }, wishes) => {
    const wished = Array.isArray(wishes.models) ? wishes.models.map(readFields) : catalogue;
    const offered = wishes.workspace ? wished.map(markUsed) : wished;
    offers(service).set(user_id, offered);
    for (const { id, is_favorite, last_used_at } of offered) {
      const model_id = readText(id);
      if (is_favorite) favourites(service).insert({ user_id, model_id });
      if (last_used_at) recents(service).insert({ user_id, model_id, used_at: readText(last_used_at) });
    }
  });
};

/** A person who has worked here for a while has favourites and a history. */
const markUsed = (model: Fields, index: number): Fields => ({
  ...model,
  is_favorite: index === 1 || index === 4,
  last_used_at: index < 4 ? daysAgo(index * 2 + 1) : null,
});

export default models;
