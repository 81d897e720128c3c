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
publish(constants.published);
publish(helpers.published);
publish(words.published);
publish(traits.published);
publish(assets.published);

preloadSheets();
const app = document.getElementById("app");
if (app) new Shell(app, await findPlatform()).show();
