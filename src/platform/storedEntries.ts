export { plainEntries as storedEntries } from './plainEntries';
