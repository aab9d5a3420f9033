// `npm start`: the stand-in server and the app in the browser, ready to sign in.
import { checkNode, giveUp, installPackages, isFree, showProgress, start } from './setup.mjs';

const SERVER = 4110;
const APP = Number(process.env.PORT ?? 8081);

checkNode();
if (!(await isFree(SERVER))) giveUp(`Port ${SERVER} is taken: is Tarvo running already? End that program first.`);
if (!(await isFree(APP))) giveUp(`Port ${APP} is taken: end that program, or choose another port: PORT=8082 npm start`);
await installPackages();

const children = [
  start('tsx', ['dev/server/main.ts'], {
    env: { TARVO_SERVER_PORT: String(SERVER) },
    stdio: ['ignore', 'pipe', 'inherit'],
  }),
  start('expo', ['start', '--web', '--host', 'localhost', '--port', String(APP)], {
    env: { BROWSER: 'none' },
    stdio: ['ignore', 'pipe', 'inherit'], // without a terminal it keeps its codes for the phone to itself
  }),
];
const stopProgress = showProgress('Building the app');
// Expo names its address long before there is an app at it, so what it says is held back unless the build fails
let held = '';
const hold = (text) => (held += text);
children[1].stdout.on('data', hold);
function stopHolding({ show }) {
  if (held === null) return;
  stopProgress();
  if (show) process.stdout.write(held);
  held = null;
  children[1].stdout.off('data', hold).pipe(process.stdout);
}
const ending = new AbortController();
function end(code) {
  if (ending.signal.aborted) return;
  ending.abort();
  stopHolding({ show: code !== 0 });
  for (const child of children) child.kill();
  process.exitCode = code;
}
for (const child of children) child.on('exit', (code) => end(code ?? 0));
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => end(0));

// the first answer means that the bundle is built: then the address is worth opening
const page = `http://localhost:${APP}`;
while (!ending.signal.aborted) {
  const html = await fetch(page).then(
    (answer) => answer.text(),
    () => '',
  );
  const script = /<script src="([^"]+)"/.exec(html)?.[1];
  const bundle = script && (await fetch(new URL(script.replaceAll('&amp;', '&'), page)).catch(() => null));
  if (bundle) stopHolding({ show: !bundle.ok });
  if (bundle?.ok) break;
  await new Promise((resolve) => setTimeout(resolve, 500));
}
if (!ending.signal.aborted) {
  console.log(`\nTarvo is ready: open ${page}\n`);
  children[0].stdout.pipe(process.stdout); // who can sign in
}
