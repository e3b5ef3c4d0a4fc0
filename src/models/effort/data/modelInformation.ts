/*
 * Loads the description and benchmark results of one model through a cached query. The reply is
 * parsed field by field before it reaches the cache, and the exported types are derived from the
 * parsers, so a field added there changes the types too. A benchmark's source address passes
 * through `benchmarkLink` while parsing, so components receive either an accepted link or null.
 */
import { useQuery } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import { asNumber, asRecord, asRecords, asText, asTexts } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { useAuth } from '@/services/session/AuthProvider';
import { settings } from '@/services/settings';

export type ModelInformation = ReturnType<typeof parseModelInformation>;
export type ModelBenchmarkResult = ReturnType<typeof parseBenchmark>;

const fetchModelInformation = (id: string, signal: AbortSignal) =>
  callApi(apiPath`models/information`, { query: { id }, signal, parse: parseModelInformation });

export function useModelInformation(id: string) {
  const { user } = useAuth();
  // The query waits for a signed-in user, whose id is also passed to the key.
  return useQuery({
    queryKey: queryKeys.models.information(user?.id, id),
    queryFn: ({ signal }) => fetchModelInformation(id, signal),
    staleTime: 5 * 60_000,
    enabled: !!user,
  });
}

function parseModelInformation(sent: unknown) {
  const model = asRecord(sent);
  return {
    name: asText(model.name) ?? '',
    provider: asText(model.provider) ?? '',
    description: asText(model.description),
    inputModalities: asTexts(model.inputModalities),
    outputModalities: asTexts(model.outputModalities),
    contextLength: asNumber(model.contextLength),
    benchmarks: asRecords(model.benchmarks, parseBenchmark),
  };
}

function parseBenchmark(result: Record<string, unknown>) {
  const configuration = asRecord(result.configuration);
  return {
    metric: asText(result.metric) ?? '',
    score: asNumber(result.score),
    unit: asText(result.unit) ?? '',
    version: asText(result.benchmark_version),
    /** Half the width of the 95% confidence interval. */
    margin: asNumber(configuration.ci_95),
    testedModel: asText(configuration.tested_model),
    fetchedAt: asText(result.fetched_at),
    sourceUrl: benchmarkLink(asText(result.source_url) ?? ''),
  };
}

/** Returns the address if it is on the benchmark provider's own site and uses https, or null. */
export function benchmarkLink(address: string, host = settings.benchmarkHost) {
  try {
    const { protocol, hostname, href } = new URL(address);
    return protocol === 'https:' && `.${hostname}`.endsWith(`.${host}`) ? href : null;
  } catch {
    return null;
  }
}
