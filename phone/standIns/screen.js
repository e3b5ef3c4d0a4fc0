// Replaces native packages in the tests of the phone app: those that draw something.

import { isAndroid } from '../kit/device';
import { InSheet } from './windows';

/** Returns a component that draws nothing, but has a name and these methods. */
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
  // For a PDF that is locked with a password, native/PdfPagesPackage.java reports -1 pages.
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
    // The insets of a phone without a home button.
    Object.assign(whole.insets, { top: 59, bottom: 34 });
    const belowStatusBar = { ...whole, insets: { ...whole.insets, top: 0 } };
    const { createElement, useContext } = require('react');
    return {
      ...standIn,
      // The real provider measures its own position, so a sheet has no inset at its top. The router's metrics for tests
      // have no insets at all.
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
    // Android enlarges a page's text by the system's text size, unless the app sets `textZoom`.
    const ofSystem = () => (isAndroid() ? { textZoom: 100 * Dimensions.get('window').fontScale } : {});
    return { WebView: (props) => createElement(NativeWebView, { ...ofSystem(), ...props }) };
  },
  '@react-native-community/datetimepicker': () => ({
    ...defaultExport('DateTimePicker'),
    DateTimePickerAndroid: { open: jest.fn(), dismiss: async () => true },
  }),
  // Under Jest, Reanimated ignores CSS animations. Its code for phones reads them here, and throws errors for what
  // phones don't support.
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
