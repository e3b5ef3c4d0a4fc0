import { format } from 'node:util';
import { screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

type StyleReader = true | { process?: (value: unknown) => unknown };
type Drawn = ReturnType<typeof screen.toJSON> | string;

const styleReaders: Record<string, StyleReader | undefined> =
  require('react-native/Libraries/Components/View/ReactNativeStyleAttributes').default;

const complaints = new Set<string>();
let expected: RegExp[] = [];

/** For a walk that causes a failure on purpose: the app has to log a warning that matches. */
export const expectWarning = (pattern: RegExp) => void expected.push(pattern);

/** Records what on the screen a phone would ignore, or what would crash the app there. */
export function inspectScreen() {
  const inspect = (node: Drawn | Drawn[], isInText: boolean) => {
    if (Array.isArray(node)) for (const each of node) inspect(each, isInText);
    else if (typeof node === 'string') {
      if (!isInText) complaints.add(`Text outside a Text: "${node}"`);
    } else if (node) {
      if (/^(?:View|Text|TextInput|RCTScrollView)$/.test(node.type))
        inspectStyle(node.type, node.props.style);
      inspect(node.children, /^(?:Text|TextInput)$/.test(node.type));
    }
  };
  inspect(screen.toJSON(), false);
}

function inspectStyle(type: string, style: object) {
  for (const [name, value] of Object.entries(StyleSheet.flatten(style) ?? {})) {
    if (value == null) continue;
    const reader = styleReaders[name];
    const read = reader !== true && reader?.process ? reader.process(value) : reader;
    // React Native returns an empty list for a shadow or gradient that it can't read.
    const isLost =
      read == null || (Array.isArray(read) && read.length === 0 && value.length !== 0 && value !== 'none');
    if (isLost) complaints.add(`Style that phones can't read: ${type} ${name}: ${JSON.stringify(value)}`);
  }
}

/** Makes a walk fail after any unexpected warning or error, and after anything that `inspectScreen` has found. */
export function failOnComplaints() {
  for (const level of ['warn', 'error'] as const) {
    console[level] = (...words) => void complaints.add(format(...words).slice(0, 1500));
  }
  afterEach(() => {
    const logged = [...complaints];
    const problems = [
      ...logged.filter((text) => !expected.some((pattern) => pattern.test(text))),
      ...expected
        .filter((pattern) => !logged.some((text) => pattern.test(text)))
        .map((missed) => `Never logged: ${missed}`),
    ];
    complaints.clear();
    expected = [];
    if (problems.length) throw new Error(`The app complained:\n\n${problems.join('\n\n')}`);
  });
}
