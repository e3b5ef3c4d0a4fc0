/*
 * Reports GPT-Live as supported if `loadWebRTC` doesn't return null.
 */
import { loadWebRTC } from '@/services/device/liveAudio/webRtc';

export const isGptLiveSupported = () => loadWebRTC() !== null;
