// Simulates the routes for the user's profile, and for the data that the app loads at its start.

import type { Fields } from '../../core/read';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import { type Area, oncePerService } from '../../core/service';
import { now } from '../../core/time';
import { checkChoices } from '../../records/bench';
import { chatModeRouting } from '../../records/modelCatalogue';
import { listModels, modelAccessOf } from '../models/models';
import { findOrganisation, memberships, SAMPLE_ENTERPRISE } from './organisations';

/**
 * Each row belongs to the account with the same id. Users can't write the read-only columns, but
 * the code in this area sets some of them when it inserts a row.
 */
export const profiles = oncePerService(({ tables }) =>
  tables.add({
    name: 'profiles',
    owner: 'id',
    readOnly: ['id', 'email', 'is_admin', 'created_at'],
    // A function, so that each row gets its own times. The casts on `null` let those columns hold
    // other values later.
    newRow: () => ({
      id: '',
      email: '',
      display_name: null as string | null,
      avatar_url: null as string | null,
      is_admin: false,
      default_model_id: null as string | null,
      default_chat_mode: null as string | null,
      ai_mode_preferences: null as Fields | null,
      // The effort level, and the user's own choice of models.
      harness_bench: null as Fields | null,
      gemini_live_voice: null as string | null,
      has_seen_voice_picker: false,
      color_theme: 'ember',
      appearance_mode: 'system',
      font_style: 'modern',
      font_size: 'default',
      preferred_language: 'en',
      language_updated_at: null as string | null,
      created_at: now(),
      updated_at: now(),
    }),
  }),
);

/** The columns that `PATCH /api/user/profile` can change. The app writes the others directly to the table. */
const CHANGED_BY_ROUTE = [
  'preferred_language',
  'color_theme',
  'appearance_mode',
  'font_style',
  'font_size',
  'harness_bench',
];

const profileArea: Area = (app, service) => {
  const table = profiles(service);
  const enterprises = memberships(service);

  service.docs.describeTestUserOption('profile: {…}', 'values for columns of the table “profiles”');
  service.docs.describeTestUserOption(
    'enterprise: {name, policies, restrict_public_sharing}',
    'the organisation that the user belongs to',
  );
  service.onNewUser((account, options) => {
    // Later values win. A `display_name` from the options replaces the account's full name, but
    // the id and email are those of the account whatever the options say. An empty name is stored
    // as null.
    table.insert({
      display_name: readText(account.metadata.full_name) || null,
      ...table.readColumns(options.profile),
      id: account.id,
      email: account.email,
    });
    const { name, policies = [] } = findOrganisation(account.email) ?? {};
    // A user gets an organisation through their email domain or through the option.
    if (name || options.enterprise) {
      const enterprise = { restrict_public_sharing: false, policies, ...readFields(options.enterprise) };
      const id = name ?? SAMPLE_ENTERPRISE;
      // The option is spread last, so it can replace any of these values. For a user at
      // harbour.test with the option `{ name: 'Pier' }`, the name is “Pier”, while the id stays
      // “Harbour & Hale” and the team's id “Harbour & Hale/crew”.
      enterprises.set(account.id, {
        id,
        name: id,
        teams: [{ id: `${id}/crew`, name: 'Crew' }],
        ...enterprise,
      });
    }
  });

  app.get('/api/user/init', async (request) => {
    const { account } = await service.senders.requireSession(request);
    // Without an organisation, `enterprise` is undefined and so is missing from the JSON.
    return {
      profile: table.find(({ id }) => id === account.id),
      models: listModels(service, account.id),
      enterprise: enterprises.get(account.id),
      chat_mode_routing: chatModeRouting,
    };
  });

  app.get('/api/user/profile', async (request) => {
    const { account } = await service.senders.requireSession(request);
    return table.find(({ id }) => id === account.id);
  });

  app.patch('/api/user/profile', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const changes = table.readColumns(request.body);
    // One column outside the list refuses the whole request, before anything is saved: `{
    // color_theme: 'sage', is_admin: true }` doesn't change the theme either.
    const refused = Object.keys(changes).find((column) => !CHANGED_BY_ROUTE.includes(column));
    if (refused) throw new ServiceError(400, 'INVALID_FIELD', `${refused} can't be changed here`);
    // The choices are checked against this account's own access to models. A null, which clears
    // them, needs no check.
    if (changes.harness_bench) checkChoices(modelAccessOf(service, account.id), changes.harness_bench);
    // The language gets its own time only if the request contains one, so a change of theme alone
    // leaves `language_updated_at` as it was. An account has one profile, so the first updated row
    // is the whole result.
    const [profile] = table.update(({ id }) => id === account.id, {
      ...changes,
      ...(changes.preferred_language && { language_updated_at: now() }),
      updated_at: now(),
    });
    return { profile };
  });
};

export default profileArea;
