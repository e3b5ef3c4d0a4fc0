import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { createStore, type Store, useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';

const RETRY_MS = 1000;
const PATIENCE_MS = 400;

type Code = { status: 'unasked' | 'awaited' } | { status: 'here'; Screen: ComponentType };

/**
 * A route's screen, whose code browsers fetch when it is first opened. React's own `lazy` would hold each
 * first visit back for 300 ms, and would remember a fetch that failed.
 */
export function lazyScreen(load: () => Promise<ComponentType>) {
  const code = createStore<Code>({ status: 'unasked' });
  const fetchCode = () => {
    load().then(
      (Screen) => code.set({ status: 'here', Screen }),
      () => setTimeout(fetchCode, RETRY_MS),
    );
  };
  const ask = () => {
    if (code.snapshot().status !== 'unasked') return;
    code.set({ status: 'awaited' });
    fetchCode();
  };
  return () => <LazyScreen code={code} ask={ask} />;
}

function LazyScreen({ code, ask }: { code: Store<Code>; ask: () => void }) {
  const current = useStore(code);
  useEffect(ask, [ask]);
  return current.status === 'here' ? <current.Screen /> : <Waiting />;
}

/** Most screens come at once: only a slow one is worth a sign. */
function Waiting() {
  const { colors } = useTheme();
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSlow(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={styles.waiting}>{isSlow && <ActivityIndicator color={colors.primary} size="large" />}</View>
  );
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
