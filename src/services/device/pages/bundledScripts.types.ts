/** A script for a separate page, such as the editor's. metro.config.js adds its file to the bundle. */
export type BundledScript = { url: string } | { code: string };

export type ReadBundledScript = () => Promise<BundledScript>;
