import { render, screen } from '@testing-library/react-native';
import { Circle } from '@/platform/svg';
import { BarChart } from './BarChart';
import { DonutChart } from './DonutChart';

const values = [
  { name: 'Soccer', value: 25 },
  { name: 'Tennis', value: 75 },
];

test('shows each share with its name, and names the largest in the ring', () => {
  render(<DonutChart title="Sports" slices={values} />);
  expect(screen.root).toHaveTextContent('Sports75%TennisSoccer 25%Tennis 75%');
  // The first slice begins at the top of the ring, and the second a quarter further.
  const [, ...slices] = screen.UNSAFE_getAllByType(Circle);
  expect(slices.map(({ props }) => parseInt(props.transform.slice('rotate('.length), 10))).toEqual([-90, 0]);
});

test('shows each bar with its name and value', () => {
  render(<BarChart title="Wins" bars={values} />);
  expect(screen.root).toHaveTextContent(/^WinsSoccer25%Tennis75%/);
});
