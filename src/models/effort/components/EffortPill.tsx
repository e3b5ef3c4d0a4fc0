import { useEffect, useState } from 'react';
import { useCopy } from '@/i18n/useCopy';
import { useHarnessBench } from '@/models/effort/data/harnessBench';
import { getEffortCopy } from '@/models/effort/effort.copy';
import { seedEffortDial, setEffortDial, useEffortDial } from '@/models/stores/effortDial';
import { IconButton } from '@/ui/controls/IconButton';
import { lazySheet } from '@/ui/lazyPart';
import { EFFORT_ICONS } from './effortIcons';

const EffortSheet = lazySheet(() => import('./EffortSheet'), 'EffortSheet');

/**
 * Shows the effort level of the next turn, and lets the user change it. Also applies the saved level once it has
 * loaded, unless the user has chosen one already.
 */
export function EffortPill({ disabled = false }: { disabled?: boolean }) {
  const copy = useCopy(getEffortCopy);
  const level = useEffortDial();
  const bench = useHarnessBench().data;
  const [isOpen, setOpen] = useState(false);

  useEffect(() => {
    if (bench) seedEffortDial(bench.stored.effort);
  }, [bench]);

  return (
    <>
      <IconButton
        icon={EFFORT_ICONS[level]}
        iconSize={22}
        label={`${copy.title}: ${copy.labels[level]}`}
        expanded={isOpen}
        disabled={disabled}
        disabledOpacity={0.45}
        haptic="lightImpact"
        onPressIn={() => EffortSheet.preload()}
        onPress={() => setOpen(true)}
      />
      {isOpen && <EffortSheet value={level} onSelect={setEffortDial} onClose={() => setOpen(false)} />}
    </>
  );
}
