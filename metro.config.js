const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
// The build's settings are part of the compiled code, so each set of settings needs its own cache.
config.cacheVersion = JSON.stringify(getConfig(__dirname).exp.extra);
// A module runs when one of its exports is first used, not when another module imports it.
config.transformer.getTransformOptions = async () => ({ transform: { inlineRequires: true } });
// For the bar code decoder (`codeDecoder.web.ts`), which some browsers need.
config.resolver.assetExts.push('wasm');
const { getPolyfills } = config.serializer;
config.serializer.getPolyfills = options => [...getPolyfills(options), require.resolve('./src/platform/ownWindow.js')];
module.exports = config;
