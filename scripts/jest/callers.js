/**
 * Replaces stacktrace-js, with which Expo's mocks find out which package asks for a native module. This version returns
 * only file names, and doesn't read each file's source map.
 */
exports.getSync = () => {
  const { prepareStackTrace } = Error;
  Error.prepareStackTrace = (_error, calls) => calls;
  const calls = new Error().stack;
  Error.prepareStackTrace = prepareStackTrace;
  return calls.map((call) => ({ fileName: call.getFileName() ?? '' }));
};
