/** In browsers the whole sheet takes the taps of each finger. */
export { Pressed as CountButton } from '@/ui/kit';
