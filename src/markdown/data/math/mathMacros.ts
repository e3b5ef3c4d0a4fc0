/**
 * Defines commands that models use and MathJax doesn't know. The number after a definition is that of its arguments.
 */

/** Commands from packages that MathJax lacks, or would have to load. */
const commands = {
  abs: ['\\left|#1\\right|', 1],
  norm: ['\\left\\|#1\\right\\|', 1],
  bm: ['\\boldsymbol{#1}', 1],
  mathds: ['\\mathbb{#1}', 1],
  mathbbm: ['\\mathbb{#1}', 1],
  degree: '{}^\\circ',
  textdegree: '{}^\\circ',
  euro: '€',
  pounds: '£',
  argmax: '\\operatorname*{arg\\,max}',
  argmin: '\\operatorname*{arg\\,min}',
  nicefrac: ['{}^{#1}\\!/\\!_{#2}', 2],
  xlongequal: ['\\overset{#1}{=\\!=\\!=}', 1],
  dv: ['\\frac{\\mathrm{d}#1}{\\mathrm{d}#2}', 2],
  pdv: ['\\frac{\\partial #1}{\\partial #2}', 2],
  require: ['', 1],
  C: '\\mathbb{C}',
  N: '\\mathbb{N}',
  Q: '\\mathbb{Q}',
  R: '\\mathbb{R}',
  Z: '\\mathbb{Z}',
};

/** More names of functions, such as "rank", or "sen" for the sine in other countries. */
const functions = Object.fromEntries(
  (
    'sen tg ctg cotg cosec arcsen arctg arcctg arccot arcsec arccsc sh ch th cth tgh sech csch arcsinh arccosh arctanh ' +
    'sgn lcm mcd mcm ggT kgV rank tr diag Var Cov'
  )
    .split(' ')
    .map((name) => [name, `\\operatorname{${name}}`]),
);

/** Numbers with units, such as "\SI{9.81}{\meter\per\second\squared}". */
const units = {
  num: ['#1', 1],
  ang: ['#1^\\circ', 1],
  ...Object.fromEntries(['si', 'unit'].map((name) => [name, ['\\mathrm{#1}', 1]])),
  ...Object.fromEntries(['SI', 'qty'].map((name) => [name, ['#1\\,\\mathrm{#2}', 2]])),
  ...Object.fromEntries(['celsius', 'degreeCelsius'].map((name) => [name, '{}^\\circ\\mathrm{C}'])),
  percent: '\\%',
  ohm: '\\Omega',
  squared: '^2',
  cubed: '^3',
  ...Object.fromEntries(
    (
      'per:/ nano:n micro:µ milli:m centi:c kilo:k mega:M giga:G meter:m metre:m gram:g kilogram:kg second:s minute:min ' +
      'hour:h newton:N joule:J watt:W volt:V ampere:A kelvin:K mole:mol pascal:Pa hertz:Hz liter:L litre:L'
    )
      .split(' ')
      .map((unit) => unit.split(':')),
  ),
};

export const mathMacros = { ...functions, ...commands, ...units };
