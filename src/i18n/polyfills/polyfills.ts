/**
 * On phones, Hermes formats numbers and dates but has neither plural rules nor relative times. Each
 * is put in place here and loaded when something first asks for it, so that the start doesn't wait.
 */
function provide(name: 'PluralRules' | 'RelativeTimeFormat', load: () => void) {
  if (name in Intl) return;
  Object.defineProperty(Intl, name, {
    configurable: true,
    get() {
      // The package puts the real thing in this getter's place.
      load();
      return Intl[name];
    },
  });
}

provide('PluralRules', () => {
  require('@formatjs/intl-pluralrules/polyfill-force.js');
  require('@formatjs/intl-pluralrules/locale-data/en.js');
  require('@formatjs/intl-pluralrules/locale-data/hi.js');
  require('@formatjs/intl-pluralrules/locale-data/ne.js');
  require('@formatjs/intl-pluralrules/locale-data/bn.js');
});

provide('RelativeTimeFormat', () => {
  // It looks for plural rules by their descriptor, which runs no getter.
  void Intl.PluralRules;
  require('@formatjs/intl-relativetimeformat/polyfill-force.js');
  require('@formatjs/intl-relativetimeformat/locale-data/en.js');
  require('@formatjs/intl-relativetimeformat/locale-data/hi.js');
  require('@formatjs/intl-relativetimeformat/locale-data/ne.js');
  require('@formatjs/intl-relativetimeformat/locale-data/bn.js');
});

export {};
