// A browser has every formatter built in.
export {};
