import { useState } from 'react';
import { filterByCategory, type ModelCategory } from '@/models/data/catalogue';
import { listProviders } from '@/models/selector/data/providerGroups';
import { openingCategory, type SelectorFilters } from '@/models/selector/data/selectorEntries';
import type { ModelInfo } from '@/services/user/userInitPayload';

export type SelectorState = SelectorFilters & {
  menu: 'category' | 'providers' | null;
  /** The model whose details are shown instead of the list. */
  detailed: ModelInfo | null;
};

export type ChangeSelector = (changes: Partial<SelectorState>) => void;

/** The providers stay. The next opening sets the category. */
const RESET_ON_CLOSE = { query: '', menu: null, detailed: null };

export function useSelectorState(visible: boolean, models: ModelInfo[], selectedModel: string) {
  const [state, setState] = useState<SelectorState>({ ...RESET_ON_CLOSE, category: 'chat', providers: [] });
  const change: ChangeSelector = (changes) => setState((current) => ({ ...current, ...changes }));

  // Undefined if the catalogue lacks the selected model, or is still loading.
  const categoryOrClosed = visible ? openingCategory(models, selectedModel) : 'closed';
  const [previous, setPrevious] = useState<ModelCategory | 'closed' | undefined>('closed');
  if (categoryOrClosed !== previous) {
    setPrevious(categoryOrClosed);
    if (categoryOrClosed)
      change(categoryOrClosed === 'closed' ? RESET_ON_CLOSE : { category: categoryOrClosed });
  }

  // Deselects providers that have no model in the chosen category.
  const offered = listProviders(filterByCategory(models, state.category));
  const providers = state.providers.filter((chosen) => offered.some(({ key }) => key === chosen));
  if (providers.length < state.providers.length) change({ providers });

  return [state, change] as const;
}
