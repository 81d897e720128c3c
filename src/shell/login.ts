import { logToConsole } from "../logic/core/console";
import type { Shell } from "./shell";

/** Shows the login page, on which a player in a browser types a name. Each name is an account. */
export function openLogin(shell: Shell, app: HTMLElement): void {
  const { storage } = shell;
  if (!shell.inBrowser) {
    logToConsole("Login page - mobile visit, redirecting");
    shell.redirect("home");
    return;
  }
  if (storage.get("jwtToken")) {
    logToConsole("Login page - token found on auth, redirecting to home");
    shell.redirect("home");
    return;
  }

  const page = element("main", { className: "login" });
  const message = new URLSearchParams(location.search).get("msg");
  const name = element("input", { id: "email", type: "text", autocomplete: "username", autofocus: true });
  // Turn off the phone's autocorrection. It would turn "ann" into "Ann", which is another account.
  Object.assign(name, { autocapitalize: "none", spellcheck: false });
  name.setAttribute("autocorrect", "off");
  const label = element("label", {}, " Enter a name (use anything you like): ", name);
  const offline = element("button", { type: "button", onclick: () => shell.go("home") }, "Offline Mode");
  const form = element("form", {}, label, element("button", { type: "submit" }, "Login"), offline);
  form.onsubmit = (event) => {
    event.preventDefault();
    const typed = name.value.trim();
    logToConsole("submitting login form", typed);
    storage.set("web_login", typed);
    storage.remove("explicitLogout");
    shell.go("home");
  };
  page.append(element("h1", {}, "Farwander Login"));
  if (message) page.append(element("h2", {}, message));
  page.append(form, element("br"), element("br"), ` Screen area: ${innerWidth}x${innerHeight}`);
  app.replaceChildren(page);
  logToConsole("login mounted!");
  storage.remove("web_login");
}

function element<Name extends keyof HTMLElementTagNameMap>(
  name: Name,
  fields: Partial<HTMLElementTagNameMap[Name]> = {},
  ...children: (Node | string)[]
): HTMLElementTagNameMap[Name] {
  const node = Object.assign(document.createElement(name), fields);
  node.append(...children);
  return node;
}
