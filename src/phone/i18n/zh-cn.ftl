### 手机界面的文本。

## The page about the application

AboutPlimPage = { $id ->
   *[AboutPlim] 关于 Plim
}

## Boards

BoardItem = { $id ->
   *[Untitled] 未命名
}
BoardPage = { $id ->
    [OnPage] 位于页面
   *[UnattachedComments] 未关联页面的评论
}

## The canvas

Canvas = { $id ->
    [Actions] 编辑或删除此评论
    [AllThreads] 所有评论
    [NextPage] 下一页
    [PreviousPage] 上一页
    [Reopen] 重新打开
    [Resolve] 标记为已解决
   *[UnreadThreads] 评论，有未读内容
}

## Comments

Comments = { $id ->
    [Add] 添加评论
    [AddComment] 添加评论
    [All] 全部
    [AllComments] 全部评论
    [COMMENTS] 评论
    [Cancel] 取消
    [CurrentPage] 当前页面
    [DeleteComment] 删除评论
    [DeleteThread] 删除评论串
    [Done] 完成
    [EXIT] 退出
    [EditComment] 编辑评论
    [Empty] 暂无评论。
        点按画布任意位置即可添加评论。
    [NotLoaded] 评论尚未加载。
    [OtherPage] 其他页面
    [Replies] 条回复
    [Reply] 回复
    [ReplyComment] 回复此评论
    [Resolved] 已解决
    [TapTip] 点按即可添加或查看评论
    [Unattached] 未关联页面的评论
    [Unread] 未读
    [UnreadComments] 未读评论
    [Unresolved] 未解决
   *[UnresolvedComments] 未解决的评论
}

## Home

HomePage = { $id ->
    [ClipboardNoBoard] 剪贴板中没有可访问的白板
    [InfoPrivateFolders] 私人文件夹
    [InfoWorkspaceFolders] 工作区文件夹
    [MainEmptyDes] 此频道中还没有白板。
        移动应用暂不支持新建白板，我们正在开发中。
        您可以先在浏览器中新建：
    [MainEmptyTitle] 这里还没有白板
    [OpenBoardNoPermission] 您没有访问此白板的权限
   *[PersonalTeam] 个人空间
}

## Joining a board

JoinBoardPage = { $id ->
    [CodeLengthWarn] 加入码为 10 位数字
    [HelpText] 请对方点按右上角的“共享”或“邀请”按钮获取加入码。
    [HelpTitle] 如何获取加入码？
    [InvalidCode] 加入码已失效。
    [InvalidCodeDesc] 请重试。加入码 5 分钟后失效，请在收到后尽快使用。
    [Join] 加入
    [JoinBoard] 通过加入码加入白板
    [JoinFailed] 无法加入白板
   *[PleaseEnterCode] 请输入 10 位加入码。
}

## Signing in

LoginPage = { $id ->
    [Apple] 通过 Apple 继续
    [CheckEmailTitle] 请查收邮件
    [Email] 使用邮箱登录
    [EmailAddress] 邮箱地址
    [EmailHasResend] 邮件已重新发送
    [EmailLogin] 继续
    [EmailSendFailed] 邮件发送失败
    [EmailSignInDescription1] 我们刚刚向以下地址发送了邮件：
    [EmailSignInDescription2] 确认邮件后，此页面将自动刷新。
    [EmailSignInDescription3] 没有收到邮件？
    [EmailSignInResend] 重新发送
    [FindBoard] 请登录以打开白板
    [Google] 通过 Google 继续
    [LoginFailed] 登录失败
    [Microsoft] 通过 Microsoft 继续
    [NetworkFailed] 网络已断开
    [SSOSignIn] 使用单点登录
    [SSOSignInBack] 使用其他邮箱登录
    [SSOSignInDescription1] 我们检测到您输入的邮箱
    [SSOSignInDescription2] 须通过单点登录，请使用单点登录。
    [SignIn] 登录
    [Slack] 通过 Slack 继续
   *[WithSSOTitle] 请使用单点登录
}

## Confirmations

ModalAlert = { $id ->
    [Cancel] 取消
    [CheckEmail] 请在邮件中确认
    [CheckEmailSub] 确认后您将立即退出登录
    [DeleteAccountDescription] 您将收到一封邮件，请按其中的说明完成账号删除。
    [DeleteAccountTitle] 删除账号？
    [Message] 再次登录后才能查看您的白板
    [OwnsWorkspace] 请先将您的工作区转让给他人
    [RemoveDone] 已移除
    [RemoveOldApp] 移除旧版应用
    [RemoveOldAppDesc] 此手机上仍装有旧版 Plim 应用。请将其移除，然后点按“已移除”。
    [SendEmail] 发送邮件
    [SendEmailFailed] 邮件发送失败，请检查网络
    [SignOut] 退出登录
    [UpdateCancel] 稍后
    [UpdateConfirm] 更新
    [UpdateMessage] Plim 有新版本。请更新，以便继续正常使用。
    [UpdateTitle] 更新 Plim
   *[Warn] 要继续退出登录吗？
}

## The side menu

MoreAlert = { $id ->
    [About] 关于 Plim
    [Clipboard] 通过剪贴板链接加入
    [Code] 通过加入码加入
    [DeleteAccount] 删除账号
    [GetFailed] 无法打开白板，请重试
    [JoinBoard] 加入白板
    [Login] 扫码登录 Plim
    [More] 更多
    [Scan] 扫码加入白板
   *[SignOut] 退出登录
}

## The network

Network = { $id ->
    [BadNetwork] 网络已断开
    [Reconnected] 网络已恢复
   *[TryAgain] 请检查网络并重新连接
}

## What icons are for, told to those who can't see them

Navigation = { $id ->
    [Back] 返回
    [Channels] 频道
    [Close] 关闭
    [Menu] 菜单
    [Page] 页面
   *[Scan] 扫描二维码
}

## Boards found by link or code

OpenBoardAlert = { $id ->
    [Cancel] 取消
   *[Open] 打开
}
ScanPage = { $id ->
    [GetFailed] 未找到此二维码对应的白板
    [LoginFailed] 登录失败，二维码可能已过期
    [PlaceQR] 将二维码放入框内
    [QRCode] 二维码
   *[QRCodeFailed] 无法识别此二维码
}

## Channels

channel-name = { $id ->
    [ALL_BOARDS] 全部白板
    [DELETED_BOARDS] 回收站
    [PRIVATE_BOARDS] 私人
    [RECENT] 最近
    [SEARCH] 搜索
    [SHARED_WITH_ME] 与我共享
    [STARRED_BOARDS] 星标
    [TEAM_BOARDS] 团队白板
    [TEMPLATES] 模板
   *[other] { $id }
}

## Notices

board-delete = 此白板已不可用
comment-add-comment-failed = 无法添加评论
comment-always-show-failed = 无法更改评论的显示方式
comment-delete-comment-failed = 无法删除评论
comment-edit-comment-failed = 无法修改评论
comment-reply-kept = 评论已关闭，您的回复已保留
comment-resolve-thread-failed = 无法更改评论串的解决状态
default-name = 某人
toast-board-deleted = 该白板已不可用
toast-export-pdf-cancel = 未导出 PDF
toast-export-pdf-failed = 无法导出 PDF
toast-export-pdf-success = PDF 已导出
toast-exporting-pdf = PDF 导出…

## What a team offers

team-feature-1 = 归团队所有的白板和文件夹
team-feature-2 = 团队成员共用的模板
team-feature-3 = 按角色设置编辑和查看权限
team-feature-4 = 统一管理团队成员
