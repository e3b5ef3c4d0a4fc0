/*
 * Tells the user why a shelf is empty, with words and an icon chosen by the tab, the scope and the
 * search. Where several reasons apply, the order of the checks in `texts` decides.
 */
import Box from 'lucide-react-native/icons/box';
import Building2 from 'lucide-react-native/icons/building-2';
import Database from 'lucide-react-native/icons/database';
import Heart from 'lucide-react-native/icons/heart';
import { useCopy } from '@/i18n/useCopy';
import { getLibraryCopy } from '@/library/library.copy';
import type { Browsing } from '@/marketplace/data/browsing';
import { getMarketplaceCopy } from '@/marketplace/marketplace.copy';
import { EmptyState } from '@/ui/controls/EmptyState';

export function EmptyShelf({ browsing: { tab, scope }, search }: { browsing: Browsing; search: string }) {
  const copy = useCopy(getMarketplaceCopy);
  const { differentSearch } = useCopy(getLibraryCopy);
  const type = copy.types[tab];

  // The enterprise scope keeps its title during a search and only adds a hint. Artifacts come
  // before the search check, so their text is the same with or without one. A search among the
  // favourites says that nothing matched, not that there are no favourites.
  function texts() {
    if (scope === 'enterprise')
      return { title: copy.enterpriseEmpty, description: search ? differentSearch : null };
    if (tab === 'artifacts')
      return { title: copy.artifact.noPublic, description: copy.artifact.noPublicDescription };
    if (search) return { title: copy.emptySearch(type, search), description: differentSearch };
    if (scope === 'favorites')
      return { title: copy.emptyFavorites(type), description: copy.emptyFavoritesDescription(type) };
    return { title: copy.emptyType(type), description: copy.emptyDescription };
  }

  return (
    <EmptyState
      {...texts()}
      icon={{ enterprise: Building2, favorites: Heart, public: tab === 'artifacts' ? Box : Database }[scope]}
      iconSize={34}
      titleProps={{ size: 16, weight: 'semiBold' }}
      descriptionProps={{ size: 13, lineHeight: 19 }}
    />
  );
}
