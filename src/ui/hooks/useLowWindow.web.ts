import { createStore, useStore } from '@/services/createStore';

// Unlike React Native's window size, this doesn't change when an iPhone's keyboard opens.
const query = matchMedia('(max-height: 480px)');
const touchScreen = matchMedia('(pointer: coarse)');

const isLow = createStore(query.matches);
const isScreenLow = createStore(query.matches);
const page = document.documentElement;
const height = createStore(page.clientHeight);
let width = innerWidth;

// On Android, the keyboard makes the window lower. If a field moved because of that, it would lose the focus, and the
// keyboard would close.
window.addEventListener('resize', () => {
  const isTyping = document.activeElement?.matches('input, textarea');
  const isKeyboard = isTyping && touchScreen.matches && innerWidth === width;
  width = innerWidth;
  isLow.set(query.matches);
  if (!isKeyboard || !query.matches) isScreenLow.set(query.matches);
  if (!isKeyboard || page.clientHeight > height.snapshot()) height.set(page.clientHeight);
});

export const useLowWindow = () => useStore(isLow);
export const useLowScreen = () => useStore(isScreenLow);
export const useHeightWithoutKeyboard = () => useStore(height);
