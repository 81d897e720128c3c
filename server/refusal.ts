/** The player is told why. At a game's end, a 400 means that it needn't be sent again. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly more: object = {},
  ) {
    super(message);
  }
}
