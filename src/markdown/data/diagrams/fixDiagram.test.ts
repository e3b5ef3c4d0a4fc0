/*
 * Checks both sources that `diagramSources` returns: the first table looks at the one to try
 * first, and the second table at the fallback.
 */
import { diagramSources } from './fixDiagram';

// `null` means that the first source must equal the input. Signs are encoded by their code point,
// so "Issue #1; more" becomes "Issue #35;1#59; more". For a "graph", the first source is the
// written one, in which only a "<" that begins no known tag is encoded.
test.each([
  ['sequenceDiagram\nA->>B: Ask; 1', 'sequenceDiagram\nA->>B: Ask#59; 1'],
  ['stateDiagram\n[*] --> In use: at 9:00', 'stateDiagram\n[*] --> In#32;use: at 9#58;00'],
  ['classDiagram\nDog : +ask(a: List<int>): int', 'classDiagram\nclass Dog {\n+ask(a: List~int~) int\n}'],
  ['graph TD\nA[GET /users/<id><br>List<T>]', 'graph TD\nA[GET /users/#60;id><br>List#60;T>]'],
  ['timeline\nQ1 : Issue #1; more', 'timeline\nQ1 : Issue #35;1#59; more'],
  ['timeline\n9:30 : Start', 'timeline\n9#58;30 : Start'],
  ['xychart\nbar [1]', 'xychart-beta\nbar [1]'],
  ['erDiagram\nA {\nprice decimal(10, 2)\n}', 'erDiagram\nA {\nprice decimal "(10, 2)"\n}'],
  [
    'xychart-beta\ntitle Sales (2024)\ny-axis Revenue ($) 0 --> 50\ny-axis 0 --> 5',
    'xychart-beta\ntitle "Sales (2024)"\ny-axis "Revenue ($)" 0 --> 50\ny-axis 0 --> 5',
  ],
  ['graph TD\nA[<h3>Harbour</h3><ul><li>Pier</li></ul>]', null],
  // Colours and settings aren't texts, so they stay unchanged.
  ["%%{init: {'themeVariables': {'lineColor': '#f00'}}}%%\nsequenceDiagram\nA->>B: Hi", null],
  ['stateDiagram\nclassDef bad fill:#f00,color:white', null],
  ['stateDiagram-v2\nstate check <<choice>>\nA --> B:::good\nB:::good --> C', null],
])('%s', (diagram, expected) => expect(diagramSources(diagram)[0]).toBe(expected ?? diagram));

// These kinds are tried as written first, so their corrections appear only in second place. The "#
// done" line is emptied but not removed, which is why the expected flowchart ends with a line
// break.
test.each([
  [
    'flowchart TD\nA[a | b] -->|yes (x)| B{a || b} -> C\n# done',
    'flowchart TD\nA["a | b"] -->|"yes (x)"| B{"a || b"} --> C\n',
  ],
  [
    'quadrantChart\nx-axis Low-cost --> High ($)\nquadrant-1 Plan (later)',
    'quadrantChart\nx-axis "Low-cost" --> "High ($)"\nquadrant-1 "Plan (later)"',
  ],
  ['pie\n"Work: office" : 20 %', 'pie\n"Work: office" : 20'],
])('if the library refuses it: %s', (diagram, expected) => expect(diagramSources(diagram)[1]).toBe(expected));
