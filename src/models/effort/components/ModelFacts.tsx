/*
 * Shows what is known about one model, given its ID. `ModelFacts` loads the data and settles on an
 * error, a spinner or the content, whose two tabs show either the description and limits or the
 * benchmark results. The parts below it receive loaded data as props and fetch nothing themselves.
 * Missing values are either replaced by a text that says so or left out, depending on the field.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { formatLocaleDate, formatLocaleNumber } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { nameOf } from '@/models/effort/data/jobRows';
import {
  type ModelBenchmarkResult,
  type ModelInformation,
  useModelInformation,
} from '@/models/effort/data/modelInformation';
import { getModelSetupSheetCopy } from '@/models/effort/modelSetup.copy';
import { openOutside } from '@/services/links/links';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { Row } from '@/ui/Row';

/**
 * The names double as keys into the facts copy for the tab labels, so a new tab needs a text there
 * too, as well as a branch in `ModelFacts`.
 */
const TABS = ['overview', 'benchmarks'] as const;
const SOURCE = 'Artificial Analysis ↗';

const useFactsCopy = () => useCopy(getModelSetupSheetCopy).facts;

export function ModelFacts({ id }: { id: string }) {
  const { colors } = useTheme();
  const { facts: copy, retry } = useCopy(getModelSetupSheetCopy);
  const { data: model, error, errorUpdateCount, isFetching, refetch } = useModelInformation(id);
  // The tab is kept here and not in the tab's content, which unmounts on each switch.
  const [tab, setTab] = useState<(typeof TABS)[number]>('overview');

  // Data that has loaded wins over a later error, so a failed refresh doesn't replace the facts.
  // The error count is tested and not `error` because it stays above zero during a retry: the
  // error view remains, with its button busy, where `error` may be cleared and bring back the
  // spinner.
  if (!model && errorUpdateCount > 0) {
    return (
      <ErrorState
        title={copy.loadFailed}
        error={error}
        retryLabel={retry}
        retrying={isFetching}
        onRetry={() => refetch()}
        style={styles.error}
      />
    );
  }
  // Reached only before the first attempt has either succeeded or failed.
  if (!model) {
    return (
      <View style={styles.loading}>
        <ActivityIndicator color={colors.primary} accessibilityLabel={copy.loading} />
      </View>
    );
  }
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
      <View>
        <Text role="heading" size={22} weight="semiBold" align="start">
          {model.name}
        </Text>
        <Note text={model.provider} />
      </View>
      <SegmentedControl
        kind="tabs"
        label={model.name}
        options={TABS.map((value) => ({ value, label: copy[value] }))}
        value={tab}
        onChange={setTab}
        segmentProps={() => ({ style: styles.tab })}
      />
      {tab === 'overview' ? <Overview model={model} /> : <Benchmarks results={model.benchmarks} />}
    </ScrollView>
  );
}

function Overview({ model }: { model: ModelInformation }) {
  const copy = useFactsCopy();
  const { intlLocale } = useLocalization();
  // Joins the translated names, such as two IDs into "Text, Image". An empty list joins to an
  // empty string, which is falsy, so `||` is needed here: `??` would let the blank through.
  const list = (ids: string[]) =>
    ids.map((id) => nameOf(copy.modalityNames, id)).join(', ') || copy.notSupplied;
  return (
    <>
      <Text lineHeight={22} align="start">
        {model.description ?? copy.noDescription}
      </Text>
      <View style={styles.notes}>
        <Note text={copy.modalities(list(model.inputModalities), list(model.outputModalities))} />
        {model.contextLength !== null && (
          <Note text={copy.contextWindow(formatLocaleNumber(intlLocale, model.contextLength))} />
        )}
      </View>
    </>
  );
}

/**
 * Results carry no ID that is used here, so their whole content is the key. Two results must
 * therefore differ in at least one field.
 */
function Benchmarks({ results }: { results: ModelBenchmarkResult[] }) {
  const copy = useFactsCopy();
  return (
    <>
      {results.map((result) => (
        <Benchmark key={JSON.stringify(result)} result={result} />
      ))}
      <Note text={results.length > 0 ? copy.compareNote : copy.noVerifiedResults} />
    </>
  );
}

function Benchmark({ result }: { result: ModelBenchmarkResult }) {
  const { metric, score, unit, version, margin, testedModel, fetchedAt, sourceUrl } = result;
  const { colors } = useTheme();
  const copy = useFactsCopy();
  const { intlLocale } = useLocalization();
  // Leaves out metrics that the copy has no text for, and results without a score. `Object.hasOwn`
  // ignores inherited names, so a metric called "toString" wouldn't count as known. A score of 0
  // is still shown, because only null is tested.
  if (!Object.hasOwn(copy.metrics, metric) || score === null) return null;

  // Times are the one case where less is better; results in any other unit are described as better
  // when higher.
  const direction = unit === 'seconds' ? copy.lowerIsBetter : copy.higherIsBetter;
  // An empty result leaves out the "retrieved" note below.
  const date = formatLocaleDate(intlLocale, fetchedAt);
  return (
    <View style={[styles.tile, { backgroundColor: withAlpha(colors.foreground, 0.04) }]}>
      <Row style={styles.result}>
        <Text weight="semiBold" align="start" style={styles.metric}>
          {nameOf(copy.metrics, metric)}
        </Text>
        <Text size={22} weight="semiBold">
          {formatLocaleNumber(intlLocale, score, { maximumFractionDigits: 1 })}
          <Text size={12} weight="regular" color="mutedForeground">{` ${nameOf(copy.units, unit)}`}</Text>
        </Text>
      </Row>
      <Note text={version ? `${direction} · ${copy.indexVersion(version)}` : direction} />
      {margin !== null && <Note text={copy.confidenceInterval(margin)} />}
      {testedModel ? <Note text={copy.tested(testedModel)} /> : null}
      {date ? <Note text={copy.retrieved(date)} /> : null}
      <Row>
        <Button
          role="link"
          label={SOURCE}
          variant="plain"
          textSize={13}
          onPress={() => sourceUrl && openOutside(sourceUrl)}
          style={styles.source}
        />
      </Row>
    </View>
  );
}

const Note = ({ text }: { text: string }) => (
  <Text size={13} lineHeight={18} color="mutedForeground" align="start">
    {text}
  </Text>
);

const styles = StyleSheet.create({
  error: { margin: 20 },
  loading: { padding: 48 },
  content: { gap: 14, paddingHorizontal: 20, paddingVertical: 8 },
  tab: { minHeight: 44 },
  notes: { gap: 4 },
  tile: { gap: 2, paddingHorizontal: 14, paddingTop: 12, borderRadius: 16 },
  result: { gap: 12 },
  metric: { flex: 1 },
  source: { paddingHorizontal: 0 },
});
