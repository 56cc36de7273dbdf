// The video package's own browser half will not do: without a mounted view it neither loads nor
// remembers a seek, and it starts every replaced source by itself.

import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';

import { Emitter } from './Emitter';
import type {
  CreateVideoPlayer,
  VideoEvents,
  VideoOptions,
  VideoPlayer,
  VideoStatus,
  VideoSurfaceProps,
} from './video.types';

class BrowserPlayer extends Emitter<VideoEvents> implements VideoPlayer {
  status: VideoStatus = 'loading';
  private readonly element = document.createElement('video');
  private reports?: ReturnType<typeof setInterval>;

  constructor(uri: string, { loop = false, muted = false, positionEveryMs }: VideoOptions) {
    super();
    const { element } = this;
    Object.assign(element, { loop, muted, playsInline: true, preload: 'auto', src: uri });
    element.style.cssText = 'display:block;width:100%;height:100%;object-fit:contain';
    // A phone's browser fetches no more than the metadata until it is told to play.
    element.onloadedmetadata = () => this.become('ready');
    element.onerror = () => this.become('error');
    element.onplay = () => {
      clearInterval(this.reports);
      if (positionEveryMs) {
        this.reports = setInterval(() => this.emit('position', element.currentTime), positionEveryMs);
      }
      this.emit('playing', true);
    };
    element.onpause = () => {
      clearInterval(this.reports);
      if (positionEveryMs && element.ended) this.emit('position', element.currentTime);
      this.emit('playing', false);
    };
  }

  get duration(): number {
    return Number.isFinite(this.element.duration) ? this.element.duration : 0;
  }

  play(): void {
    // It also rejects when a pause overtakes it, which is no failure, and on a bad source, which `status` tells.
    this.element.play().catch((error: DOMException) => {
      if (error.name === 'NotAllowedError') this.emit('refused');
    });
  }

  pause(): void {
    this.element.pause();
  }

  seek(seconds: number): void {
    this.element.currentTime = Math.max(0, seconds);
  }

  replace(uri: string): void {
    // Loading a source pauses the element and swallows the event.
    const wasPlaying = !this.element.paused;
    clearInterval(this.reports);
    this.element.src = uri;
    if (wasPlaying) this.emit('playing', false);
    this.emit('source');
    this.become('loading');
  }

  release(): void {
    this.forgetListeners();
    this.element.onplay = null;
    clearInterval(this.reports);
    // Only this ends the download and frees the decoder.
    this.element.removeAttribute('src');
    this.element.load();
  }

  /** Answers how to take the picture out again. */
  showIn(host: HTMLElement, controls: boolean, onFirstFrame: () => void): () => void {
    const { element } = this;
    element.controls = controls;
    host.append(element);
    if (element.readyState >= element.HAVE_CURRENT_DATA) onFirstFrame();
    element.addEventListener('loadeddata', onFirstFrame);
    return () => {
      element.removeEventListener('loadeddata', onFirstFrame);
      if (element.parentNode === host) element.remove();
    };
  }

  private become(status: VideoStatus): void {
    this.status = status;
    this.emit('status', status);
  }
}

export const createVideoPlayer: CreateVideoPlayer = (uri, options = {}) => new BrowserPlayer(uri, options);

export function VideoSurface({ player, controls = false, onFirstFrame, style }: VideoSurfaceProps) {
  const host = useRef<HTMLDivElement>(null);
  const reportFirstFrame = useEffectEvent(() => onFirstFrame?.());

  useEffect(() => {
    if (!host.current || !(player instanceof BrowserPlayer)) return;
    return player.showIn(host.current, controls, () => reportFirstFrame());
  }, [player, controls]);

  return (
    <View style={style}>
      <div ref={host} style={{ position: 'absolute', inset: 0, pointerEvents: controls ? 'auto' : 'none' }} />
    </View>
  );
}
