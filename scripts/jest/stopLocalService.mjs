/**
 * Calls the function that startLocalService.mjs left on `globalThis` before the tests.
 */
export default () => globalThis.stopLocalService();
