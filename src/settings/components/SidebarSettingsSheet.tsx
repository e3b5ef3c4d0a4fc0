import { lazySheet } from '@/ui/lazyPart';

const SettingsSheets = lazySheet(() => import('./SettingsSheets'), 'SettingsSheets');

export const preloadSettings = SettingsSheets.preload;

type Props = {
  isOpen: boolean;
  onClose: () => void;
  /** Called just before another screen opens, so that the caller can open the sheet again when the user returns. */
  onNavigateAway?: () => void;
};

/** The app's settings. Keep this component mounted: the sheets that it leads to open after it has closed. */
export const SidebarSettingsSheet = ({ isOpen, ...host }: Props) => (
  <SettingsSheets visible={isOpen} {...host} />
);
