import 'react-native-reanimated';

// In browsers, Reanimated hides a view until its `entering` animation starts, but adds the keyframes only when its
// `<style>` element sends the `load` event. Safari doesn't always start an animation whose keyframes were missing at
// first, so the messages of a chat that opens with the page stayed hidden. This adds the keyframes at once.
const styleElement = document.getElementById('ReanimatedPredefinedWebAnimationsStyle');
styleElement?.dispatchEvent(new Event('load'));
// The browser's own event would add them again.
if (styleElement) styleElement.onload = null;
