import { launch } from './browser';
import { measureHome } from './home';
import { measureLists } from './lists';
import { measureStart } from './start';
import { measureUnlocking } from './unlocking';

const browser = await launch();
try {
  await measureStart(browser);
  await measureUnlocking(browser);
  await measureHome(browser);
  await measureLists(browser);
} finally {
  await browser.close();
}
