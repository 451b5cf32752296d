/** Texts of the admin screens, by the path of their table. */
export const admin = {
  'screens.admin.manageMembers': {
    enterEmail: 'Enter Email',
    cancel: 'Cancel',
  },
  'screens.admin.memberDetails': {
    memberDetails: 'Member Details',
    userName: 'User Name',
    email: 'Email',
    gender: 'Gender',
    cellPhone: 'Cell Phone',
    homePhone: 'Home Phone',
    login: 'Login',
  },
  'screens.admin.registerNetworkRequest': {
    pendingRequest: 'Pending New School Requests',
    noPendingRequest: 'No pending New School requests',
    approve: 'Approve',
    delete: 'Delete',
    cancel: 'Cancel',
    askToApprove: 'Approve the request of {{schoolName}}?',
    askToDelete: 'Delete the request of {{schoolName}}?',
    schoolName: 'School Name:',
    schoolType: 'School Type:',
    requestDate: 'Request Date:',
    telephone: 'Telephone:',
    adminEmail: 'Admin Email:',
    requestMessage: 'Request Message:',
  },
};
