/**
 * Maps English chat texts to Hindi, covering default names, a default request for attached files,
 * and failures. `as const` only fixes the literal types; it does not compare the keys with an
 * English list.
 */
export default {
  Attachment: 'अटैचमेंट',
  'Please review the attached files.': 'कृपया अटैच की गई फ़ाइलें देखें।',
  "I'll choose": 'चुनाव मुझ पर छोड़ दें',
  'The turn could not finish.': 'यह काम पूरा नहीं हो सका।',
  "That didn't go through. Please try again.": 'यह नहीं भेजा जा सका। कृपया फिर से कोशिश करें।',
  "Couldn't reach the server.": 'सर्वर से संपर्क नहीं हो सका।',
  'New Chat': 'नई चैट',
  'Failed to create chat': 'चैट नहीं बनाई जा सकी।',
  Unknown: 'अज्ञात',
  'Something went wrong. Please try again or switch to a different model.':
    'कुछ गड़बड़ हो गई। कृपया फिर से कोशिश करें या कोई दूसरा मॉडल चुनें।',
} as const;
