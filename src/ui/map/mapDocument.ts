import { scriptJson } from '@/ui/paper/html';

import { MAP_LIBRARY, MAP_TILE_ATTRIBUTION, MAP_TILE_URL } from './mapSettings';

/** What both pages begin with: a way to the app, and the tiles. */
const COMMON = `
const post = (message) => window.ReactNativeWebView && window.ReactNativeWebView.postMessage(JSON.stringify(message));
const addTiles = (map) => L.tileLayer(${scriptJson(MAP_TILE_URL)}, {
  maxZoom: 19,
  attribution: ${scriptJson(MAP_TILE_ATTRIBUTION)},
}).addTo(map);`;

/** A page with the map library. `start` is the script that runs once it is there. */
export const mapDocument = ({ style, start }: { style: string; start: string }): string => `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<link rel="stylesheet" href="${MAP_LIBRARY.style.url}" integrity="${MAP_LIBRARY.style.integrity}" crossorigin="anonymous">
<script src="${MAP_LIBRARY.script.url}" integrity="${MAP_LIBRARY.script.integrity}" crossorigin="anonymous"></script>
<style>html,body,#map{margin:0;height:100%;background:#EDE8DF}${style}</style>
</head>
<body>
<div id="map"></div>
<script>${COMMON}
if (!window.L) post({ type: 'error' });
else {${start}
}</script>
</body>
</html>`;
