// In browsers, the package runs this function when it is imported.
jest.mock('react-native-reanimated', () =>
  jest
    .requireActual('react-native-reanimated/src/layoutReanimation/web/domUtils')
    .configureWebLayoutAnimations(),
);

test('in browsers, the keyframes of entrances exist before the first view is rendered', () => {
  const { window } = new (jest.requireActual('jsdom').JSDOM)();
  // These globals must exist before the `require`: the mock's factory and the module both need
  // `document` while they load. `Event` comes from the same window, because jsdom's
  // `dispatchEvent` rejects events of another class.
  Object.assign(globalThis, { document: window.document, Event: window.Event });
  require('./entranceKeyframes.web');
  const rules = [...document.styleSheets].flatMap(({ cssRules }) => [...cssRules]);
  for (const name of ['FadeIn', 'FadeInDown'])
    expect(rules).toContainEqual(expect.objectContaining({ name }));
});
