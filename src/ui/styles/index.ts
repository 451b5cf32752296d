/*
 * Gathers the style modules behind one import path and passes on UserStyle from core, so callers
 * need a single import.
 */
import { UserStyle } from '@/core/UserStyle';
import { AppColors } from './AppColors';
import { AppFonts } from './AppFonts';
import { AppSizes } from './AppSizes';
import { AppStyles } from './AppStyles';
import { IPhoneXHelper } from './IPhoneXHelper';
import { StyleHelper } from './StyleHelper';

export { AppColors, AppFonts, AppSizes, AppStyles, IPhoneXHelper, StyleHelper, UserStyle };
