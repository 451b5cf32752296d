export * from './keyCase';
export * from './map';
export * from './text';
export * from './values';
