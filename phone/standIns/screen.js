import { isAndroid } from '../kit/device';
import { InSheet } from './windows';

/** A view that draws nothing, can be found by its name, and answers these calls. */
export function nativeView(name, methods) {
  const { createElement, useImperativeHandle } = require('react');
  return function NativeView({ ref, ...props }) {
    useImperativeHandle(ref, () => methods, []);
    return createElement(name, props);
  };
}

const defaultExport = (value) => ({ __esModule: true, default: value });

export default {
  'expo-font': () => ({ getLoadedFonts: () => require('@/theme/typefaces').appFonts }),
  'expo-gl': () => ({ GLView: 'GLView' }),
  // Android opens no file that is locked with a password: see native/PdfPagesPackage.java.
  'react-native-pdf-renderer': () => {
    const { createElement, useEffect } = require('react');
    const { File } = require('expo-file-system');
    return defaultExport(function PdfRendererView(props) {
      const { source, onPageChange } = props;
      useEffect(() => {
        new File(source).text().then((text) => text.includes('/Encrypt') && onPageChange(-1, -1));
      }, [source]);
      return createElement('PdfRendererView', props);
    });
  },
  'react-native-safe-area-context': () => {
    const { default: standIn } = require('react-native-safe-area-context/jest/mock');
    const { initialWindowMetrics: whole } = standIn;
    // As on a phone without a home button.
    Object.assign(whole.insets, { top: 59, bottom: 34 });
    const belowStatusBar = { ...whole, insets: { ...whole.insets, top: 0 } };
    const { createElement, useContext } = require('react');
    return {
      ...standIn,
      // It measures where it stands itself. In a test the router brings metrics of its own, without any insets.
      SafeAreaProvider({ children }) {
        const initialMetrics = useContext(InSheet) ? belowStatusBar : whole;
        return createElement(standIn.SafeAreaProvider, { initialMetrics }, children);
      },
    };
  },
  'react-native-webview': () => {
    const { createElement } = require('react');
    const { Dimensions } = require('react-native');
    const NativeWebView = nativeView('WebView', {
      injectJavaScript() {},
      postMessage() {},
      reload() {},
      stopLoading() {},
    });
    // Android enlarges a page's text as the system's own, unless told otherwise.
    const ofSystem = () => (isAndroid() ? { textZoom: 100 * Dimensions.get('window').fontScale } : {});
    return { WebView: (props) => createElement(NativeWebView, { ...ofSystem(), ...props }) };
  },
  '@react-native-community/datetimepicker': () => ({
    ...defaultExport('DateTimePicker'),
    DateTimePickerAndroid: { open: jest.fn(), dismiss: async () => true },
  }),
  // Under Jest, Reanimated leaves CSS animations unread: have its phone half read them.
  '@/ui/motion/MotionView': () => {
    const real = jest.requireActual('@/ui/motion/MotionView');
    const readers = 'react-native-reanimated/src/css/native/normalization/animation';
    return {
      ...real,
      defineMotion(motion) {
        require(`${readers}/keyframes`).normalizeAnimationKeyframes(motion.frames, 'RCTView');
        require(`${readers}/settings`).normalizeSingleCSSAnimationSettings(motion);
        return real.defineMotion(motion);
      },
    };
  },
};
