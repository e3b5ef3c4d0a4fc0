/** A script for a page of its own, and no part of the app's code. metro.config.js brings the file along. */
export type BundledScript = { url: string } | { code: string };

export type ReadBundledScript = () => Promise<BundledScript>;
