const { userAgent } = navigator;

/** The first match counts, as most browsers also name Chrome and Safari. */
const BROWSERS = [
  [/Edg/, 'Edge'],
  [/OPR/, 'Opera'],
  [/Firefox|FxiOS/, 'Firefox'],
  [/Chrome|CriOS/, 'Chrome'],
  [/Safari/, 'Safari'],
] as const;
const browser = BROWSERS.find(([pattern]) => pattern.test(userAgent))?.[1] ?? 'Browser';
const system = /iPhone|iPad|Android|Windows|Mac|Linux(?!; Android)/.exec(userAgent)?.[0];

export const appInfo = {
  androidBuildCode: null as string | null,
  /** Such as "Firefox on Windows". By this, users recognise their devices when they have too many. */
  deviceName: system ? `${browser} on ${system}` : browser,
};
