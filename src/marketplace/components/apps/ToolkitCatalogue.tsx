/*
 * Lists the apps that can be connected, with a search field, a category menu and a refresh button.
 * `useToolsMarketplace` supplies the paged query, the apps and the state of the filters, and
 * `useToolkitActions` turns a press on a row into a connection or a question. When an action
 * reports a change, the parent hears of it through `onConnectionChange`. The running action lives
 * in the store `actions.state`, which this screen reads for failures and each `ToolkitRow` reads
 * for its button.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { useCopy } from '@/i18n/useCopy';
import { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';
import type { AgentToolkit } from '@/marketplace/data/agentConnections';
import { createToolkitActions } from '@/marketplace/data/toolkitActions';
import { toolCategoryOptions, useToolsMarketplace } from '@/marketplace/data/toolkitCatalogue';
import { showAlert } from '@/services/alerts';
import { useStore } from '@/services/createStore';
import { EmptyState } from '@/ui/controls/EmptyState';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { SearchField } from '@/ui/controls/SearchField';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { PagedList } from '@/ui/list/PagedList';
import { InlineDropdown } from '@/ui/menu/InlineDropdown';
import { Row } from '@/ui/Row';
import { PageHeader } from '@/ui/sheet/PageSheet';
import { ToolkitRow } from './ToolkitRow';

type Props = { onConnectionChange: () => void };

/** `select` connects an app, or asks whether to disconnect it. */
function useToolkitActions(toolkits: AgentToolkit[], onConnectionChange: () => void) {
  const { t } = useLocalization();
  const copy = useCopy(getConnectedAppsCopy);
  // React keeps the result of the factory while the component is mounted, so the rows and this
  // hook share one store. A new set on each render would lose track of the action that is running.
  const [actions] = useState(createToolkitActions);
  // Runs once after mounting. If `start` returns a function, React calls it as the clean-up on
  // unmounting.
  useEffect(actions.start, []);
  // The list may change while the user confirms, so `disconnect` reads the latest one.
  const latestToolkits = useRef(toolkits);
  useEffect(() => {
    latestToolkits.current = toolkits;
  }, [toolkits]);

  // The actions resolve to whether something changed, so the parent isn't told about one that had
  // no effect.
  const reportChange = (hasChanged: boolean) => hasChanged && onConnectionChange();

  function select({ slug, name, isConnected, isPending, connectedAccountId: account }: AgentToolkit) {
    Keyboard.dismiss();
    // No account means connect. An account that is neither connected nor pending, such as one left
    // from an earlier attempt, is connected anew. A connected or pending one goes on to the
    // question, and from there on `account` is known to be set, which `disconnect` needs.
    const canConnect = !account || (!isConnected && !isPending);
    if (canConnect) return void actions.connect(slug).then(reportChange);

    // Acts only if the app still has the account that the question was about. If that account has
    // gone or been replaced in the meantime, confirming does nothing, so a newer connection isn't
    // removed by an old question.
    const disconnect = () =>
      latestToolkits.current.some(
        (toolkit) => toolkit.slug === slug && toolkit.connectedAccountId === account,
      ) && actions.disconnect(slug, account).then(reportChange);
    // A pending connection is removed by the same call, but in the words for cancelling it. Its
    // title is also the text of the destructive button, which tells it apart from the plain cancel
    // button.
    const title = isConnected ? copy.disconnectApp(name) : copy.cancelConnection(name);
    showAlert(title, undefined, [
      { text: t('actions.cancel'), style: 'cancel' },
      { text: isConnected ? copy.disconnect : title, style: 'destructive', onPress: disconnect },
    ]);
  }
  return { actions, select };
}

/** The apps that agents can use, with a search and a filter. */
export function ToolkitCatalogue({ onConnectionChange }: Props) {
  const { locale } = useLocalization();
  const { marketplace: copy, refresh: refreshLabel } = useCopy(getConnectedAppsCopy);
  const { formatNumber } = useCopy(getIosChatSurfacesCopy);
  const failure = useCopy(getSafeErrorCopy);
  const { query, toolkits, totalCount, searchQuery, activeCategory, ...catalogue } = useToolsMarketplace();
  const { actions, select } = useToolkitActions(toolkits, onConnectionChange);
  const hasActionFailed = useStore(actions.state, (state) => state.hasFailed);
  // Clears the failure first, so the inline error goes away while the list loads. A refetch alone
  // would leave it there, because the failure is kept in `actions.state` and not in the query.
  const [isRetrying, refresh] = useSingleFlight(async () => {
    actions.clearFailure();
    await query.refetch();
  });
  const categories = toolCategoryOptions(catalogue.categoryTabs, toolkits, locale);

  // The count is left out during the first load, and after an error with nothing to count, when a
  // zero would look like a real result. A new `listResetKey` remounts the list, which drops its
  // scroll position. After a failed action the empty text is left out, as the inline error already
  // explains the state.
  return (
    <>
      <PageHeader
        title={copy.title}
        action={
          <IconButton
            icon={RefreshCw}
            iconSize={18}
            color="mutedForeground"
            label={refreshLabel}
            busy={isRetrying || query.isLoading}
            onPress={refresh}
          />
        }
        closeLabel={copy.close}
      />
      <View style={styles.controls}>
        <SearchField
          value={searchQuery}
          onChangeText={catalogue.setSearchQuery}
          placeholder={copy.searchPlaceholder}
          clearLabel={copy.filters.clear}
          isSearching={query.isPlaceholderData}
          onSubmitEditing={Keyboard.dismiss}
        />
        <Row gap={8} style={styles.filters}>
          <InlineDropdown
            align="left"
            accessibilityLabel={copy.integrations}
            options={categories}
            selectedValue={activeCategory}
            onSelect={(category) => {
              // The search field may have left the keyboard open, where it would cover part of the
              // newly filtered list.
              Keyboard.dismiss();
              catalogue.setActiveCategory(category);
            }}
          >
            <Row gap={6} style={styles.trigger}>
              <Text size={14} weight="semiBold">
                {categories.find(({ value }) => value === activeCategory)?.label ?? copy.categoryLabels.all}
              </Text>
              <Icon source={ChevronDown} size={16} color="mutedForeground" />
            </Row>
          </InlineDropdown>
          {query.isLoading || (query.isError && totalCount === 0) ? null : (
            <Text size={13} color="mutedForeground">
              {copy.results(totalCount, formatNumber(totalCount))}
            </Text>
          )}
        </Row>
        {hasActionFailed ? (
          <ErrorState
            variant="inline"
            title={failure.description}
            retryLabel={failure.retry}
            retrying={isRetrying}
            onRetry={refresh}
          />
        ) : null}
      </View>
      <PagedList
        key={catalogue.listResetKey}
        data={toolkits}
        source={query}
        keyExtractor={({ slug }) => slug}
        renderItem={({ item }) => <ToolkitRow toolkit={item} actions={actions} onSelect={select} />}
        onEndReachedThreshold={0.3}
        inset={20}
        contentContainerStyle={styles.rows}
        failureTexts={{ title: copy.failedToLoad, retryLabel: failure.retry }}
        empty={
          hasActionFailed ? null : (
            <EmptyState
              title={copy.noToolsFound}
              description={searchQuery ? copy.noResultsFor(searchQuery) : copy.noToolsInCategory}
            />
          )
        }
      />
    </>
  );
}

const styles = StyleSheet.create({
  controls: { gap: 4, paddingHorizontal: 20 },
  filters: { flexWrap: 'wrap', justifyContent: 'space-between' },
  rows: { paddingBottom: 20 },
  trigger: { minHeight: 44 },
});
