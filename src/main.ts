import "./logic/kinds";
import * as assets from "./assets";
import { publish, publishGlobals } from "./globals";
import * as constants from "./logic/core/constants";
import * as helpers from "./logic/core/helpers";
import * as words from "./logic/core/words";
import * as traits from "./logic/log/traits";
import { findPlatform } from "./platform/services";
import { preloadSheets } from "./render/assetManager";
import { Shell } from "./shell/shell";

publishGlobals();
publish(constants.consoleHelpers);
publish(helpers.consoleHelpers);
publish(words.consoleHelpers);
publish(traits.consoleHelpers);
publish(assets.consoleHelpers);

preloadSheets();
const app = document.getElementById("app");
if (app) new Shell(app, await findPlatform()).show();
