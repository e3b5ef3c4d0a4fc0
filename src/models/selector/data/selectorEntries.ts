/*
 * Turns the models into one flat list of section titles and model entries. A search goes through
 * all categories and yields only the provider groups. Without one, the chosen category is shown,
 * with the best, favorite and recent models above those groups. Sections draw on the models that
 * pass these filters, and a section without members is dropped along with its title. The category
 * functions tell which categories to offer and which one opens first.
 */
import {
  filterByCategory,
  filterModels,
  getModelCategory,
  MODEL_CATEGORIES,
  type ModelCategory,
} from '@/models/data/catalogue';
import type { ModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import type { ModelInfo } from '@/services/user/userInitPayload';
import { canModelReadAttachments, type WaitingAttachment } from './attachmentReadability';
import { groupByProvider, providerKey } from './providerGroups';

export type SectionEntry = { kind: 'section'; key: string; title: string; count: number; isAccent: boolean };

export type ModelEntry = {
  kind: 'model';
  key: string;
  model: ModelInfo;
  readsAttachments: boolean;
  /** The name of a search result's category, if it isn't the chosen one. */
  foreignCategory?: string;
};

export type SelectorEntry = SectionEntry | ModelEntry;

export type SelectorFilters = { category: ModelCategory; query: string; providers: string[] };

type Sources = { models: ModelInfo[]; recents: ModelInfo[]; attachments: readonly WaitingAttachment[] };

const BEST_MODELS = 3;
const RECENT_MODELS = 5;

/** Returns the selector's list: the title of each section, then its models. A model may be in several sections. */
export function buildSelectorEntries(
  { models, recents, attachments }: Sources,
  { category, query, providers }: SelectorFilters,
  copy: ModelSelectorCopy,
): SelectorEntry[] {
  const search = query.trim();
  // `providers` must hold keys as providerKey returns them, such as 'openai', not display names.
  // An empty array lets every model pass.
  const visibleModels = (search ? filterModels(models, search) : filterByCategory(models, category)).filter(
    (model) => providers.length === 0 || providers.includes(providerKey(model)),
  );
  const canReadAttachments = (model: ModelInfo) => canModelReadAttachments(model, attachments);

  const section = (key: string, title: string, members: ModelInfo[]): SelectorEntry[] => {
    if (members.length === 0) return [];
    const isAccent = key === 'best';
    return [
      { kind: 'section', key: `section-${key}`, title: title.toUpperCase(), count: members.length, isAccent },
      ...members.map((model): ModelEntry => {
        const modelCategory = getModelCategory(model);
        // If chat is chosen, a video model found by a search gets 'Video' here, and a chat model
        // gets nothing.
        const foreignCategory =
          search && modelCategory !== category ? copy.categories[modelCategory] : undefined;
        // The section's key comes first because a model can be in several sections: id 7 becomes
        // 'favorites-7' and 'recent-7'.
        return {
          kind: 'model',
          key: `${key}-${model.id}`,
          model,
          readsAttachments: canReadAttachments(model),
          foreignCategory,
        };
      }),
    ];
  };

  const byProvider = groupByProvider(visibleModels).flatMap(({ key, label, models: members }) =>
    section(`provider-${key}`, key === 'other' ? copy.sections.other : label, members),
  );
  if (search) return byProvider;

  // The models that can read the files in the composer.
  const best = attachments.length > 0 ? visibleModels.filter(canReadAttachments) : [];
  const favorites = visibleModels.filter((model) => model.is_favorite);
  // Filtered before the cut to RECENT_MODELS, so a hidden model doesn't use up one of the five
  // places. The order of `recents` is kept.
  const recent = recents.filter(({ id }) => visibleModels.some((model) => model.id === id));
  return [
    ...section('best', copy.sections.best, best.slice(0, BEST_MODELS)),
    ...section('favorites', copy.sections.favorites, favorites),
    ...section('recent', copy.sections.recent, recent.slice(0, RECENT_MODELS)),
    ...byProvider,
  ];
}

/** Returns the category in which the selector opens: the first that contains the current model. */
export function openingCategory(models: ModelInfo[], openrouterId: string) {
  // An empty id matches nothing, even a model whose own id is empty. Of several models with the
  // same id, the first decides.
  const current = models.filter((model) => openrouterId && model.openrouter_id === openrouterId).slice(0, 1);
  return MODEL_CATEGORIES.find((category) => filterByCategory(current, category).length > 0);
}

/**
 * Chat stays in the list even with a count of 0. Other categories need at least one model.
 */
export const listCategories = (models: ModelInfo[]) =>
  MODEL_CATEGORIES.map((category) => ({ category, count: filterByCategory(models, category).length })).filter(
    ({ category, count }) => category === 'chat' || count > 0,
  );
