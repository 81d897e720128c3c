import { Container } from "pixi.js";
import type { PlayerGuide } from "../../data/texts/playerGuide";
import type { Roster } from "../../events";
import type { StreakRecord } from "../../platform/account";
import type { AssetManager } from "../assetManager";
import type { MenuDimensions } from "../layout";
import type { Demos, MedalProgress } from "../screen";
import type { CataloguePage } from "./catalogue/page";
import { Picker } from "./catalogue/picker";
import { Showpick } from "./catalogue/showpick";
import { ShowpickBio } from "./catalogue/showpickBio";
import { ShowpickNext } from "./catalogue/showpickNext";
import { ShowpickRecord } from "./catalogue/showpickRecord";
import { ShowpickStat } from "./catalogue/showpickStat";
import { NestedInfo } from "./nestedInfo";
import { Options } from "./options";
import { Options2 } from "./options2";
import { Resume } from "./resume";
import { ShowLeaderboards } from "./showLeaderboards";
import { ShowRecords } from "./showRecords";
import { ShowStats } from "./showStats";
import { ShowStatus } from "./showStatus";
import { Start } from "./start";
import { StartStory } from "./startStory";
import { StartStreak } from "./startStreak";
import { Welcome } from "./welcome";

/** The pages about a hero, from page 1 on, and those about anything else. */
const heroPages = [Showpick, ShowpickNext, ShowpickBio, ShowpickRecord, ShowpickStat];
const otherPages = [Showpick, ShowpickNext, ShowpickStat];

/** The full-screen menus between games: the way from the controller to each of them. */
export class PixiMenu {
  private welcome!: Welcome;
  private resume!: Resume;
  private start!: Start;
  private startStory!: StartStory;
  private startStreak!: StartStreak;
  private heroPicker!: Picker;
  private itemPicker!: Picker;
  private beastPicker!: Picker;
  private showStatus!: ShowStatus;
  private showStats!: ShowStats;
  private showRecords!: ShowRecords;
  private showLeaderboards!: ShowLeaderboards;
  private options!: Options;
  private options2!: Options2;
  private nestedInfo!: NestedInfo;
  /** The pages of the catalogue are many, and each is made when it is first asked for. */
  private readonly showpicks = new Map<string, CataloguePage>();
  /** The page that showed last. */
  private activeShowPick?: CataloguePage;
  /** All menus lie in one layer, so those that come later stay below the dialogs and popups too. */
  private readonly layer = new Container();

  constructor(
    readonly dimensions: MenuDimensions,
    readonly assetManager: AssetManager,
  ) {}

  /** What is built later lies above what is built earlier. */
  initializePixi(scene: Container): void {
    const parts = [this.assetManager, this.dimensions, scene.addChild(this.layer)] as const;
    this.start = new Start(...parts);
    this.startStreak = new StartStreak(...parts);
    this.startStory = new StartStory(...parts);
    this.welcome = new Welcome(...parts);
    this.heroPicker = new Picker(...parts, "hero");
    this.itemPicker = new Picker(...parts, "item");
    this.beastPicker = new Picker(...parts, "beast");
    this.options = new Options(...parts);
    this.options2 = new Options2(...parts);
    this.nestedInfo = new NestedInfo(...parts);
    this.showRecords = new ShowRecords(...parts);
    this.showStats = new ShowStats(...parts);
    this.showStatus = new ShowStatus(...parts);
    this.showLeaderboards = new ShowLeaderboards(...parts);
    this.resume = new Resume(...parts);
  }

  activateWelcome(heroImage: string, canTap: Demos, online: boolean, firstShow: boolean): void {
    this.welcome.activateWelcome(heroImage, canTap, online, firstShow);
  }

  resetWelcomeDemoTimer(disable?: boolean): void {
    this.welcome.resetDemoTimer(disable);
  }

  welcomeActive(): boolean {
    return this.welcome.isActive();
  }

  activateStart(heroImage: string, nonStoryActive: boolean, firstTutorial: boolean): void {
    this.start.activateStart(heroImage, nonStoryActive, firstTutorial);
  }

  activateStartStreak(heroImage: string, streaks: StreakRecord | undefined): void {
    this.startStreak.activateStartStreak(heroImage, streaks);
  }

  activateStartStory(): void {
    this.startStory.activateStartStory();
  }

  activateShowpick(roster: Roster, pick: string, page: number, canTap: Demos): void {
    const name = `${roster} ${page} ${pick}`;
    let showpick = this.showpicks.get(name);
    if (!showpick) {
      const Page = (roster === "hero" ? heroPages : otherPages)[page - 1];
      showpick = new Page(this.assetManager, this.dimensions, this.layer, roster, pick);
      this.showpicks.set(name, showpick);
    }
    this.activeShowPick = showpick;
    showpick.activateShowpick(canTap);
  }

  activateHeroes(typeList: string[]): void {
    this.heroPicker.activatePicker(typeList);
  }

  activateItems(typeList: string[]): void {
    this.itemPicker.activatePicker(typeList);
  }

  activateBeasts(typeList: string[]): void {
    this.beastPicker.activatePicker(typeList);
  }

  activateOptions(): void {
    this.options.activateOptions();
  }

  activateOptions2(): void {
    this.options2.activateOptions2();
  }

  activateShowRecords(): void {
    this.showRecords.activateShowRecords();
  }

  activateShowStats(): void {
    this.showStats.activateShowStats();
  }

  activateShowStatus(medalProgress: MedalProgress): void {
    this.showStatus.activateShowStatus(medalProgress);
  }

  activateShowLeaderboards(): void {
    this.showLeaderboards.activateShowLeaderboards();
  }

  activateNestedInfo(info: PlayerGuide): void {
    this.nestedInfo.activateNestedInfo(info);
  }

  activateResume(unseeded: boolean, story: boolean): void {
    this.resume.activateResume(unseeded, story);
  }

  /** A demo or the film has begun: the screens from which one can start go. */
  hideDemoStarters(): void {
    this.activeShowPick?.hide();
    this.showStatus.hide();
    this.welcome.hide();
  }

  /** Whether a menu lies over the board that must keep taps from it. */
  clogged(): boolean {
    const { welcome, heroPicker, itemPicker, beastPicker, options } = this;
    return [welcome, heroPicker, itemPicker, beastPicker, options].some((menu) => menu.isActive());
  }

  /** The menus hear no keys but the back key. */
  userSignalRelease(): void {}

  /** The main menu has no way back. */
  handleBackPress(): boolean {
    const menu = [
      this.options,
      this.options2,
      this.nestedInfo,
      this.heroPicker,
      this.beastPicker,
      this.itemPicker,
      this.activeShowPick,
      this.start,
      this.startStreak,
      this.startStory,
      this.resume,
      this.showRecords,
      this.showStats,
      this.showStatus,
      this.showLeaderboards,
    ].find((open) => open?.isActive());
    menu?.pressBack();
    return !!menu;
  }

  destroy(): void {
    this.welcome.destroy();
    for (const showpick of this.showpicks.values()) showpick.destroy();
    this.showpicks.clear();
  }
}
