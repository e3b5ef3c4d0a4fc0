/*
 * Imports the polyfills before the modules that may need them, then calls `startUp` before the
 * layout renders.
 */
import '@/i18n/polyfills/polyfills';
import RootLayout from '@/shell/RootLayout';
import { startUp } from '@/shell/startup';

startUp();

export default RootLayout;
