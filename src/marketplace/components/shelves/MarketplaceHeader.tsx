/*
 * Draws the controls above the marketplace list and holds no state of its own. Scope, tab and
 * reset each build a new `Browsing` from the current one and hand it to `onChange`, while the
 * search text travels through separate props. The filter button and the summary both open the
 * filters through `onOpenFilters`. What they display comes from `filters`, which must describe the
 * same `browsing`, or the summary would contradict the selected tab.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import {
  type Browsing,
  MARKETPLACE_TABS,
  type ShownFilters,
  withoutFilters,
  withTab,
} from '@/marketplace/data/browsing';
import { getMarketplaceCopy } from '@/marketplace/marketplace.copy';
import { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { SearchField } from '@/ui/controls/SearchField';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { useIsCompact, useLargeText } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';

type Props = {
  browsing: Browsing;
  onChange: (browsing: Browsing) => void;
  filters: ShownFilters;
  onOpenFilters: () => void;
  /**
   * Kept apart from `browsing`, so switching tabs here leaves the text as it is and changes only
   * the placeholder.
   */
  searchText: string;
  onChangeSearch: (text: string) => void;
  isSearching: boolean;
  /**
   * Null or absent removes the enterprise scope. With a null or empty `name` the scope stays and
   * gets a general label.
   */
  enterprise?: { name: string | null } | null;
};

/**
 * A function, because `styles` is a constant set further down: it is read when this is called, not
 * while the module is still loading.
 */
const segmentProps = () => ({ textSize: 14, style: styles.segment });

/** Chooses whose entries the marketplace lists, their kind, the search and the filters. */
export function MarketplaceHeader(props: Props) {
  const { browsing, onChange, filters, onOpenFilters, enterprise } = props;
  const copy = useCopy(getMarketplaceCopy);
  const mobileCopy = useCopy(getMarketplaceMobileCopy);
  const { filtersAndSorting, clearFilters } = useCopy(getIosSurfaceLabelsCopy).marketplace;
  const stacked = useIsCompact();
  // Large text stacks the segments, whereas `stacked` above affects only the summary row.
  const segments = { kind: 'tabs', stacked: useLargeText(), segmentProps } as const;
  // The list depends on the tab and the enterprise. Without an enterprise, recipes get "public"
  // and "favorites", but artifacts get only "public", and a single choice hides the control. With
  // an enterprise, artifacts have two scopes and the control appears.
  const scopes = [
    { value: 'public' as const, label: mobileCopy.public },
    ...(enterprise
      ? [{ value: 'enterprise' as const, label: enterprise.name || copy.scopes.enterprise }]
      : []),
    ...(browsing.tab === 'artifacts' ? [] : [{ value: 'favorites' as const, label: copy.scopes.favorites }]),
  ];

  // A scope is set with a plain spread since nothing else depends on it. A tab has to go through
  // `withTab`: moving from favourites to artifacts also changes the scope to "public", which keeps
  // the selected value among `scopes`.
  return (
    <View style={styles.header}>
      {scopes.length > 1 ? (
        <SegmentedControl
          {...segments}
          label={mobileCopy.scope}
          options={scopes}
          value={browsing.scope}
          onChange={(scope) => onChange({ ...browsing, scope })}
        />
      ) : null}
      <SegmentedControl
        {...segments}
        label={copy.title}
        options={MARKETPLACE_TABS.map((value) => ({ value, label: copy.types[value] }))}
        value={browsing.tab}
        onChange={(tab) => onChange(withTab(browsing, tab))}
      />
      <Row gap={8}>
        <View style={styles.fill}>
          <SearchField
            value={props.searchText}
            onChangeText={props.onChangeSearch}
            isSearching={props.isSearching}
            placeholder={copy.search(copy.types[browsing.tab])}
            clearLabel={copy.clearSearch}
          />
        </View>
        <IconButton
          icon={SlidersHorizontal}
          size={48}
          iconSize={19}
          fill="inputSurface"
          color={filters.areActive ? 'primary' : 'mutedForeground'}
          label={filtersAndSorting}
          selected={filters.areActive}
          onPress={onOpenFilters}
          style={styles.square}
        />
      </Row>
      <Row gap={8} stacked={stacked} style={styles.summary}>
        <Button
          variant="plain"
          size="small"
          color="mutedForeground"
          weight="regular"
          textSize={12}
          trailingIcon={ChevronDown}
          label={filters.summary.join(' · ')}
          accessibilityLabel={`${filtersAndSorting}: ${filters.summary.join(', ')}`}
          onPress={onOpenFilters}
          style={styles.textButton}
        />
        {filters.areActive ? (
          <Button
            variant="plain"
            size="small"
            label={clearFilters}
            onPress={() => onChange(withoutFilters(browsing))}
            style={styles.textButton}
          />
        ) : null}
      </Row>
    </View>
  );
}

/**
 * `fill` gives the search field the width that the filter button leaves over. `flexShrink` lets a
 * long summary give way, so that the button for clearing the filters still fits beside it.
 */
const styles = StyleSheet.create({
  header: { gap: 8, paddingTop: 12, paddingBottom: 8 },
  segment: { minHeight: 44 },
  fill: { flex: 1 },
  square: { borderRadius: 14 },
  summary: { justifyContent: 'space-between' },
  textButton: { flexShrink: 1, justifyContent: 'flex-start', paddingHorizontal: 4 },
});
