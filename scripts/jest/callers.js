/**
 * Expo's stand-ins find out from the stack which package asks for a native module. This names the files without
 * reading the source map of each.
 */
exports.getSync = () => {
  const { prepareStackTrace } = Error;
  Error.prepareStackTrace = (_error, calls) => calls;
  const calls = new Error().stack;
  Error.prepareStackTrace = prepareStackTrace;
  return calls.map((call) => ({ fileName: call.getFileName() ?? '' }));
};
