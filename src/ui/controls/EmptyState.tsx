/*
 * Centres an icon, a title, a description, buttons and any further content in one column. Parts
 * that aren't given render nothing, so they leave no gap behind.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Row } from '../Row';
import { Button, type ButtonProps } from './Button';
import { Icon, type IconSource } from './Icon';
import { Text, type TextProps } from './Text';

/**
 * The omitted props keep the buttons in the row alike in shape and size. The label also serves as
 * the React key, so two actions of one `EmptyState` need different labels.
 */
type EmptyStateAction = Omit<ButtonProps, 'pill' | 'size' | 'style'>;

type EmptyStateProps = {
  title: string;
  description?: string | null;
  icon?: IconSource;
  iconSize?: number;
  /** One or two buttons for what the user can do next. */
  actions?: EmptyStateAction[];
  children?: ReactNode;
  /** Sizes and colours for the texts. */
  titleProps?: TextProps;
  descriptionProps?: TextProps;
  style?: StyleProp<ViewStyle>;
};

/** Says that there is nothing here yet. For something that failed to load, use `ErrorState`. */
export function EmptyState(props: EmptyStateProps) {
  const {
    title,
    description,
    icon,
    iconSize = 34,
    actions = [],
    children,
    titleProps,
    descriptionProps,
    style,
  } = props;
  // `titleProps` and `descriptionProps` are spread last, so they can replace any default before
  // them, even the title's `status` role. An empty description counts as none.
  return (
    <View style={[styles.state, style]}>
      {icon ? <Icon source={icon} size={iconSize} color="mutedForeground" /> : null}
      <View style={styles.texts}>
        <Text role="status" size={16} weight="semiBold" align="center" {...titleProps}>
          {title}
        </Text>
        {description ? (
          <Text size={13} lineHeight={19} color="mutedForeground" align="center" {...descriptionProps}>
            {description}
          </Text>
        ) : null}
      </View>
      {actions.length > 0 ? (
        <Row gap={10} style={styles.actions}>
          {actions.map((action) => (
            <Button key={action.label} {...action} />
          ))}
        </Row>
      ) : null}
      {children}
    </View>
  );
}

/**
 * `flexGrow` makes the state fill the free height of its parent, which is what centres it
 * vertically. Buttons that don't fit side by side wrap onto another line.
 */
const styles = StyleSheet.create({
  state: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 14, padding: 32 },
  texts: { maxWidth: 340, gap: 6 },
  actions: { flexWrap: 'wrap', justifyContent: 'center' },
});
