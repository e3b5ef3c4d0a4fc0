/*
 * Draws the library's filters as a row of chips that scrolls sideways. It holds no state: the
 * parent passes the active filter and hears of each press through `onChoose`.
 */
import { StyleSheet } from 'react-native';
import { useCopy } from '@/i18n/useCopy';
import { Chip } from '@/ui/controls/Chip';
import { SideScroll } from '@/ui/SideScroll';
import { ALL, FAVORITES } from '../data/libraryFilters';
import { getRecipesTabCopy } from '../recipesTab.copy';

type FilterPillsProps = { filters: string[]; active: string; onChoose: (filter: string) => void };

export function FilterPills({ filters, active, onChoose }: FilterPillsProps) {
  const { text } = useCopy(getRecipesTabCopy);
  return (
    <SideScroll inset={20} contentContainerStyle={styles.pills}>
      {filters.map((filter) => {
        // Only the two built-in filters have translated labels; others show their own text. The
        // label also goes into the accessibility text, while `onChoose` gets the raw filter, which
        // is the chip's key too and so must be unique.
        const label = filter === ALL ? text('all') : filter === FAVORITES ? text('favorites') : filter;
        const isActive = filter === active;
        return (
          <Chip
            key={filter}
            label={label}
            accessibilityLabel={text('filterBy', { label })}
            selected={isActive}
            color={isActive ? 'primary' : 'mutedForeground'}
            onPress={() => onChoose(filter)}
          />
        );
      })}
    </SideScroll>
  );
}

const styles = StyleSheet.create({ pills: { gap: 8, paddingVertical: 5 } });
