import { createEmitter } from '@/core/async/emitter';
import type { Audio, Player, PlayerState } from '@/platform/audio/port';
import type { Clock } from '@/platform/clock/clock';

export const VOICE_LOAD_TIMEOUT_MS = 15_000;

const IDLE = { busy: false, playing: false, failed: false, position: 0, duration: 0 };

/** Plays one note. Its address is asked for at every start from nothing, since signed links run out. */
export function createNotePlayer(audio: Audio, { after }: Pick<Clock, 'after'>) {
  const changed = createEmitter();
  let state = IDLE;
  let player: Player | null = null;
  let stops: (() => void)[] = [];
  let turn = 0;

  function set(change: Partial<typeof IDLE>): void {
    state = { ...state, ...change };
    changed.emit();
  }

  function release(): void {
    turn++;
    for (const stop of stops) stop();
    try {
      player?.pause();
      player?.release();
    } catch {
      // it is gone already
    }
    [player, stops] = [null, []];
    set(IDLE);
  }

  function fail(): void {
    release();
    set({ failed: true });
  }

  function start(url: string): void {
    const own = audio.createPlayer(url);
    const stopTimer = after(VOICE_LOAD_TIMEOUT_MS, fail);
    function hear({ isLoaded, isPlaying, hasEnded, position, duration }: PlayerState): void {
      if (isLoaded) stopTimer();
      set({
        busy: state.busy && !isLoaded,
        playing: isPlaying && !hasEnded,
        position: hasEnded ? 0 : position,
        duration: duration > 0 ? duration : state.duration,
      });
      if (!hasEnded) return;
      own.pause();
      own.seek(0).catch(() => undefined);
    }
    [player, stops] = [own, [stopTimer, own.subscribe(hear)]];
    own.play();
    hear(own.state());
  }

  async function tap(resolveUrl: () => Promise<string | null>): Promise<void> {
    if (state.busy) return;
    if (player?.state().isLoaded) return state.playing ? player.pause() : player.play();
    release();
    set({ busy: true });
    const mine = turn;
    try {
      const url = await resolveUrl();
      await audio.setMode('play').catch(() => undefined);
      if (mine !== turn) return;
      if (url) start(url);
      else fail();
    } catch {
      fail();
    }
  }

  return { state: () => state, subscribe: changed.on, tap, release };
}
