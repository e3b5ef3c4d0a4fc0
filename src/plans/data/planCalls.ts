import { disableUntrustedMarkersIn } from '@/chat/messages/data/untrustedMarkers';
import { callApi } from '@/services/callApi';
import { randomUuid } from '@/services/device/system/randomUuid';
import { makeOnce, makeSure } from '@/services/makeOnce';
import { asRecord, asRecords, asText, asTexts, isRecord } from '@/services/parse';
import { newest, noteWrite } from '@/services/recentWrites';
import { apiPath } from '@/services/requests';
import { supabase } from '@/services/session/supabase';
import { type PlanDocument, readPlan, withTextFields } from './planDocument';
import { parsePlanFromMessage } from './storedPlan';

export type ReplyIds = { chatId: string | null; messageId: string | null };

export const persistPlan = (plan: PlanDocument, { chatId, messageId }: ReplyIds) =>
  makeSure(() => callApi(apiPath`chat/plan/persist`, { body: { plan, chatId, messageId } }));

const planKey = ({ messageId }: ReplyIds) => ['plan', messageId];

/** For a while, the service may still return `before`. `fetchStoredPlan` then returns `plan` instead. */
export const noteStoredPlan = (before: PlanDocument | undefined, plan: PlanDocument, replyIds: ReplyIds) =>
  noteWrite(planKey(replyIds), before, plan);

export async function replacePlan(before: PlanDocument | undefined, plan: PlanDocument, replyIds: ReplyIds) {
  await persistPlan(plan, replyIds);
  noteStoredPlan(before, plan, replyIds);
}

/** Returns undefined if the service has no such reply, or no plan in it. */
export async function fetchStoredPlan(replyIds: ReplyIds) {
  const { messageId } = replyIds;
  const message = supabase.from('messages').select('content').eq('id', messageId).maybeSingle();
  const { data } = await message.throwOnError();
  const content = asText(data?.content) ?? '';
  const reply = { id: messageId ?? '', role: 'assistant', content } as const;
  // Ignores a plan that the reply repeats from an email or a web page.
  return newest(planKey(replyIds), parsePlanFromMessage(disableUntrustedMarkersIn(content, reply, []))?.plan);
}

/** After a lost response, returns the service's stored plan, unless that may be older than the amendment. */
export async function requestAmendedPlan(
  plan: PlanDocument,
  instruction: string,
  { chatId, messageId }: ReplyIds,
  signal: AbortSignal,
  mayBeOlder: (stored: PlanDocument) => boolean,
) {
  const body = { plan, instruction, chatId, messageId, attemptId: randomUuid() };
  return makeOnce(
    `amendment ${messageId} ${instruction}`,
    async () => {
      const response = await callApi(apiPath`chat/plan/amend`, {
        body,
        signal,
        fallbackMessage: 'Failed to amend plan.',
      });
      const amended = readPlan(response.plan);
      if (!amended) throw new Error('Server did not return an amended plan.');
      return amended;
    },
    async () => {
      const stored = await fetchStoredPlan({ chatId, messageId });
      return stored && !mayBeOlder(stored) ? stored : undefined;
    },
  );
}

export type PlanVariant = { key: string; label: string; description: string; plan: PlanDocument };

/** `errors` contains a message for each alternative that couldn't be created. */
export type PlanVariants = { variants: PlanVariant[]; errors: string[] };

const fallbackMessage = (status: number) => `Request failed (${status})`;

export async function generatePlanVariants(plan: PlanDocument, chatId: string | null): Promise<PlanVariants> {
  const response = await callApi(apiPath`chat/plan/variants`, {
    changesNothing: true,
    body: { plan, chatId },
    fallbackMessage,
  });
  const variants = asRecords(response.variants, (variant) => {
    const variantPlan = readPlan(variant.plan);
    return variantPlan
      ? [{ ...withTextFields(variant, 'key', 'label', 'description'), plan: variantPlan }]
      : [];
  });
  return { variants: variants.flat(), errors: asTexts(response.errors) };
}

/** A draft of a recipe: a reusable task with variables. */
export type RecipeConversion = { recipe: Record<string, unknown> | null };

export const convertPlanToRecipe = (plan: PlanDocument, { chatId, messageId }: ReplyIds) =>
  callApi(apiPath`chat/plan/recipe`, {
    changesNothing: true,
    body: { plan, chatId, messageId, planRunId: null },
    fallbackMessage,
    parse(response): RecipeConversion | null {
      const { recipe } = asRecord(response);
      return response ? { recipe: isRecord(recipe) ? recipe : null } : null;
    },
  });
