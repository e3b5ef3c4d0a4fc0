/*
 * Bengali line counter for a shortened code listing.
 */
import type hindi from '@/translations/hi/texts/code';

/**
 * Bengali names the total first, so the placeholders swap places: 20 of 300 reads "300টি লাইনের
 * মধ্যে 20টি দেখা যাচ্ছে".
 */
const texts: Record<keyof typeof hindi, string> = {
  'Showing {{p0}} of {{p1}} lines': '{{p1}}টি লাইনের মধ্যে {{p0}}টি দেখা যাচ্ছে',
};

export default texts;
