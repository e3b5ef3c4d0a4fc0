import { type PropsWithChildren, type RefObject, useRef } from 'react';
import { View } from 'react-native';
import { heirProps, useFocusHeir } from './hooks/useFocusHeir';

/**
 * Around a bar or a field that comes and goes. If it takes the keyboard's focus with it, that rests where it stood, and
 * the next Tab goes on from there.
 */
export function KeepsFocus({ children }: PropsWithChildren) {
  const place = useRef<View>(null);
  return (
    <View ref={place} {...heirProps}>
      {children ? <Leaving heir={place}>{children}</Leaving> : null}
    </View>
  );
}

const Leaving = ({ heir, children }: PropsWithChildren<{ heir: RefObject<View | null> }>) => (
  <View {...useFocusHeir(heir)}>{children}</View>
);
