import { asOneOf } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { CONNECTION_RESULTS, type OnboardingConnection } from './connectableApps';
import { fetchNewWorkspace, type requestGeneration } from './onboardingApi';
import type { WorkspaceReveal } from './reveal';

/**
 * Loads the workspace that the service has just made. If the response lists no connections, uses the suggested apps.
 */
export async function collectWorkspace(
  generated: Awaited<ReturnType<typeof requestGeneration>>,
  suggestedApps: OnboardingConnection[],
): Promise<WorkspaceReveal> {
  for (const { all } of [queryKeys.projects, queryKeys.recipes])
    void queryClient.invalidateQueries({ queryKey: all });
  return {
    ...(await fetchNewWorkspace(generated)),
    connections:
      generated.connections ??
      suggestedApps.map(({ app, status }) => ({
        app,
        status: asOneOf(CONNECTION_RESULTS, status) ?? 'pending',
      })),
  };
}
