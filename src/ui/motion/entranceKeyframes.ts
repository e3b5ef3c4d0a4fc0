// Only browsers need keyframes.
export {};
