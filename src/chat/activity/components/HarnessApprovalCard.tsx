/*
 * Shows what a run wants to do and with which tool, and passes the user's choice to `onDecide`. A
 * single state drives the card: it marks the pressed button as busy, disables the other one, keeps
 * the row rendered and shows the error after a failure. Buttons also stay disabled until the guard
 * against early presses allows them, and a touch on the card restarts that delay.
 */
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { asText } from '@/services/parse';
import type { HarnessApproval } from '@/turns/data/turnTypes';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useEarlyPressGuard } from '@/ui/hooks/useEarlyPressGuard';
import { useKeepRowRendered } from '@/ui/list/keepRowRendered';
import { Notice } from '@/ui/Notice';
import { getHarnessCardsCopy } from '../harnessCards.copy';
import { CardFrame } from './CardFrame';

type Props = {
  approval: HarnessApproval;
  /** Resolves to false if the decision couldn't be sent. */
  onDecide: (decision: 'allow' | 'deny') => Promise<boolean>;
};

/** Asks whether a run may use a tool, for example to send an email. */
export function HarnessApprovalCard({ approval: { tool, summary, scope }, onDecide }: Props) {
  const copy = useCopy(getHarnessCardsCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy);
  // The decision while it is being sent, "failed" after it couldn't be sent, and null before a
  // decision or after a successful one. Both buttons work again after a failure, so the user may
  // also choose differently.
  const [state, setState] = useState<'allow' | 'deny' | 'failed' | null>(null);
  // Scrolling away would unmount the card, and its state would be lost.
  useKeepRowRendered(state !== null);
  // The card appears by itself, so an immediate press was meant for something else.
  const [acceptsPresses, restartDelay] = useEarlyPressGuard();
  const { title: failure, description: advice } = useCopy(getSafeErrorCopy);
  // The label is optional, even within a scope. Without it, the card falls back to the general
  // title.
  const kindOfAction = asText(scope?.label);
  const title = kindOfAction ? copy.approveScopedTitle(kindOfAction) : copy.approveTitle;

  // The state is set before the request, so that the other button is disabled while this one is
  // sent. Success resets the card but doesn't remove it: that is up to the parent. A failure has
  // to arrive as false, because a rejection would leave the card at the pending decision.
  async function decide(decision: 'allow' | 'deny') {
    setState(decision);
    setState((await onDecide(decision)) ? null : 'failed');
  }

  return (
    <CardFrame aria-label={title} onStartShouldSetResponderCapture={restartDelay}>
      <View style={styles.row}>
        <Icon source={ShieldAlert} size={18} color="primary" />
        <Notice role="status" style={styles.fill}>
          <Text role="heading" aria-level={3} size={16} weight="semiBold">
            {title}
          </Text>
        </Notice>
      </View>
      <Text selectable lineHeight={22}>
        {summary}
      </Text>
      <View style={styles.row}>
        <Text size={13} color="mutedForeground">
          {labels.plan.action}
        </Text>
        <Text numberOfLines={1} size={13} weight="mono" style={styles.fill}>
          {tool}
        </Text>
      </View>
      <View style={styles.row}>
        <Button
          variant="outline"
          label={copy.deny}
          haptic="mediumImpact"
          disabled={!acceptsPresses || state === 'allow'}
          busy={state === 'deny'}
          onPress={() => decide('deny')}
        />
        <Button
          label={scope ? copy.approveScopedAction : copy.approve}
          haptic="mediumImpact"
          disabled={!acceptsPresses || state === 'deny'}
          busy={state === 'allow'}
          onPress={() => decide('allow')}
          style={styles.fill}
        />
      </View>
      {/* Shown in the card, as an alert could open over the next request. */}
      {state === 'failed' && (
        <Text role="alert" size={13} color="destructive" align="start">
          {`${failure}. ${advice}`}
        </Text>
      )}
    </CardFrame>
  );
}

/**
 * `fill` gives an element the width its neighbours leave: the title, the tool's name, which is cut
 * to one line, and the approving button.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flex: 1 },
});
