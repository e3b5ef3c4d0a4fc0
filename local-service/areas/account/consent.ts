// Simulates the routes for the user's consent to send their data to AI models.

import { type Fields, readFields, readText } from '../../core/read';
import type { Area } from '../../core/service';
import { now } from '../../core/time';

const AI_CONSENT = { consent_type: 'ai_data_disclosure', accepted: true, policy_version: '1.0' };

/**
 * Keeps a list of records for each account, with at most one record per consent type.
 */
const consent: Area = (app, { memory, onNewUser, senders, docs }) => {
  const consents = memory.createMap<Fields[]>();

  docs.describeTestUserOption('consent: false', 'the user hasn’t agreed to the use of AI yet');
  onNewUser((account, options) => {
    const aiConsent = { ...AI_CONSENT, accepted_at: now(), withdrawn_at: null };
    // Without consent the list is empty, rather than holding a record with `accepted: false`. If
    // the option is left out, the user has consented.
    consents.set(account.id, options.consent === false ? [] : [aiConsent]);
  });

  app.get('/api/user/consent', async (request) => {
    const { account } = await senders.requireSession(request);
    return { ai_consent_required: true, consents: consents.get(account.id) };
  });

  app.post('/api/user/consent', async (request) => {
    const { account } = await senders.requireSession(request);
    const { consent_type, accepted, policy_version } = readFields(request.body);
    // Only the value `true` counts as acceptance, so the string "true" is stored as false. A
    // refusal is stored as a record too.
    const record = {
      consent_type: readText(consent_type),
      accepted: accepted === true,
      policy_version: readText(policy_version),
      accepted_at: now(),
      withdrawn_at: null,
    };
    // A new answer replaces the earlier one of the same type and leaves other types alone.
    const others = (consents.get(account.id) ?? []).filter((one) => one.consent_type !== record.consent_type);
    consents.set(account.id, [...others, record]);
    return { consent: record };
  });
};

export default consent;
