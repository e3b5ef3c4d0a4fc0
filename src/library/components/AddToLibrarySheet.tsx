/*
 * Shows a sheet with three rows and reports the pressed one to the parent as an `UploadSource`. It
 * neither opens a picker nor calls `onClose` itself: `visible` and `onClose` go to the sheet
 * unchanged, and `onSelect` has to do the rest.
 */
import Camera from 'lucide-react-native/icons/camera';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import Images from 'lucide-react-native/icons/images';
import { useCopy } from '@/i18n/useCopy';
import type { UploadSource } from '@/library/data/uploads';
import { getLibraryCopy } from '@/library/library.copy';
import { haptics } from '@/services/device/system/haptics';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';

type Props = { visible: boolean; onClose: () => void; onSelect: (source: UploadSource) => void };

/** Chooses where the files to upload come from. `needsUserGesture`: browsers open a picker only directly on a press. */
export function AddToLibrarySheet({ onSelect, ...sheet }: Props) {
  const copy = useCopy(getLibraryCopy);
  // Builds the press handler for one source. `onSelect` runs directly within the press, with
  // nothing awaited before it, since browsers may refuse a picker that is opened later.
  const select = (source: UploadSource) => () => {
    haptics.lightImpact();
    onSelect(source);
  };
  return (
    <BottomSheet {...sheet} title={copy.addToLibrary}>
      <SheetMenuRow icon={Images} label={copy.photoLibrary} needsUserGesture onPress={select('photos')} />
      <SheetMenuRow icon={Camera} label={copy.takePhoto} needsUserGesture onPress={select('camera')} />
      <SheetMenuRow
        icon={FolderOpen}
        label={copy.files}
        description="PDF · Word · Excel · PowerPoint · CSV"
        needsUserGesture
        onPress={select('files')}
      />
    </BottomSheet>
  );
}
