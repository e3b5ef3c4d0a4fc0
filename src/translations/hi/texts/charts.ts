/**
 * Maps English chart and diagram labels to Hindi as read-only literal values.
 */
export default {
  Series: 'शृंखला',
  'Show data': 'डेटा दिखाएँ',
  'Hide data': 'डेटा छिपाएँ',
  'Preparing chart…': 'चार्ट तैयार हो रहा है…',
  'Preparing diagram…': 'डायग्राम तैयार हो रहा है…',
  Diagram: 'डायग्राम',
} as const;
