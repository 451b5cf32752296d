/** Texts of the admin screens, by the path of their table. */
export const admin = {
  'screens.admin.manageMembers': {
    enterEmail: '输入邮箱',
    cancel: '取消',
  },
  'screens.admin.memberDetails': {
    memberDetails: '成员详情',
    userName: '用户名',
    email: '邮箱',
    gender: '性别',
    cellPhone: '移动电话',
    homePhone: '住宅电话',
    login: '登录',
  },
  'screens.admin.registerNetworkRequest': {
    pendingRequest: '待处理的请求',
    noPendingRequest: '没有待处理的新学校创建请求',
    approve: '通过',
    delete: '删除',
    cancel: '取消',
    askToApprove: '通过 {{schoolName}} 的请求？',
    askToDelete: '删除 {{schoolName}} 的请求？',
    schoolName: '学校名称:',
    schoolType: '学校类型:',
    requestDate: '请求时间:',
    telephone: '联系电话:',
    adminEmail: '管理员邮箱:',
    requestMessage: '请求信息:',
  },
};
