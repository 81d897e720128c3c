/**
 * Base class of widgets that move by themselves. They stand still while something is open above them: opening it
 * raises `pause` by 1, and closing it lowers `pause` again. If something is closed that wasn't open, `pause` becomes
 * negative, and some widgets stand still then too.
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
