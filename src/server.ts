/** The rules alone, for a server that checks games: built as one bundle without a page. */
export { offlineSeedNumberList, Random } from "./logic/core/random";
