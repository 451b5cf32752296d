/** In browsers the whole sheet takes the taps of each finger. */
export { Pressable as CountButton } from '@/ui/kit';
