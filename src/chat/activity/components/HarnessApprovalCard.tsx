import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { StyleSheet, View } from 'react-native';
import type { HarnessApproval } from '@/chat/data/turns/turnTypes';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { asText } from '@/services/parse';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { getHarnessCardsCopy } from '../harnessCards.copy';
import { CardFrame } from './CardFrame';

type Props = { approval: HarnessApproval; onDecide: (decision: 'allow' | 'deny') => void };

export function HarnessApprovalCard({ approval: { tool, summary, scope }, onDecide }: Props) {
  const copy = useCopy(getHarnessCardsCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy);
  const kindOfAction = asText(scope?.label);
  const title = kindOfAction ? copy.approveScopedTitle(kindOfAction) : copy.approveTitle;

  return (
    <CardFrame aria-label={title}>
      <View style={styles.row}>
        <Icon source={ShieldAlert} size={18} color="primary" />
        <Text role="heading" aria-live="polite" size={16} weight="semiBold" style={styles.fill}>
          {title}
        </Text>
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
        <Button variant="outline" label={copy.deny} haptic="mediumImpact" onPress={() => onDecide('deny')} />
        <Button
          label={scope ? copy.approveScopedAction : copy.approve}
          haptic="mediumImpact"
          onPress={() => onDecide('allow')}
          style={styles.fill}
        />
      </View>
    </CardFrame>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flex: 1 },
});
