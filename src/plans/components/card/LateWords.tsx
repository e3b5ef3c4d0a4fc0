/*
 * Shows words that were still being typed when the plan went on, so that the user can copy them
 * before dismissing them. They are read from the card's typed state, and closing empties that same
 * store, which removes the panel.
 */
import Check from 'lucide-react-native/icons/check';
import Clock from 'lucide-react-native/icons/clock';
import Copy from 'lucide-react-native/icons/copy';
import X from 'lucide-react-native/icons/x';
import { useLocalization } from '@/i18n/LocalizationProvider';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { useStore } from '@/services/createStore';
import { Text } from '@/ui/controls/Text';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { Row } from '@/ui/Row';
import { usePlanText } from '../planLook';
import { layout, Panel, PlanNote, TintButton } from '../planParts';

/** What the user was writing when the plan went on without it: it is theirs to take along. */
export function LateWords({ card: { typed } }: { card: PlanCardSession }) {
  const { t } = useLocalization();
  const text = usePlanText();
  const words = useStore(typed.late);
  const { isCopied, copy } = useClipboard();
  // The hooks above have to run on every render, so this return can't move up.
  if (!words) return null;
  // Nothing here sends the words or puts them back into a field. Close drops them from the store,
  // so Copy is the way to keep them.
  return (
    <Panel tone="warning">
      <PlanNote role="status" icon={Clock} iconColor="warning" color="foreground">
        {text('This came too late and wasn’t sent. The plan has gone on without it.')}
      </PlanNote>
      <Text selectable size={14} align="start">
        {words}
      </Text>
      <Row gap={6} style={layout.wrap}>
        <TintButton
          icon={isCopied ? Check : Copy}
          label={text(isCopied ? 'Copied' : 'Copy')}
          onPress={() => copy(words)}
        />
        <TintButton icon={X} label={t('actions.close')} onPress={() => typed.late.set('')} />
      </Row>
    </Panel>
  );
}
