import { Component, createContext, createElement, useContext } from 'react';
import { device } from '../kit/device';
import { setTimeout } from '../kit/phoneTimers';

// Simulates a phone's windows and keyboard, as the native code of the installed packages behaves.

/** How long iOS takes to close a window. */
const LEAVING_MS = 60;

const isIos = () => require('react-native/Libraries/Utilities/Platform').default.OS === 'ios';

/** What a window opens on. `top` is the window that is already open there; iOS allows only one. */
const WindowBelow = createContext({ top: null });

/** Whether a view is in an iOS sheet, which begins below the status bar. */
export const InSheet = createContext(false);

/** The keyboard providers, in the order in which they were mounted. */
const keyboards = [];

// On Android, no provider learns about the keyboard while a window is open. When it closes, only the last one is
// notified again.
function suspendKeyboards() {
  if (!isIos()) for (const keyboard of keyboards) keyboard.isSuspended = true;
}
function resumeLastKeyboard() {
  if (keyboards.length) keyboards.at(-1).isSuspended = false;
}
device.events.on('keyboard', (height) => {
  for (const keyboard of keyboards) if (!keyboard.isSuspended) keyboard.height.set(-height);
});

/** Replaces React Native's `Modal`. If iOS refuses to open a window, its `Modal` never tries again. */
class Modal extends Component {
  static contextType = WindowBelow;
  state = { stage: 'gone' };
  asWindowBelow = { top: null, closeSilently: () => this.setState({ stage: 'gone' }) };

  componentDidMount() {
    if (this.props.visible !== false) this.present();
  }
  componentDidUpdate({ visible }) {
    if ((visible !== false) === (this.props.visible !== false)) return;
    if (this.props.visible === false) this.dismiss();
    else this.present();
  }
  componentWillUnmount() {
    this.dismiss();
  }

  present() {
    if (isIos() && (this.context.top || device.systemWindows > 0)) return;
    this.context.top = this.asWindowBelow;
    suspendKeyboards();
    this.setState({ stage: 'shown' }, () => this.props.onShow?.({ nativeEvent: {} }));
  }
  dismiss() {
    if (this.state.stage !== 'shown') return;
    resumeLastKeyboard();
    this.setState({ stage: isIos() ? 'leaving' : 'gone' });
    setTimeout(() => {
      if (this.context.top === this.asWindowBelow) this.context.top = null;
      if (isIos()) this.setState({ stage: 'gone' }, () => this.props.onDismiss?.());
    }, LEAVING_MS);
  }

  render() {
    const { children, onShow, onDismiss, ...props } = this.props;
    if (this.state.stage === 'gone') return null;
    const isSheet = isIos() && props.presentationStyle === 'pageSheet';
    const content = createElement(InSheet.Provider, { value: isSheet }, children);
    return createElement(
      WindowBelow.Provider,
      { value: this.asWindowBelow },
      createElement('Modal', props, content),
    );
  }
}

/** A route that iOS shows as a sheet. For it, the navigator closes an open `Modal` without telling that `Modal`. */
class ModalRoute extends Component {
  static contextType = WindowBelow;
  asWindowBelow = { top: null };

  componentDidMount() {
    this.context.top?.closeSilently?.();
    this.context.top = this.asWindowBelow;
  }
  componentWillUnmount() {
    setTimeout(() => {
      if (this.context.top === this.asWindowBelow) this.context.top = null;
    }, LEAVING_MS);
  }

  render() {
    const content = createElement(InSheet.Provider, { value: true }, this.props.children);
    return createElement(WindowBelow.Provider, { value: this.asWindowBelow }, content);
  }
}

export default {
  'react-native/Libraries/Modal/Modal': () => ({ __esModule: true, default: Modal }),
  'react-native-screens': () => {
    const real = jest.requireActual('react-native-screens');
    const ScreenStackItem = (props) => {
      const item = createElement(real.ScreenStackItem, props);
      return props.stackPresentation === 'modal' && isIos() ? createElement(ModalRoute, null, item) : item;
    };
    const parts = Object.getOwnPropertyDescriptors(real);
    return Object.defineProperties({}, { ...parts, ScreenStackItem: { value: ScreenStackItem } });
  },
  'react-native-keyboard-controller': () => {
    const { makeMutable } = require('react-native-reanimated');
    const Keyboard = createContext({ height: makeMutable(0) });
    class KeyboardProvider extends Component {
      keyboard = { height: makeMutable(0), isSuspended: false };
      componentDidMount() {
        keyboards.push(this.keyboard);
      }
      componentWillUnmount() {
        keyboards.splice(keyboards.indexOf(this.keyboard), 1);
      }
      render() {
        return createElement(Keyboard.Provider, { value: this.keyboard }, this.props.children);
      }
    }
    return { KeyboardProvider, useReanimatedKeyboardAnimation: () => useContext(Keyboard) };
  },
};
