/** Over-the-air updates of the app's own code. */
export type UpdateService = {
  isEnabled: boolean;
  isUpdateAvailable: () => Promise<boolean>;
  download: () => Promise<void>;
  restart: () => Promise<void>;
};
