type Step = { category?: string; data?: Record<string, unknown> };
type Report = {
  breadcrumbs?: Step[];
  exception?: object;
  request?: object;
  extra?: object;
  message?: string;
};

/** The steps that reports may include: the app's own, and the names of its screens. */
const REPORTED_STEPS = ['live-activity', 'navigation'];

/** Addresses with or without a host, because browsers report the app's own pages as "/recipes?search=…". */
const ADDRESS = /\/[^\s"\\]*/g;

/** A query may open a file without a sign-in, or contain what the user has typed. */
const withoutQueries = <Value>(value: Value): Value =>
  value === undefined
    ? value
    : JSON.parse(JSON.stringify(value).replace(ADDRESS, (address) => address.replace(/[?#].*/, '')));

/**
 * Options for both crash reporters. For the user's privacy, reports contain no steps but the `REPORTED_STEPS`, and no
 * queries of addresses.
 */
export const privateReportOptions = {
  beforeBreadcrumb: <Original extends Step>(step: Original) =>
    REPORTED_STEPS.includes(step.category ?? '') ? withoutQueries(step) : null,
  beforeSend: <Original extends Report>(report: Original): Original => ({
    ...report,
    message: withoutQueries(report.message),
    exception: withoutQueries(report.exception),
    request: withoutQueries(report.request),
    extra: withoutQueries(report.extra),
    // On phones, native code has just added its own steps.
    breadcrumbs: report.breadcrumbs?.flatMap((step) => privateReportOptions.beforeBreadcrumb(step) ?? []),
  }),
};
