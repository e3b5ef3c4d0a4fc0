import { formatFileSize } from '@/services/formatFileSize';

const GIGABYTE = 1024 ** 3;

/** 2048 → "2.0 KB". Returns an empty string for 0 and for an unknown size, as each caller has its own text for that. */
export function formatBytes(bytes: number | null | undefined): string {
  if (!bytes) return '';
  return bytes < GIGABYTE ? formatFileSize(bytes) : `${(bytes / GIGABYTE).toFixed(1)} GB`;
}
