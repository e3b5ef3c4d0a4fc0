/*
 * Checks the source to try first, for kinds of diagrams where that is the corrected one.
 */
import { diagramSources } from './mendDiagram';

// `null` stands for a diagram that must come back exactly as given.
test.each([
  ['sequenceDiagram\nA->>B: Ask; 1', 'sequenceDiagram\nA->>B: Ask#59; 1'],
  ['stateDiagram\n[*] --> In use: at 9:00', 'stateDiagram\n[*] --> In#32;use: at 9#58;00'],
  ['classDiagram\nDog : +ask(a: List<int>): int', 'classDiagram\nclass Dog {\n+ask(a: List~int~) int\n}'],
  // Colours and settings are no texts.
  ["%%{init: {'themeVariables': {'lineColor': '#f00'}}}%%\nsequenceDiagram\nA->>B: Hi", null],
  ['stateDiagram\nclassDef bad fill:#f00,color:white', null],
])('%s', (diagram, mended) => expect(diagramSources(diagram)[0]).toBe(mended ?? diagram));
