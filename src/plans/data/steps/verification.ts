/*
 * Turns an unchecked value into a typed report with defaults for what is missing or unknown, and
 * then sorts its checks by outcome for display.
 */
import { asOneOf, asRecord, asRecords, asText } from '@/services/parse';

export type VerificationCheck = {
  id: string;
  label: string;
  status: 'pass' | 'fail' | 'skipped';
  detail: string;
};

/** The service's checks of a step's result. */
export type PlanVerificationReport = {
  /** "repairable": the service is correcting the result. */
  status: 'passed' | 'repairable' | 'failed' | 'skipped';
  checks: VerificationCheck[];
};

/**
 * Checks without a label are dropped. If none remain the result is null, even when the report has
 * a status of its own.
 */
export function coerceVerificationReport(value: unknown): PlanVerificationReport | null {
  const report = asRecord(value);
  const checks = asRecords(
    report.checks,
    ({ id, label, status, detail }): VerificationCheck => ({
      id: asText(id) ?? asText(label) ?? '',
      label: asText(label) ?? '',
      status: asOneOf(['pass', 'fail'] as const, status) ?? 'skipped',
      detail: asText(detail) ?? '',
    }),
  ).filter(({ label }) => label);
  const status = asOneOf(['passed', 'repairable', 'failed'] as const, report.status) ?? 'skipped';
  return checks.length > 0 ? { status, checks } : null;
}

export function groupChecks({ checks }: PlanVerificationReport) {
  const passed = checks.filter(({ status }) => status === 'pass');
  const failed = checks.filter(({ status }) => status === 'fail');
  // Skipped checks, including those with an unknown status, count as unchecked: 3 passed, 1 failed
  // and 2 skipped give 4 and 2.
  const checkedCount = passed.length + failed.length;
  return { passed, failed, checkedCount, uncheckedCount: checks.length - checkedCount };
}
