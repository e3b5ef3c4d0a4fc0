type Step = { category?: string; data?: Record<string, unknown> };
type Report = {
  breadcrumbs?: Step[];
  exception?: object;
  request?: object;
  extra?: object;
  message?: string;
};

/** The steps that reports may include: those that the app adds itself, and the names of its screens. */
const REPORTED_STEPS = ['live-activity', 'navigation'];

/** Matches addresses with or without a host, because browsers report the app's own pages as "/recipes?search=…". */
const ADDRESS = /\/[^\s"\\]*/g;

/**
 * Removes the queries of addresses. The link to a file may open it without a sign-in, and other addresses contain what
 * the user has typed.
 */
const withoutQueries = <Value>(value: Value): Value =>
  value === undefined
    ? value
    : JSON.parse(JSON.stringify(value).replace(ADDRESS, (address) => address.replace(/[?#].*/, '')));

/**
 * Options for both crash reporters. By default, these send every request, press and console message along. With these
 * options, a report says what went wrong, but nothing that a user has written, read or opened.
 */
export const discreetReports = {
  beforeBreadcrumb: <Kept extends Step>(step: Kept) =>
    REPORTED_STEPS.includes(step.category ?? '') ? withoutQueries(step) : null,
  beforeSend: <Kept extends Report>(report: Kept): Kept => ({
    ...report,
    message: withoutQueries(report.message),
    exception: withoutQueries(report.exception),
    request: withoutQueries(report.request),
    extra: withoutQueries(report.extra),
    // On phones, native code adds its own steps at the end.
    breadcrumbs: report.breadcrumbs?.flatMap((step) => discreetReports.beforeBreadcrumb(step) ?? []),
  }),
};
