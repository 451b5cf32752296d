const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
// The build's settings are part of the compiled code: other settings need a cache of their own.
config.cacheVersion = JSON.stringify(getConfig(__dirname).exp.extra);
// A module runs when something of it is first used, not when the module that names it does.
config.transformer.getTransformOptions = async () => ({ transform: { inlineRequires: true } });
// What reads bar codes in a browser that can't do it itself.
config.resolver.assetExts.push('wasm');
const { getPolyfills } = config.serializer;
config.serializer.getPolyfills = options => [...getPolyfills(options), require.resolve('./src/platform/ownWindow.js')];
module.exports = config;
