import Check from 'lucide-react-native/icons/check';
import CloudOff from 'lucide-react-native/icons/cloud-off';
import CloudUpload from 'lucide-react-native/icons/cloud-upload';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { StyleSheet } from 'react-native';
import { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { CanvasSaveStatus as Status } from '@/canvas/data/workspace/syncedCanvas';
import { useCopy } from '@/i18n/useCopy';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { Tag } from '@/ui/Tag';

const LOOKS = {
  saving: { icon: CloudUpload, color: 'mutedForeground', label: 'saving' },
  saved: { icon: Check, color: 'success', label: 'saved' },
  conflict: { icon: TriangleAlert, color: 'warning', label: 'conflict' },
  error: { icon: CloudOff, color: 'destructive', label: 'offline' },
} as const;

export function CanvasSaveStatus({ status }: { status: Status }) {
  const copy = useCopy(getCanvasToolbarCopy);
  const isCompact = useIsCompact();
  if (status === 'idle') return null;
  const { label, ...look } = LOOKS[status];
  return (
    <Tag
      {...look}
      label={copy[label]}
      labelProps={{ role: 'status', style: isCompact && styles.onlySaid }}
      outlined
    />
  );
}

const styles = StyleSheet.create({
  // The document's name needs the room.
  onlySaid: { position: 'absolute', width: 1, height: 1, opacity: 0 },
});
