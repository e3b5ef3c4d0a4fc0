import { localServiceOrigin } from './device/network/localServiceOrigin';

/**
 * Build-time settings. Each is written out as `process.env.EXPO_PUBLIC_…`, because the bundler replaces exactly that
 * text. If none is set, the app talks to the local service.
 */
const webOrigin = process.env.EXPO_PUBLIC_WEB_ORIGIN || localServiceOrigin();

/** Returns the public address. During development (without https), the local service replaces it. */
const publicHost = (address: string, standIn: string) =>
  webOrigin.startsWith('https:') ? address : `${webOrigin}/${standIn}`;

export const settings = {
  webOrigin,
  regions: {
    sg: {
      url: process.env.EXPO_PUBLIC_REGION_SG_URL || `${webOrigin}/backend/sg`,
      anonKey: process.env.EXPO_PUBLIC_REGION_SG_ANON_KEY || 'local-service',
    },
    in: {
      url: process.env.EXPO_PUBLIC_REGION_IN_URL || `${webOrigin}/backend/in`,
      anonKey: process.env.EXPO_PUBLIC_REGION_IN_ANON_KEY || 'local-service',
    },
  },
  /** Its subdomains store the users' files, and deliver public images in smaller sizes. */
  storageDomain: process.env.EXPO_PUBLIC_STORAGE_DOMAIN || 'supabase.co',
  /** Empty turns the captcha off. */
  captchaSiteKey: process.env.EXPO_PUBLIC_CAPTCHA_SITE_KEY ?? '',
  captchaHost: process.env.EXPO_PUBLIC_CAPTCHA_HOST || 'https://challenges.cloudflare.com',
  /** The region of each organisation, if the service doesn't respond: "a.example=in, b.example=sg". */
  organisationRegions: process.env.EXPO_PUBLIC_ORGANISATION_REGIONS ?? 'saffron.test=in',
  supportEmail: process.env.EXPO_PUBLIC_SUPPORT_EMAIL || 'support@marrowtide.test',
  pushProjectId: process.env.EXPO_PUBLIC_PUSH_PROJECT_ID ?? '',
  /** The service's public site, for redirects by other services, which can't reach a private `webOrigin`. */
  productionWebOrigin: process.env.EXPO_PUBLIC_PRODUCTION_WEB_ORIGIN || 'https://marrowtide.example',
  /** Where published artifacts can be read if the service gives no public address. */
  publicShareOrigin: process.env.EXPO_PUBLIC_SHARE_ORIGIN || webOrigin,
  /** Each published site is a subdomain of this domain. */
  publishedSitesDomain: process.env.EXPO_PUBLIC_SITES_DOMAIN || 'sites.marrowtide.example',
  /** An icon such as "https://HOST/github/fff" is loaded from `iconSvgBase` instead, as "github.svg". */
  iconHost: process.env.EXPO_PUBLIC_ICON_HOST || 'cdn.simpleicons.org',
  iconSvgBase:
    process.env.EXPO_PUBLIC_ICON_SVG_BASE ||
    publicHost('https://cdn.jsdelivr.net/npm/simple-icons@latest/icons', 'logos'),
  /** Serves stylesheets of web fonts at `/css`. */
  brandKitFontHost:
    process.env.EXPO_PUBLIC_FONT_HOST || publicHost('https://fonts.googleapis.com', 'font-host'),
  /** Hosts the pages on which users connect their apps. */
  connectionHost: process.env.EXPO_PUBLIC_CONNECTION_HOST || 'connect.example',
  /** Serves the icons of the websites that replies cite. */
  faviconHost: process.env.EXPO_PUBLIC_FAVICON_HOST || 'https://www.google.com',
  /** The only site to which a model's benchmark results may link. */
  benchmarkHost: process.env.EXPO_PUBLIC_BENCHMARK_HOST || 'benchmarks.example',
  /** Empty turns crash reports off. */
  crashReporterDsn: process.env.EXPO_PUBLIC_CRASH_REPORTER_DSN ?? '',
  /**
   * The hosts from which canvas pages may load scripts, separated by commas. The first one has the pages' libraries.
   */
  canvasScriptHosts: process.env.EXPO_PUBLIC_CANVAS_SCRIPT_HOSTS || webOrigin,
  canvasCssFrameworkHost: process.env.EXPO_PUBLIC_CANVAS_CSS_FRAMEWORK_HOST || 'https://cdn.tailwindcss.com',
  canvasFontStylesheetHost: process.env.EXPO_PUBLIC_FONT_STYLESHEET_HOST || 'https://fonts.googleapis.com',
  canvasFontFileHost: process.env.EXPO_PUBLIC_FONT_FILE_HOST || 'https://fonts.gstatic.com',
  publicRecipeHost: process.env.EXPO_PUBLIC_RECIPE_HOST || webOrigin,
  publicSiteHost: process.env.EXPO_PUBLIC_SITE_HOST || webOrigin,
};
