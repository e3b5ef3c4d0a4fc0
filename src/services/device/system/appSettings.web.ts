export const openAppSettings: (() => void) | null = null;
