/*
 * Lays out a titled section of the event sheet, with an icon before the heading, an optional
 * element after it and the content below.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

type EventSectionProps = PropsWithChildren<{ icon: IconComponent; title: string; trailing?: ReactNode }>;

export const EventSection = ({ icon, title, trailing, children }: EventSectionProps) => (
  <View style={styles.section}>
    <Row gap={8}>
      <Icon source={icon} size={15} color="mutedForeground" />
      <Text role="heading" size={14} weight="semiBold" align="start" style={styles.title}>
        {title}
      </Text>
      {trailing}
    </Row>
    {children}
  </View>
);

/**
 * The title takes the free width, which pushes `trailing` to the end of the row.
 */
const styles = StyleSheet.create({ section: { gap: 8 }, title: { flex: 1 } });
