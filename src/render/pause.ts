/**
 * Base class of widgets that move by themselves. They stand still while something is open above them: opening it
 * raises `pause` by 1, and closing it lowers `pause` again. Closing something that wasn't open makes `pause`
 * negative, and some widgets then stand still too.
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
