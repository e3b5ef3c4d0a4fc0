/**
 * Replaces stacktrace-js, by which Expo's mocks find out who asks for a native module. This only returns file names,
 * and reads no source maps.
 */
exports.getSync = () => {
  const { prepareStackTrace } = Error;
  Error.prepareStackTrace = (_error, calls) => calls;
  const calls = new Error().stack;
  Error.prepareStackTrace = prepareStackTrace;
  return calls.map((call) => ({ fileName: call.getFileName() ?? '' }));
};
