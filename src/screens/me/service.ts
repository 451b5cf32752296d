import { isRefusal } from '@/core/api/ApiError';
import type { OnFailure, OnSuccess } from '@/core/api/ApiService';
import { type Call, endpoint, get, post } from '@/core/api/endpoint';
import { sendOnce } from '@/core/api/sendOnce';
import { sequential } from '@/core/api/sequential';
import { type UploadedPhoto, uploadPhoto } from '@/core/api/uploadPhoto';
import { passwordDigest } from '@/core/passwordDigest';
import type { PickedPhoto } from '@/platform/photos';
import type { MemberStanding } from '../shared/member/records';

const PHOTO_SIZE = 128;

export type Gender = 'Male' | 'Female';

export interface MemberBasicInfo {
  memberId: string;
  userName: string;
  firstName?: string;
  lastName?: string;
  photo?: string;
  /** The album that uploaded photos go to. */
  albumId?: string | number;
  gender?: string;
  nonBinary?: boolean;
  birthdate?: string;
  /** "None", "en" or "zh". This is a setting of the account. It doesn't change the app's language. */
  language?: string;
  /** The setting for the users who may see the profile, from 0 to 4. */
  profileType?: number;
  /** For changes that wait for the school's approval: whether there is one, and the requested value. */
  isUserNameChanged?: boolean;
  changedUserName?: string;
  isGenderChanged?: boolean;
  changedGender?: string;
  isBirthdateChanged?: boolean;
  changedBirthdate?: string;
  hideGender?: boolean;
  removeNonBinaryOption?: boolean;
}

/** The signed-in member's own record. */
export interface MemberBasicInfoReply {
  memberBasicInfo: MemberBasicInfo;
  memberStanding?: MemberStanding | null;
  unreadAppPushMessageCount?: number;
  /** The member administers at least one school. */
  isAnyAdmin?: boolean;
  enableOnlineChat?: boolean;
}

export interface GenderChange {
  gender: Gender;
  nonBinary: boolean;
}

export const MeService = {
  getMemberBasicInfo: endpoint(() => get<MemberBasicInfoReply>('/v3/me/getbasicinfo', {})),

  requestToChangeName: endpoint((firstName: string, lastName: string) =>
    post('/me/requests/changename', { firstName, lastName }),
  ),

  requestToChangeGender: sequential(
    endpoint((gender: GenderChange) => post('/v3/me/requests/changegender', { ...gender })),
  ),

  /** The date as "MM-DD-YYYY". */
  requestToChangeBirthday: sequential(endpoint((dob: string) => post('me/requests/changedob', { dob }))),

  requestToCancelNameChange: endpoint(() => post('/v3/me/requests/cancelnamechange', {})),

  requestToCancelBirthdateChange: endpoint(() => post('/v3/me/requests/cancelbirthdatechange', {})),

  requestToCancelGenderChange: endpoint(() => post('/v3/me/requests/cancelgenderchange', {})),

  changeMemberPhoto: endpoint((photoUrl: string) => post('/v3/me/changememberphoto', { photoUrl })),

  changeLanguage: sequential(endpoint((language: string) => post('/v3/me/changelanguage', { language }))),

  changeProfileType: sequential(endpoint((profileType: number) => post('/v3/me/changeprofiletype', { profileType }))),

  postPhotoToServer(
    photo: PickedPhoto,
    albumId: MemberBasicInfo['albumId'],
    onSuccess: OnSuccess<UploadedPhoto>,
    onFailure: OnFailure,
  ) {
    const fields = { UploadType: '0', folder: `/~/Images/Members/Uploaded/-0-${albumId}` };
    uploadPhoto('postFileToServer', photo, fields, onSuccess, onFailure, PHOTO_SIZE);
  },

  deleteAccount: endpoint(() => post('/v4/me/deleteme', {})),

  /** Sends the old password as a digest, like the sign-in does. */
  changeMemberPassword(
    oldPassword: string,
    newPassword: string,
    confirmPassword: string,
    onSuccess: OnSuccess,
    onFailure: OnFailure,
  ) {
    const changeFrom = (currentPassword: string) =>
      post('/v3/me/changepassword', { oldPassword: passwordDigest(currentPassword), newPassword, confirmPassword });
    /** If the change has arrived, the new password is now the old one, so the server accepts a change from it. */
    const find: Call<unknown> = (onFound, onFailed) =>
      changeFrom(newPassword)(
        () => onFound(true),
        error => (isRefusal(error) ? onFound(false) : onFailed(error)),
      );
    const content = `${oldPassword} ${newPassword}`;
    sendOnce('changePassword', content, changeFrom(oldPassword), find, onSuccess, onFailure);
  },
};
