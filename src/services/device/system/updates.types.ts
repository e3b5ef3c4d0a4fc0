/** New versions of the app's own code, delivered over the air. */
export type UpdateService = {
  isEnabled: boolean;
  isUpdateAvailable: () => Promise<boolean>;
  download: () => Promise<void>;
  /** Starts the app again on what was downloaded. */
  restart: () => Promise<void>;
};
