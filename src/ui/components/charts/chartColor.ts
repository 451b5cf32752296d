const COLORS = ['#3f7fbf', '#eea236', '#4cad4c', '#8e5bb5', '#d9534f', '#2a9d9d', '#b8860b', '#5b6b7a'];

/** A chart's colors, in the order of its values. */
export const chartColor = (index: number): string => COLORS[index % COLORS.length]!;
