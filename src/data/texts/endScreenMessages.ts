/** Messages on the end screen, by the number of games that the player has finished. */
export const endScreenMessages: Record<number, string> = {
  3: "The options under More have a player guide.\n\nIt is full of tips that the tutorial was too polite to mention.",
  5: "You are getting good at this!\n\nFind more strategy on our video channel, or come and ask in our chat.",
  10: "Ten games! Which hero has been your best so far?\n\nIf you like Farwander, please review it in the store.",
};
