import { Fragment, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Card } from './Card';
import { Divider } from './Divider';

/**
 * Rows on one card, with lines between them. If the rows are choices, `choiceOf` names the group for screen readers.
 */
export const RowsCard = ({ rows, choiceOf }: { rows: ReactNode[]; choiceOf?: string }) => (
  <Card role={choiceOf ? 'radiogroup' : undefined} aria-label={choiceOf} style={styles.card}>
    {rows.map((row, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a row is known by its place
      <Fragment key={index}>
        {index > 0 ? <Divider /> : null}
        {row}
      </Fragment>
    ))}
  </Card>
);

const styles = StyleSheet.create({ card: { padding: 0, gap: 0, overflow: 'hidden' } });
