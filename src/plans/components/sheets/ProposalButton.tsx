import { type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { useWaitForOtherModals } from '@/ui/overlay/AppWindow';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { TintButton } from '../planParts';

type ProposalButtonProps<Proposal> = {
  icon: IconComponent;
  button: { label: string; busyLabel: string; accessibilityLabel: string };
  sheet: { title: string; waitingLabel: string; closeLabel?: string };
  /** Never rejects: the proposal explains a failure. Resolves to null if there is nothing to show. */
  request: () => Promise<Proposal | null>;
  children: (proposal: Proposal) => ReactNode;
  footer?: (proposal: Proposal, close: () => void) => ReactNode;
};

/**
 * Asks the service to create something from a plan, and shows it in a sheet. If the user closes the sheet before the
 * response, it opens again with the response, as soon as nothing else is open and they aren't typing.
 */
export function ProposalButton<Proposal extends object>(props: ProposalButtonProps<Proposal>) {
  const { icon, button, sheet, request, children, footer } = props;
  const { colors } = useTheme();
  const { height } = useWindowDimensions();
  const [content, setContent] = useState<Proposal | 'waiting' | null>(null);
  const [isAsking, ask] = useSingleFlight(() => {
    setContent('waiting');
    return request().then(setContent);
  });
  const hasTurn = useWaitForOtherModals(content !== null, { isUnexpected: content !== 'waiting' });
  const close = () => setContent(null);

  return (
    <>
      <TintButton
        icon={icon}
        label={isAsking ? button.busyLabel : button.label}
        accessibilityLabel={button.accessibilityLabel}
        haptic="mediumImpact"
        busy={isAsking}
        onPress={() => ask()}
        style={isAsking && styles.asking}
      />
      {content && hasTurn && (
        <BottomSheet
          visible
          icon={<Icon source={icon} size={20} color="primary" />}
          title={sheet.title}
          closeLabel={sheet.closeLabel}
          backdropColor="rgba(0, 0, 0, 0.45)"
          onClose={close}
          footer={content !== 'waiting' && footer?.(content, close)}
          contentStyle={styles.content}
          style={{ maxHeight: height * 0.8 }}
        >
          {content === 'waiting' ? (
            <SheetNotice
              role="status"
              sign={<ActivityIndicator color={colors.primary} />}
              text={sheet.waitingLabel}
            />
          ) : (
            children(content)
          )}
        </BottomSheet>
      )}
    </>
  );
}

type SheetNoticeProps = { role: 'status' | 'alert'; sign: ReactNode; text: string };

/** For a sheet without other content. */
export const SheetNotice = ({ role, sign, text }: SheetNoticeProps) => (
  <View style={styles.notice}>
    {sign}
    <SecondaryText role={role} size={14} lineHeight={20} align="center">
      {text}
    </SecondaryText>
  </View>
);

const styles = StyleSheet.create({
  asking: { opacity: 0.6 },
  content: { gap: 12, paddingHorizontal: 20, paddingVertical: 8 },
  notice: { alignItems: 'center', gap: 12, paddingVertical: 40 },
});
