export type ValueSliderProps = {
  label: string;
  value: number;
  min: number;
  max: number;
  step: number;
  color: string;
  trackColor: string;
  /** Phones report inexact values: 0.3 may arrive as 0.30000001. */
  onChange: (value: number) => void;
};
