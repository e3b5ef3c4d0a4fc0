/*
 * Lets the user pick contexts, meetings and people for the chat, one tab at a time, under a shared
 * search field. The tab and the search text live in a hook and not in the page, so they belong to
 * whichever component calls the hook and outlast the page itself. The page gets them as `search`
 * and passes its remaining props on to the tab shown. Two of the tabs filter by the search text,
 * while the people tab gets a pager that holds its own search.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { countScope } from '@/chat/data/chatScope';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useMeetingPeople } from '@/meetings/data/people';
import { haptics } from '@/services/device/system/haptics';
import { Button } from '@/ui/controls/Button';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import type { ScopeChoice } from '../data/toolsSheet.types';
import { type Contexts, ContextsTab, type Meetings, MeetingsTab, PeopleTab } from './SourceTabs';
import { ToolsSegmentedControl } from './ToolsBlocks';

/**
 * The keys are also the names of the lists in `scope`, read below as `choice.scope[value]`, so a
 * new tab needs a list of the same name. Their order is the order of the tabs.
 */
const TABS = {
  contexts: { label: 'navigation.contexts', placeholder: 'composerTools.searchContexts' },
  meetings: { label: 'navigation.meetings', placeholder: 'composerTools.searchMeetings' },
  people: { label: 'composerTools.people', placeholder: 'composerTools.searchPeople' },
} as const;

type Tab = keyof typeof TABS;

/**
 * The selected tab and its search text: what was typed in the composer (`typedSearch`), until the user types into the
 * search field or changes the tab. People are only loaded while their tab is shown.
 */
export function useContextSearch(isShown: boolean, typedSearch: string) {
  const [tab, setTab] = useState<Tab>('contexts');
  // `null` means that nothing was typed here yet, '' that the field was cleared. With "bud" typed
  // in the composer, `null` shows "bud", but '' shows an empty field, as `??` lets it through.
  const [filter, setFilter] = useState<string | null>(null);
  const people = useMeetingPeople({ enabled: isShown && tab === 'people' });
  const setText = tab === 'people' ? people.setSearch : setFilter;

  return {
    tab,
    people,
    text: tab === 'people' ? people.search : (filter ?? typedSearch.trimStart()),
    setText,
    openTab(next: Tab) {
      haptics.lightImpact();
      // Clears the tab being left, as `setText` was picked for the old `tab`. After the first
      // change of tab the filter is '' and no longer `null`, so the composer's text doesn't come
      // back.
      setText('');
      setTab(next);
    },
  };
}

type Props = ScopeChoice & {
  search: ReturnType<typeof useContextSearch>;
  contexts: Contexts;
  meetings: Meetings;
};

export function ContextPage({ search, contexts, meetings, ...choice }: Props) {
  const { t } = useLocalization();
  const window = useWindowDimensions();
  const { tab, text } = search;
  const count = countScope(choice.scope);

  const options = (Object.keys(TABS) as Tab[]).map((value) => {
    const chosen = choice.scope[value].length;
    // With 2 meetings chosen, that tab's label ends in " · 2"; with none it is the bare name.
    return { value, label: t(TABS[value].label) + (chosen > 0 ? ` · ${chosen}` : '') };
  });

  return (
    // A fixed height, whatever the number of entries.
    <View style={[styles.page, { height: 0.65 * window.height }]}>
      <View style={styles.controls}>
        <ToolsSegmentedControl
          kind="tabs"
          label={t('sidebar.context')}
          options={options}
          value={tab}
          onChange={search.openTab}
        />
        <SearchField
          autoFocusOnDesktop
          value={text}
          onChangeText={search.setText}
          placeholder={t(TABS[tab].placeholder)}
        />
      </View>
      {count > 0 && (
        <Row style={styles.selection}>
          <Text size={13} color="mutedForeground">
            {t('composerTools.selectedCount', { count })}
          </Text>
          <Button
            variant="plain"
            size="small"
            color="destructive"
            label={t('composerTools.clearAll')}
            onPress={choice.onClearAllContexts}
          />
        </Row>
      )}
      {tab === 'contexts' && <ContextsTab {...choice} source={contexts} search={text} />}
      {tab === 'meetings' && <MeetingsTab {...choice} source={meetings} search={text} />}
      {tab === 'people' && <PeopleTab {...choice} pager={search.people} />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flexShrink: 1 },
  controls: { gap: 10, paddingHorizontal: 16, paddingBottom: 6 },
  selection: { justifyContent: 'space-between', paddingStart: 20, paddingEnd: 6 },
});
