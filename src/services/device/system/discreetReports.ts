type Step = { category?: string; data?: Record<string, unknown> };
type Report = {
  breadcrumbs?: Step[];
  exception?: object;
  request?: object;
  extra?: object;
  message?: string;
};

/** Those that the app adds itself, and the names of the screens. */
const OWN_STEPS = ['live-activity', 'navigation'];

/** With or without a host: browsers tell of their own pages as "/recipes?search=…". */
const ADDRESS = /\/[^\s"\\]*/g;

/** A file's signed link opens without a sign-in, and other addresses hold what was typed. */
const withoutQueries = <Value>(value: Value): Value =>
  value === undefined
    ? value
    : JSON.parse(JSON.stringify(value).replace(ADDRESS, (address) => address.replace(/[?#].*/, '')));

/**
 * For both reporters, which by themselves note each request, press and console line, and send them along: a report
 * tells what went wrong, and nothing that a user has written, read or opened.
 */
export const discreetReports = {
  beforeBreadcrumb: <Kept extends Step>(step: Kept) =>
    OWN_STEPS.includes(step.category ?? '') ? withoutQueries(step) : null,
  beforeSend: <Kept extends Report>(report: Kept): Kept => ({
    ...report,
    message: withoutQueries(report.message),
    exception: withoutQueries(report.exception),
    request: withoutQueries(report.request),
    extra: withoutQueries(report.extra),
    // A phone's own code adds its steps at the end.
    breadcrumbs: report.breadcrumbs?.flatMap((step) => discreetReports.beforeBreadcrumb(step) ?? []),
  }),
};
