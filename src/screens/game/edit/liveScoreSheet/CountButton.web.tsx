/** In browsers, `multiTouchProps` on the whole sheet handles the taps of several fingers. */
export { Pressable as CountButton } from '@/ui/kit';
