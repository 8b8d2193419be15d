import { launch } from './browser';
import { measureStart } from './start';

const browser = await launch();
try {
  await measureStart(browser);
} finally {
  await browser.close();
}
