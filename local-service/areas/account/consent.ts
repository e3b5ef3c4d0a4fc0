import { type Fields, readFields, readText } from '../../core/read';
import type { Area } from '../../core/service';
import { now } from '../../core/time';

const AI_CONSENT = { consent_type: 'ai_data_disclosure', accepted: true, policy_version: '1.0' };

/** What a new user agrees to and goes through before the first chat. */
const consent: Area = (app, { onNewUser, senders, guide }) => {
  const consents = new Map<string, Fields[]>();
  const onboardings = new Map<string, string>();

  guide.userOption('consent: false', 'has not agreed to the use of AI yet');
  guide.userOption('onboarding: "completed" | "skipped" | "needed"', 'how far the first steps are');
  onNewUser((account, options) => {
    const given = { ...AI_CONSENT, accepted_at: now(), withdrawn_at: null };
    consents.set(account.id, options.consent === false ? [] : [given]);
    onboardings.set(account.id, readText(options.onboarding, 'completed'));
  });

  app.get('/api/user/consent', async (request) => {
    const { account } = await senders.signedIn(request);
    return { ai_consent_required: true, consents: consents.get(account.id) };
  });

  app.post('/api/user/consent', async (request) => {
    const { account } = await senders.signedIn(request);
    const { consent_type, accepted, policy_version } = readFields(request.body);
    const record = {
      consent_type: readText(consent_type),
      accepted: accepted === true,
      policy_version: readText(policy_version),
      accepted_at: now(),
      withdrawn_at: null,
    };
    const others = (consents.get(account.id) ?? []).filter((one) => one.consent_type !== record.consent_type);
    consents.set(account.id, [...others, record]);
    return { consent: record };
  });

  app.get('/api/user/onboarding', async (request) => {
    const { account } = await senders.signedIn(request);
    const state = onboardings.get(account.id);
    return { onboarding_enabled: true, completed: state === 'completed', skipped: state === 'skipped' };
  });
};

export default consent;
