import Clock from 'lucide-react-native/icons/clock';
import Pencil from 'lucide-react-native/icons/pencil';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import Share from 'lucide-react-native/icons/share';
import Upload from 'lucide-react-native/icons/upload';
import WandSparkles from 'lucide-react-native/icons/wand-sparkles';
import { View } from 'react-native';
import { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import { formatRelativeTime } from '@/canvas/data/panel/snapshotDays';
import type { CanvasSnapshotSummary } from '@/canvas/data/panel/snapshots';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { asOneOf } from '@/services/parse';
import { Button } from '@/ui/controls/Button';
import { ListRow } from '@/ui/controls/ListRow';
import { Small } from '@/ui/controls/Small';
import { IconTile } from '@/ui/IconTile';

const ICONS = {
  draft_created: Upload,
  assistant_update: WandSparkles,
  manual_edit: Pencil,
  artifact_published: Share,
  restore_backup: RotateCcw,
  restore_applied: RotateCw,
};
const REASONS = Object.keys(ICONS) as (keyof typeof ICONS)[];

type Props = { snapshot: CanvasSnapshotSummary; disabled: boolean; onRestore: () => void };

export function SnapshotRow({ snapshot, disabled, onRestore }: Props) {
  const { intlLocale } = useLocalization();
  const copy = useCopy(getCanvasHistoryCopy);
  const { createdAt, activeTabTitle, preview } = snapshot;
  const reason = asOneOf(REASONS, snapshot.reason);
  const label = reason ? copy.reasons[reason] : snapshot.reason;

  return (
    <View role="group" aria-label={label}>
      <ListRow
        icon={<IconTile icon={reason ? ICONS[reason] : Clock} color="primary" size={28} iconSize={14} />}
        label={label}
        description={[formatRelativeTime(createdAt, intlLocale), activeTabTitle].filter(Boolean).join(' · ')}
        descriptionProps={{ numberOfLines: 1 }}
        below={preview ? <Small numberOfLines={2}>{preview}</Small> : null}
        trailing={
          <Button
            variant="outline"
            size="small"
            icon={RotateCw}
            label={copy.restore}
            accessibilityLabel={copy.restoreVersionA11y}
            disabled={disabled}
            onPress={onRestore}
          />
        }
      />
    </View>
  );
}
