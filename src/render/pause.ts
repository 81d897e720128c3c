/**
 * A widget that moves by itself, and holds still while anything lies over it: whatever opens raises its pause, and
 * lowers it when it closes. An uneven closing takes it below 0, which holds some still too.
 */
export abstract class Pausable {
  pause = 0;

  pauseUp(): void {
    this.pause++;
  }

  pauseDown(): void {
    this.pause--;
  }

  resetPause(): void {
    this.pause = 0;
  }
}
