// Simulates the routes for the "bench": which model does which part of the work, at each level of effort.

import { type Fields, readFields, readNumber, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area, Service } from '../../core/service';
import { daysAgo } from '../../core/time';
import { describeBench, EFFORTS, modelsAtEffort } from '../../records/bench';
import { profiles } from '../account/profiles';
import { modelAccessOf } from './models';

/** For example: `{ effort: 'custom', roles: { driver: { model: 'halden/swift-3' } } }`. */
const savedChoices = (service: Service, userId: string) =>
  profiles(service).find(({ id }) => id === userId)?.harness_bench ?? null;

/**
 * Accepts only a known level. Anything else, including a missing value, becomes "balanced", so
 * callers needn't check what they pass.
 */
const readEffort = (sent: unknown) => EFFORTS.find((effort) => effort === sent) ?? 'balanced';

/**
 * Picks the main model from those that the user may choose, at the given level. A user who has
 * saved nothing gets an empty set of choices, because `savedChoices` returns null then.
 */
export const mainModelFor = (service: Service, userId: string, effort: unknown) =>
  modelsAtEffort(modelAccessOf(service, userId), readEffort(effort), savedChoices(service, userId) ?? {})
    .model;

/**
 * Both routes only read. The saved choices are part of the user's profile, under `harness_bench`,
 * and are changed there.
 */
const benchArea: Area = (app, service) => {
  service.docs.describeTestUserOption(
    'profile: {harness_bench: {effort}}',
    'the saved effort level; at "custom", Orrery Meridian 1 is refused as the main model',
  );

  // A draft lets the client preview choices before saving them. It is handed on apart from the
  // stored choices, and nothing here writes it to the profile.
  app.get<{ Querystring: { effort?: string; draft?: string } }>('/api/harness/bench', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const { effort, draft } = request.query;
    const stored = savedChoices(service, account.id);
    // The level in the query wins over the saved one, and "balanced" is the last resort. So a user
    // who saved "custom" sees "custom" without a query, but "savings" with `?effort=savings`.
    const level = readEffort(effort ?? stored?.effort);
    return describeBench(
      modelAccessOf(service, account.id),
      level,
      stored,
      draft ? readDraft(draft) : undefined,
    );
  });

  // Searches only the models that this user may choose, so a model blocked by the organisation
  // gets the same 404 as an unknown one.
  app.get<{ Querystring: { id?: string } }>('/api/models/information', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const model = modelAccessOf(service, account.id).models.find(
      (one) => one.openrouter_id === request.query.id,
    );
    if (!model) throw new ServiceError(404, 'NOT_FOUND', 'No such model');
    return {
      name: model.name,
      provider: model.provider,
      description: model.description,
      inputModalities: readTexts(model.input_modalities),
      outputModalities: readTexts(model.output_modalities),
      contextLength: model.context_length ?? null,
      benchmarks: inventBenchmarks(model),
    };
  });
};

/**
 * Turns a parsing error into a 400. Without the catch, broken JSON from the query would surface as
 * an unexpected error.
 */
function readDraft(text: string) {
  try {
    return readFields(JSON.parse(text));
  } catch {
    throw new ServiceError(400, 'INVALID_DRAFT', 'The draft is not JSON');
  }
}

/** A model always gets the same results. The cheapest models have none. */
function inventBenchmarks(model: Fields) {
  // A model without a price counts as costing 1, which is just enough to have results.
  const price = readNumber(model.credits_per_message, 1);
  // Makes the results differ between models of the same price.
  const spread = (readNumber(model.sort_order, 0) * 7.31) % 9;
  // The spread runs from 0 to just under 9. A `sort_order` of 2 gives 14.62 % 9 = 5.62, and so a
  // score of about 1168.7.
  const arena = (metric: string) => [
    { metric, score: 1090 + spread * 14, unit: 'Elo', configuration: { ci_95: 8 } },
  ];
  // Results by kind of output. A text model with price 2 and spread 5.62 gets 38 + 10 + 5.62 =
  // 53.62 for intelligence and 95 + 5.62 = 100.62 tokens per second: a higher price means better
  // scores but slower output.
  const results: Record<string, Fields[]> = {
    text: [
      {
        metric: 'intelligence_index',
        score: 38 + price * 5 + spread,
        unit: 'points',
        benchmark_version: '4.0',
      },
      { metric: 'coding_index', score: 30 + price * 6 + spread, unit: 'points', benchmark_version: '4.0' },
      { metric: 'output_speed', score: 190 / price + spread, unit: 'tokens/s' },
      {
        metric: 'first_token',
        score: 0.3 + price / 3,
        unit: 'seconds',
        configuration: { tested_model: model.name },
      },
    ],
    image: arena('arena_text_to_image'),
    video: arena('arena_text_to_video'),
    audio: arena(model.music_generation_provider ? 'arena_music_instrumental' : 'arena_text_to_speech'),
  };
  // Also keeps a price of 0 out of the answer, for which the output speed above is infinite.
  if (price < 1) return [];
  // Only the first output modality decides which results are used. A model without one, or with
  // one that isn't listed above, gets an empty list.
  return (results[readTexts(model.output_modalities)[0] ?? ''] ?? []).map((result) => ({
    ...result,
    fetched_at: daysAgo(3),
    source_url: `https://benchmarks.example/models/${readText(model.openrouter_id)}`,
    source_model_id: model.openrouter_id,
  }));
}

export default benchArea;
