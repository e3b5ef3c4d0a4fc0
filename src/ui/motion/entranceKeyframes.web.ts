import 'react-native-reanimated';

// In browsers, Reanimated hides a view until its `entering` animation starts. It adds the keyframes only when its
// `<style>` element sends the `load` event, and a chat that opens with the page may already be rendered by then. Safari
// doesn't always start an animation whose keyframes were missing at first, so the messages stayed hidden. This adds the
// keyframes at once.
const styleElement = document.getElementById('ReanimatedPredefinedWebAnimationsStyle');
styleElement?.dispatchEvent(new Event('load'));
// The browser's own event would add them again.
if (styleElement) styleElement.onload = null;
