/*
 * Adapts a list of typed tabs to the shared `UnderlinedTabs` control, which expects `key` instead
 * of `value`. The chosen value and the callback pass through unchanged.
 */
import { useCopy } from '@/i18n/useCopy';
import { UnderlinedTabs } from '@/ui/controls/UnderlinedTabs';
import { getMeetingDetailCopy } from '../meetingDetail.copy';

type Props<Tab> = {
  tabs: { value: Tab; label: string; count?: number }[];
  value: Tab;
  onChange: (value: Tab) => void;
};

export function MeetingTabs<Tab extends string>({ tabs, ...choice }: Props<Tab>) {
  const { formatNumber } = useCopy(getMeetingDetailCopy);
  // 99 stays "99", and 100 becomes "99+". A count of 0 doesn't get here and shows no number.
  const formatCount = (count: number) => (count > 99 ? `${formatNumber(99)}+` : formatNumber(count));
  return (
    <UnderlinedTabs
      tabs={tabs.map(({ value, label, count }) => ({
        key: value,
        label,
        count: count ? formatCount(count) : undefined,
      }))}
      {...choice}
    />
  );
}
