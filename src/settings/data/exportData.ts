/*
 * Gets the signed-in user's data from the service as one text, writes it to a document file and
 * offers that file for sharing. `download` runs these steps in order, and `exportData` wraps them
 * so that no failure reaches its caller from there. Failures carry the stage at which they arose.
 * An error without a stage, other than a cancellation or a missing sign-in, counts as a network
 * failure. The stage decides both the log entry and the message.
 */
import { readRefusal } from '@/services/apiErrors';
import { shareFile } from '@/services/device/files/downloads';
import { writeDocumentFile } from '@/services/device/files/localFiles';
import { fetchAsUser, NotAuthenticatedError } from '@/services/fetchAsUser';
import { apiPath, isRequestCancelled, withRequestDeadline } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';
import { showMessage } from './settingsAlerts';

export const EXPORT_FILE = { name: 'marrowtide-export.json', mimeType: 'application/json' };

/** The service takes a while to collect the data of a large account. The user may be writing a message by then. */
const DEADLINE_MS = 10 * 60_000;
const LATE_ALERT = { isUnexpected: true };

type Stage = 'request' | 'read' | 'write' | 'share' | 'network';

class ExportFailure extends Error {
  override name = 'ExportFailure';

  constructor(
    readonly stage: Stage,
    readonly reason: string,
    readonly status?: number,
    readonly serverError?: string,
  ) {
    super(`export ${stage}: ${reason}`);
  }
}

function describeCause(error: unknown) {
  if (error instanceof Error) return `${error.name}: ${error.message}`.slice(0, 200);
  return typeof error === 'string' ? error.slice(0, 200) : 'unknown';
}

/**
 * For use in `.catch`: it always rejects, so the awaited value keeps the type of the successful
 * result.
 */
const failsAt = (stage: Stage) => (error: unknown) =>
  Promise.reject(new ExportFailure(stage, describeCause(error)));

function reportExportFailure({ stage, reason, status, serverError }: ExportFailure) {
  // Goes to the log only; nothing here retries. A 404 gives false and a 503 gives true. Failures
  // after the response have no status and give true.
  const retryable = status === undefined || status < 400 || status >= 500;
  const serverMessage = serverError ? `: ${serverError.slice(0, 200)}` : '';
  console.error(
    `[Export] user data export failed at ${stage} (${reason}, retryable=${retryable})${serverMessage}`,
    {
      operation: 'user-data-export',
      stage,
      reason,
      status,
      retryable,
    },
  );
}

const signedInUserId = async () => (await getCurrentSession())?.user.id;

/** Returns null if it is too soon for another export. */
async function requestExport(signal: AbortSignal) {
  const response = await fetchAsUser(apiPath`user/export`, { method: 'POST', changesNothing: true, signal });
  const { ok, status } = response;
  if (ok) return response.text().catch(failsAt('read'));
  if (status === 429) return null;
  const { error } = await readRefusal(response);
  throw new ExportFailure('request', `HTTP ${status}`, status, error ?? undefined);
}

async function download() {
  const ownerId = await signedInUserId();
  const text = await withRequestDeadline(requestExport, DEADLINE_MS);
  // Compared with null because an empty text is falsy too, and would otherwise be reported as the
  // hourly limit.
  if (text === null) return showMessage('export.rateLimited', 'export.rateLimitedDescription', LATE_ALERT);
  // If the user has signed out meanwhile, the next user must not get the file.
  if (ownerId && ownerId !== (await signedInUserId())) return;
  const file = await writeDocumentFile(EXPORT_FILE, text).catch(failsAt('write'));
  const wasOffered = await shareFile(file, { uti: 'public.json' }).catch(failsAt('share'));
  if (!wasOffered) throw new ExportFailure('share', 'The device can’t share files');
}

export async function exportData() {
  try {
    await download();
  } catch (error) {
    if (isRequestCancelled(error)) return;
    if (error instanceof NotAuthenticatedError)
      return showMessage('common.error', 'export.signInAgain', LATE_ALERT);
    const failure =
      error instanceof ExportFailure ? error : new ExportFailure('network', describeCause(error));
    reportExportFailure(failure);
    // True for `read`, `write` and `share`, which come after a successful response. An HTTP 503
    // has the stage `request`, so the user gets `export.failed`, which asks to try again.
    const wasPrepared = failure.stage !== 'request' && failure.stage !== 'network';
    showMessage('export.failureTitle', wasPrepared ? 'export.unavailable' : 'export.failed', LATE_ALERT);
  }
}
