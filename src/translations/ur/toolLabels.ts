/*
 * Holds Urdu status labels for tool activity. They are all phrased as work in progress, so they
 * suit a running step rather than a finished one.
 */
import type { ToolLabelsCopy } from '@/marketplace/data/toolLabels.copy';

export default {
  readingPage: 'ویب صفحہ پڑھا جا رہا ہے',
  findingActions: 'مناسب کارروائیاں ڈھونڈی جا رہی ہیں',
  checkingAction: 'کارروائی کا طریقہ دیکھا جا رہا ہے',
  checkingConnections: 'ایپس کے کنکشن جانچے جا رہے ہیں',
  runningActions: 'کارروائیاں چل رہی ہیں',
  runningCode: 'کوڈ چل رہا ہے',
} satisfies ToolLabelsCopy;
