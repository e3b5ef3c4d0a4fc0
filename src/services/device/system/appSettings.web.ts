/**
 * Callers must check for null before they offer or call this.
 */
export const openAppSettings: ((onFailure?: () => void) => void) | null = null;
