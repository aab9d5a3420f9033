// The release bundle for Android as a script with readable names: what the phone's bytecode is compiled from.
import { run } from '../setup.mjs';

const how = ['--platform', 'android', '--no-bytecode', '--no-minify', '--output-dir', 'dist/android-run'];
run('Android build', 'expo', ['export', ...how], { stdio: ['ignore', 'ignore', 'inherit'], env: { CI: '1' } });
