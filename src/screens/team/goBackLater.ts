import { NavigationService } from '@/core/navigation/NavigationService';

/** Leaves a page once its message has been read, unless the member has gone on by then. */
export function goBackLater({ navigation }: { navigation?: any }, delay: number): void {
  setTimeout(() => {
    if (navigation?.isFocused()) NavigationService.goBack();
  }, delay);
}
