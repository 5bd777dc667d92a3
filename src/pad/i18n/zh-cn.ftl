### 平板界面的文字。英文名为 en-us.ftl，两份文件的条目一致。

## 通用词语

default-cancel = 取消
default-clear = 清除
default-close = 关闭
default-continue = 继续
default-done = 完成
default-edit = 编辑
default-email-address = 邮箱地址
default-follow = 跟随
default-got-it = 知道了
default-loading = 加载中
default-name = 某人
default-ok = 好
default-reject = 暂不
default-remove = 移除
default-save = 保存
default-set = 确定
default-skip = 隐藏
default-unskip = 显示
default-untitled = 未命名

## 对话框

input-modal-keyboard-done = 完成
update-alert = { $id ->
    [deprecated] 有新版本可用
    [deprecated-info] 更新应用，体验最新功能和改进。
    [not-supported] 请更新应用
    [not-supported-info] 当前版本已无法连接服务，请安装最新版本后继续使用。
   *[update-now] 立即更新
}

## 频道与团队

channel-name = { $id ->
    [ALL_BOARDS] 全部画布
    [DELETED_BOARDS] 回收站
    [PRIVATE_BOARDS] 私人
    [RECENT] 最近
    [SEARCH] 搜索
    [SHARED_WITH_ME] 与我共享
    [STARRED_BOARDS] 星标
    [TEAM_BOARDS] 团队画布
    [TEMPLATES] 模板
   *[other] { $id }
}
team-feature-1 = 归团队所有的画布和文件夹
team-feature-2 = 团队成员共用的模板
team-feature-3 = 按角色设置编辑和查看权限
team-feature-4 = 统一管理团队成员

## 提示

toast-broken-image = 无法读取这张图片
toast-copy-text = 复制我写的内容
toast-link-open-failed = 无法打开此链接中的画布
toast-link-open-failed-no-permission = 您没有权限打开此链接中的画布
toast-login-failed = { $reason ->
    [address] 请检查邮箱地址后重试
    [link] 此登录链接已过期，或不是从此设备请求的
   *[unknown] 登录失败，请重试
}
toast-network-request-failed = 无网络连接，请检查网络后重试
toast-network-slow = 网络较慢，请重试
toast-object-exceed-area = 对象不能移出画布
toast-resend-email = 邮件已重新发送
toast-sign-in-not-kept = 您已登录，但此设备无法记住登录信息，关闭应用后需重新登录
toast-sign-out-unfinished = 此设备尚未清除您的登录信息，请保持应用打开片刻
toast-slow-request = 正在处理，请稍候…

## 登录

login-sign = 登录或注册
login-please-sign-sso = 使用 SSO 登录
login-please-check-email = 请查收邮件
login-join-with-10-code = 输入加入码
login-join-with-code = 使用加入码
login-back-to-sign = 返回登录
login-or-use-other-accounts = 或使用以下账号
login-provider = { $id ->
    [apple] 使用 Apple 账号继续
    [google] 使用 Google 账号继续
    [microsoft] 使用 Microsoft 账号继续
   *[slack] 使用 Slack 账号继续
}
login-email-info-1 = 我们已发送邮件至{ " " }
login-email-info-2 = 打开邮件中的链接，即可在此登录。
login-email-info-3 = 没有收到？请查看垃圾邮件箱。
login-email-resend = 重新发送
login-sign-sso-info-1 = 您的组织要求{ " " }
login-sign-sso-info-2 = { " " }通过单点登录（SSO）登录。
login-sign-sso = 使用 SSO 继续
login-sign-sso-other-email = 使用其他邮箱
login-footer-info-1 = 继续即表示您同意
login-footer-link-1 = 《服务条款》
login-footer-info-2 = 和
login-footer-link-2 = 《隐私政策》
login-footer-info-3 = 。
login-saving = 正在保存您绘制的内容，随后即可登录…
login-unsaved-title = 部分绘制内容尚未保存
login-unsaved-info = 您最近在此画布或其他画布上绘制的内容尚未送达云端。即使现在登录，它们也会保留在这台平板上，联网后打开相应画布即可保存。
login-unsaved-go-on = 仍要登录

## 使用加入码加入

home-top-bar-join-label = 加入画布
join-code-label = 十位加入码
join-help = 有加入码吗？
join-help-info = 十位加入码可在画布的“邀请”中找到。
join-loading = 正在加入…
join-error = 无法用此加入码加入
join-error-info = 请检查数字和网络连接，或索取新的加入码：加入码会过期。
join-no-permission = 您没有此画布的访问权限
join-no-permission-ask = 请联系画布所有者邀请您。

## 画布与文件夹的操作

default-delete = 删除
default-i-understand = 我知道了
default-leave = 退出
default-move = 移动

menu-toast-new-board-failed = 无法新建画布，请检查网络连接
toast-guest-may-not-add = 您是此工作区的访客。只有成员才能添加画布。
menu-toast-new-board-label = 未登录时，新画布会永久替换您之前的画布
menu-toast-new-board-negative = 保留
menu-toast-new-board-positive = 替换

toast-board-action-done = { $id ->
    [duplicate] 画布已复制
    [duplicateToAllCanvases] 画布已复制到您的画布中
    [movingOut] 已移出文件夹
   *[templateDuplicate] 模板已复制
}
toast-board-action-failed = { $id ->
    [duplicate] 无法复制画布
    [duplicateToAllCanvases] 无法复制画布
    [movingOut] 无法将画布移出文件夹
   *[templateDuplicate] 无法复制模板
}
toast-star = 已为“{ $boardName }”加星标
toast-star-failed = 无法为“{ $boardName }”加星标
toast-unstar = 已取消“{ $boardName }”的星标
toast-unstar-failed = 无法取消“{ $boardName }”的星标

toast-deleting-board = 正在删除画布…
toast-deleting-boards = 正在删除画布…
toast-duplicating = 正在复制…
toast-creating-board = 正在创建画布…
toast-deleting-folder = 正在删除文件夹…
toast-moving-board = 正在移动画布…
toast-moving-boards = 正在移动画布…
toast-undeleting-board = 正在恢复画布…
toast-undeleting-boards = 正在恢复画布…
toast-undeleting-failed = { $count ->
   *[other] 无法恢复 { $count } 个画布
}
toast-no-folder = 没有可移入的文件夹，请先新建一个

grid-toast-boards-deleted = { $channel ->
    [share] { $count ->
       *[other] 已从共享列表移除 { $count } 个画布
    }
    [trash] { $count ->
       *[other] 已永久删除 { $count } 个画布
    }
    [elsewhere] { $count ->
       *[other] 已删除 { $count } 个画布，无法在此恢复
    }
   *[other] { $count ->
       *[other] 已将 { $count } 个画布移至回收站
    }
}
grid-toast-boards-deleted-failed = { $channel ->
    [share] { $count ->
       *[other] 无法移除 { $count } 个画布
    }
   *[other] { $count ->
       *[other] 无法删除 { $count } 个画布
    }
}
grid-toast-template-deleted = { $count ->
   *[other] 已删除 { $count } 个模板
}
grid-toast-template-deleted-failed = { $count ->
   *[other] 无法删除 { $count } 个模板
}
grid-add-to-folder-success = 已移至“{ $folderName }”
grid-add-to-folder-failed = 无法移至“{ $folderName }”
grid-move-board-disable = 您没有移动权限
left-channel-delete-folder-success = { $count ->
   *[other] 已删除 { $count } 个文件夹
}
toast-folder-failed = { $id ->
    [delete] 无法删除“{ $folderName }”
    [leave] 无法退出“{ $folderName }”
   *[rename] 无法重命名“{ $folderName }”
}

## 画布与文件夹的名称

name-board-modal-title = 重命名
toast-board-rename-fail = { $type ->
    [template] 无法重命名模板
   *[other] 无法重命名画布
}
modal-create-folder-title = 新建文件夹
modal-rename-folder-title = 重命名文件夹
modal-create-folder-limit-title = { $type ->
    [team_edit] { $name } 的所有成员可编辑
    [team_view] { $name } 的所有成员可查看
   *[private] 仅受邀成员
}
modal-create-folder-limit-name = { $type ->
    [team_edit] 所有成员可编辑
    [team_view] 所有成员可查看
   *[private] 仅受邀成员
}
toast-creating-folder = 正在新建文件夹…
left-channel-new-folder-success = 已新建文件夹“{ $folderName }”
left-channel-new-folder-failed = 无法新建文件夹“{ $folderName }”

home-board-deleted-during = { $time ->
    [0] 剩余不足 1 天
   *[other] 剩余 { $time } 天
}
home-board-modified-during = { $unit ->
    [year] { $time ->
       *[other] { $time } 年前编辑
    }
    [month] { $time ->
       *[other] { $time } 个月前编辑
    }
    [day] { $time ->
       *[other] { $time } 天前编辑
    }
    [hour] { $time ->
       *[other] { $time } 小时前编辑
    }
    [minute] { $time ->
       *[other] { $time } 分钟前编辑
    }
   *[second] 刚刚编辑
}

## 关于画布与文件夹的确认和通知

board-deleted-modal = { $id ->
    [title] 此画布已不存在
    [info] 有人已将其永久删除，或转为离线保存。
   *[positive] 返回画布列表
}
board-no-access-modal-title = 您无法查看此画布
board-no-access-modal-detail = 所有者已不再与您共享此画布。如仍需使用，请联系所有者。
board-no-access-modal-okay = 返回画布列表

modal-delete-folder-title = 删除“{ $name }”？
modal-delete-team-folder-info = 工作区的所有成员都将失去此文件夹，且无法恢复。其中的画布会移至各自创建者的回收站；创建者已不是成员的，则移至您的回收站。
modal-delete-personal-folder-info1 = 其中您的画布将移至回收站，他人放入的画布会归还给他们。
modal-delete-personal-folder-info2 = 文件夹本身无法恢复。
modal-delete-folder-elsewhere-info = 其中的画布将一并删除，且都无法在此恢复。
no-edit-permission-modal-title = 您只能查看此文件夹
no-edit-permission-modal-content = 如需放入画布，请联系所有者授予您编辑权限。
no-filing-from-here-title = 无法从此列表移动画布
no-filing-from-here-info = 请打开“私人”或画布所在的文件夹，再从那里拖动。

move-canvas-confirm-title = { $type ->
    [move-in] 将 { $count ->
       *[other] { $count } 个画布
    }移至“{ $name }”？
    [move-in-from] 将 { $count ->
       *[other] { $count } 个画布
    }移至“{ $name }”？
    [move-out] 将 { $count ->
       *[other] { $count } 个画布
    }移出“{ $name }”？
   *[other] 移动 { $count ->
       *[other] { $count } 个画布
    }？
}
move-canvas-confirm-content = { $type ->
    [move-in] 能打开“{ $name }”的所有人都将能打开{ $count ->
       *[other] 移入的画布
    }。
    [move-in-from] 能打开“{ $name }”的所有人都将能打开{ $count ->
       *[other] 移入的画布
    }。只能通过原文件夹打开的人将失去访问权限。
    [move-out] 只能通过“{ $name }”打开{ $count ->
       *[other] 这些画布
    }的人将失去访问权限。
   *[other] 其他人的访问权限可能会改变。
}

confirm-delete-canvas = { $forever ->
    [true] 永久删除 { $type ->
        [template] { $count ->
           *[other] { $count } 个模板
        }
       *[other] { $count ->
           *[other] { $count } 个画布
        }
    }？
   *[false] { $count ->
       *[other] 删除 { $count } 个画布？
    }
}
confirm-delete-canvas-content = { $forever ->
    [true] { $type ->
        [template] { $count ->
            [one] 所有使用者都将失去“{ $name }”。
           *[other] 所有使用者都将失去“{ $name }”。
        }
       *[other] { $count ->
            [one] “{ $name }”将无法恢复。
           *[other] “{ $name }”将无法恢复。
        }
    }
   *[false] { $count ->
       *[other] “{ $name }”将移至回收站，共享成员也将无法使用。您可以从回收站恢复。
    }
}
confirm-delete-canvas-elsewhere = { $count ->
    [one] “{ $name }”删除后无法在此恢复。
   *[other] “{ $name }”等 { $count } 个画布删除后无法在此恢复。
}
template-cannot-recover = { $count ->
   *[other] 模板删除后无法恢复。
}

share-modal-remove = 移除
share-remove-modal-leave-title = 退出“{ $name }”？
share-remove-modal-title = 将 { $userName } 从“{ $name }”中移除？
share-remove-modal-info-board = 除非可以通过所在文件夹、工作区或链接访问，否则 { $userName } 将无法再打开此画布。
share-remove-modal-info-folder = { $place ->
    [workspace] 除非此文件夹对工作区开放，否则 { $userName } 将无法再打开它。其画布会保留在文件夹中。
   *[own] { $userName } 将无法再打开此文件夹。其放入的画布会归还给本人。
}
share-remove-modal-info-leave-board = 除非可以通过所在文件夹、工作区或链接访问，否则您将无法再打开此画布。
share-remove-modal-info-leave-folder = { $place ->
    [workspace] 除非此文件夹对工作区开放，否则您将无法再打开它。您的画布会保留在文件夹中。
   *[own] 除非再次受邀，否则您将无法再打开此文件夹。您放入的画布会归还给您。
}

## 共享画布和文件夹

share-rename-modal-title = 先为画布命名
share-rename-modal-text = 与您共享画布的人会看到这个名称。
share-rename-modal-placeholder = 画布名称
share-rename-modal-save = 保存
share-rename-modal-skip = 暂不

share-modal-title = 共享“{ $name }”
share-modal-input-info = 邀请他人
share-modal-input-placeholder = 邮箱地址
share-modal-share = 邀请
share-modal-content-participant = 有权访问的人
share-modal-content-recent = 最近邀请过的人
share-modal-people-unknown = 无法加载访问成员。请检查网络。
share-modal-content-owner = 所有者
share-modal-forget = 忘记 { $name }
share-modal-you = （您）
share-modal-can-edit = 可以编辑
share-modal-can-view = 可以查看
share-modal-leave = 退出
share-modal-permission-of = { $name } 的权限：{ $permission }
share-modal-permission-of-invited = 受邀者的权限：{ $permission }
share-modal-permission-of-link = 通过链接的权限：{ $permission }
share-modal-view-disabled-tip = 可以编辑该文件夹的人都可以编辑其中的画布。
share-modal-people-in-folder = “{ $name }”中的人
share-modal-user-can-access = 有权访问
share-modal-user-can-edit = 可以编辑：{ $name }
share-modal-user-can-view = 可以查看：{ $name }
share-conflict-mark = 详细了解 { $name } 的权限
share-conflict-tips = { $type ->
    [team_edit] 工作区的所有人都可以编辑，{ $name } 也可以。
    [public_edit] 拥有链接的所有人都可以编辑，{ $name } 也可以。
    [anon_edit] 拥有链接的所有人都可以编辑，{ $name } 也可以。
   *[folder] { $name } 可以编辑该文件夹，因此也可以编辑此画布。
}

share-modal-quick-share = 常规访问权限
share-modal-limit-name = { $type ->
    [private] 仅限您邀请的人
    [team] { $name } 的所有人
    [domain] { $name } 中拥有链接的所有人
   *[public] 拥有链接的任何人
}
share-modal-limit-title = { $type ->
    [private] 仅限受邀的人
    [team] { $name } 的所有人
    [domain] { $name } 中拥有链接的所有人
   *[public] 拥有链接的任何人
}
share-modal-limit-tips = { $type ->
    [private] 其他人无法打开链接。
    [team] 其他人需要邀请才能打开。
    [domain] 需使用 { $name } 的邮箱登录。
   *[public] 无需邀请即可打开。
}
share-modal-folder-limit-tips = { $type ->
    [team] { $name } 的所有成员都能看到该文件夹。
   *[private] { $name } 的其他成员看不到该文件夹。
}
share-modal-limit-by-domain-default = 所有者的公司
share-modal-limit-by-team-default = 所有者的工作区
share-modal-permission-disabled-tips = { $shareType ->
    [team] 画布位于对工作区开放的文件夹中，开放范围与文件夹相同。
   *[other] 画布位于对工作区开放的文件夹中。
}

share-modal-copy-link = 复制链接
share-modal-share-to-apps = 将链接分享到其他应用
share-modal-get-code = 获取加入码
share-modal-create-code = 正在获取加入码…
share-modal-copy-code = 复制 { $code }
share-modal-code-copied = 已复制加入码
share-modal-code-expired = 加入码已过期
toast-get-code-failed = 无法获取加入码，请重试
toast-get-code-refused = 只有可以编辑此画布的人才能获取加入码
toast-link-copied = 已复制链接

share-modal-only-team-user = 工作区的文件夹只能邀请工作区的成员。
share-modal-share-board-to-me = 这是您自己的地址。您已经可以打开此画布。
share-modal-share-folder-to-me = 这是您自己的地址。您已经可以打开此文件夹。
email-input-invalid = 这不是邮箱地址。
email-input-remove = 移除 { $email }
toast-can-not-share = { $name }，您已经可以打开此画布
toast-invite-success = 已发送邀请
toast-invite-failed = 无法发送邀请
toast-invite-refused = 只有可以编辑的人才能邀请他人。
toast-remove-success = 已移除
toast-remove-failed = 无法移除
share-modal-remove-success = 已从文件夹中移除
share-modal-remove-failed = 无法从文件夹中移除
share-modal-update-failed = 无法更改访问范围
share-modal-update-user-failed = 无法更改其权限

## 移动画布

move-boards-modal-title = { $count ->
   *[other] 将 { $count } 个画布移动到文件夹
}
move-boards-modal-share-with = 与 { $users } 共享
toast-move-board-to-folder-forbidden = 您无权向此文件夹添加画布。

## 画布菜单

home-board-item-dropdown-item = { $id ->
    [delete] 删除
    [deleteTemplate] 删除
    [duplicate] 复制
    [duplicateTemplate] 复制
    [editTemplate] 编辑
    [hardDelete] 永久删除
    [move] 移至文件夹
    [moveOut] 移出文件夹
    [previewTemplate] 预览
    [remove] 放弃访问权限
    [rename] 重命名
    [renameTemplate] 重命名
    [restore] 恢复
    [star] 加星标
   *[unstar] 取消星标
}

## 团队

userflow-leave-team-failed = 无法退出工作区

## 页面、画框与图层

toast-create-page-exceed = 画布最多 100 页
toast-page-created = 已添加页面
toast-page-created-failed = 无法添加页面
toast-page-duplicated = 已复制页面
toast-page-duplicated-failed = 无法复制页面
toast-page-duplicate-limit = 复制后将超过 100 页
toast-page-deleted = { $count ->
   *[other] 已删除页面
}
toast-pages-deleted = { $count ->
   *[other] 已删除 { $count } 页
}
toast-page-deleted-failed = 无法删除页面
toast-page-renamed-failed = 无法重命名页面
toast-landing-view-failed = 无法更改初始视图
toast-frame-failed = { $id ->
    [add] 无法添加画框
    [change] 无法更改画框
   *[delete] 无法删除画框
}
frame = { $id ->
    [also-add-frame] 同时加入演示
    [pan-to-add] 移动画布，选择此画框要显示的区域
    [pan-to-edit] 移动画布，重新选择此画框要显示的区域
    [pan-to-landing] 移动画布，选择打开时首先显示的区域
   *[title] 初始视图
}
panel-title = { $id ->
    [add-page] 添加页面
    [delete-page] 删除页面
    [presentation] 演示
   *[page] 页面
}
panel-action = { $id ->
    [full] 全窗口显示
    [layers] 图层
    [add-page] 添加页面
    [add-frame] 添加画框
    [add-layer] 添加图层
    [back] 返回页面
    [small] 画布上的小列表
   *[present] 开始演示
}
dropdown-page = { $id ->
    [add-above] 在上方添加页面
    [add-below] 在下方添加页面
    [duplicate] 复制
    [edit-layer] 图层
    [add-title] 添加名称
    [edit-title] 重命名
    [rename-layer] 重命名图层
    [delete] 删除
    [add-pages] 添加页面
    [delete-pages] 删除页面
    [skip] 隐藏画框
    [unskip] 显示隐藏的画框
    [delete-frames] 删除画框
   *[back] 返回画布
}
pagination-action-toast = { $target ->
    [pages] { $count ->
        [0] 选择页面
       *[other] 已选择 { $count } 个页面
    }
   *[presentation] { $count ->
        [0] { $mode ->
            [skip] 选择要隐藏的画框
            [unskip] 选择要显示的画框
           *[delete] 选择画框
        }
       *[other] 已选择 { $count } 个画框
    }
}
modal-delete-page-title = 永久删除？
modal-delete-page-info = 第 { $index } 页及其全部内容将被删除。
modal-delete-pages-info = { $count } 个页面及其全部内容将被删除。
modal-delete-pages-frames-title = 删除画框？
modal-delete-pages-frames-info = 如果选择了页面概览，该页面及其全部内容也将被删除。
info-can-not-undo = 此操作无法撤销。
frame-dropdown = { $id ->
    [add] 在第 { $index } 页添加画框
    [skip] 隐藏
    [unskip] 显示
    [edit] 更改显示区域
    [delete-page] 删除页面
   *[delete-frame] 删除画框
}
frame-effect = { $id ->
    [kPan] 平移
    [kDissolve] 溶解
    [kMoveIn] 移入
    [kMoveOut] 移出
    [kPush] 推入
    [kSlideIn] 滑入
    [kSlideOut] 滑出
   *[kNone] 无
}
frame-transition = 切换到下一页的效果
frame-direction = { $id ->
    [kLeft] 向左
    [kRight] 向右
    [kUp] 向上
   *[kDown] 向下
}
layer = 图层
layer-annotation = 批注
layer-content = 内容
layer-background = 背景
toast-layer-locked = 此图层已锁定
toast-layer-hidden = 此图层已隐藏
layer-action = { $id ->
    [add-above] 在上方添加图层
    [add-below] 在下方添加图层
    [hide] 隐藏
    [duplicate] 复制
    [lock] 锁定
    [unlock] 解锁
    [rename] 重命名
    [delete] 删除
    [clear] 清空
   *[show] 显示
}

## 新手引导

tip-of = /
tip-back = 返回
tip-canvas = { $id ->
    [title-emoji] { $index ->
        [0] 👋
        [6] ✨
        [7] 🎉
       *[other] {""}
    }
    [title] { $index ->
        [0] 欢迎来到您的画布
        [1] 所有绘图工具
        [2] 画笔在顶部
        [3] 选择画笔
        [4] 按您的习惯排列
        [5] 添加自己的画笔
        [6] 您喜欢哪种画笔？
       *[other] 其他工具
    }
    [info] { $index ->
        [0] { $userName }，很高兴见到您。要了解如何绘画和书写吗？
        [1] 书写、选择、指示，或添加形状、便签和图片：点按所需的工具即可。
        [2] 想要绘画时，点按工具栏顶部的画笔。
        [3] 点按画笔即可使用。再次点按可更改颜色和粗细。
        [4] 按住画笔并拖到其他位置。拖到底部的回收处即可移除。
        [5] 点按加号添加画笔，并按您的喜好设置。
        [6] 您可以随时在设置中更改。
       *[other] 文字、形状、便签和图片都在这里。现在您已准备就绪！
    }
    [negative] 跳过
    [positive] { $index ->
        [0] 开始了解
       *[other] 下一步
    }
    [positive-emoji] {""}
   *[single-positive] { $index ->
        [7] 开始绘画
       *[other] {""}
    }
}
tip-browser = { $id ->
    [title-emoji] { $index ->
        [0] 👋
        [6] 🎉
       *[other] {""}
    }
    [title] { $index ->
        [0] 欢迎，{ $userName }
        [1] 从这里开始
        [2] 您的画布
        [3] 不必从零开始
        [4] 井井有条
        [5] 网格还是列表？
       *[other] 个性化设置
    }
    [info] { $index ->
        [0] 您的所有画布都在这里。要快速了解一下吗？
        [1] 创建画布，或用加入码加入他人的画布。
        [2] 您自己的画布在这里，下方是他人与您共享的画布。
        [3] 模板让您快速上手，您也可以在这里保存自己的模板。
        [4] 用文件夹归类画布。将画布拖到文件夹上即可。
        [5] 选择画布的显示方式。
       *[other] 个人资料和设置都在这里。
    }
    [negative] 跳过
    [positive] { $index ->
        [0] 开始了解
       *[other] 下一步
    }
    [positive-emoji] {""}
   *[single-positive] { $index ->
        [6] 开始使用
       *[other] {""}
    }
}
tip-presentation = { $id ->
    [title-emoji] 👀
    [title] 您仍可加入
    [info] 演示仍在进行。想观看时点按这里。
    [negative] {""}
    [positive] {""}
    [positive-emoji] {""}
   *[single-positive] 知道了
}
modal-toolbar-pens-style = 您喜欢哪种画笔？
modal-toolbar-pens-style-info = 工具栏将以此样式显示画笔。您可以随时在设置中更改。
modal-browser-display = 网格还是列表？
modal-browser-display-info = 选择画布的显示方式。

## 设置

default-reset = 重置
modal-general-settings = 设置
modal-general-settings-type = { $id ->
    [pencil] 触控笔
    [advanced] 高级
    [reset] 重置
   *[layout] 布局
}
modal-general-settings-option = { $id ->
    [real] 写实
    [mini] 简约
    [grid] 网格
    [bottomLeft] 左下角
    [bottomRight] 右下角
    [left] 左侧
    [right] 右侧
    [system-default] 跟随设备设置
    [switch-eraser] 切换到橡皮擦
    [switch-previous] 切换到上一个工具
    [show-color-palette] 显示颜色
    [ignore] 不执行操作
    [finger] 用手指书写时
    [hold] 在末尾停住时
    [never] 从不
   *[list] 列表
}
modal-general-settings-pagination = 页码
modal-general-settings-toolbar = 工具栏
modal-general-settings-pen-style = 画笔
modal-general-settings-browser-display = 画布列表
modal-general-settings-browser-display-info = 您单独设置过的文件夹保持不变。
modal-general-settings-double-tap = 双击
modal-general-settings-double-tap-info = 双击触控笔时执行的操作。
modal-general-settings-no-pencil = 用手指绘制
modal-general-settings-no-pencil-info = 单指绘制，双指移动画布。
modal-general-settings-smart-texts = 手写转文字
modal-general-settings-smart-texts-info = 将手写内容转换为文字。
modal-general-settings-smart-objects = 草图转形状
modal-general-settings-smart-objects-info = 将草图转换为规整的形状。
modal-general-settings-reset-toolbar = 重置画笔
modal-general-settings-reset-toolbar-info = 恢复工具栏最初的画笔。
modal-general-settings-reset-toolbar-confirm = 您的画笔将替换为工具栏最初的画笔。
modal-general-settings-reset-palette = 重置颜色
modal-general-settings-reset-palette-info = 恢复调色板最初的颜色。
modal-general-settings-reset-palette-confirm = 您的颜色将替换为调色板最初的颜色。
modal-general-settings-reset-tip = 重新显示提示
modal-general-settings-reset-tip-info = 从头开始引导教程。
modal-general-settings-reset-tip-confirm = 将像新用户一样重新为您介绍各项功能。

canvas-setting = 画布设置
canvas-setting-color = { $id ->
    [BC00] 白色
    [BC01] 浅灰色
    [BC02] 米色
    [BC03] 淡蓝色
    [BC04] 黑色
   *[BC05] 深灰色
}
canvas-setting-grid = { $id ->
    [dot] 圆点
    [square] 方格
    [graph] 坐标纸
   *[solid] 纯色
}
canvas-setting-background = 背景
canvas-setting-pattern = 图案
canvas-setting-failed = 无法更改画布
canvas-setting-smart-guide = 智能参考线
canvas-setting-smart-guide-info = 移动内容时显示对齐线。

## 个人资料

default-manage = 管理
modal-personal-profile-type = { $id ->
    [workspace] 工作区
    [account-setting] 账号
   *[app-integration] 云盘
}
modal-personal-profile-name = 名称
modal-personal-profile-edit = 编辑
modal-personal-profile-email = 邮箱地址
modal-personal-profile-upload = 更换
modal-personal-profile-avatar-dropdown = { $id ->
    [camera] 拍照
    [photo] 选择照片
   *[file] 选择文件
}
modal-personal-profile-avatar-upload-failed = 无法更换头像
modal-personal-profile-rename-failed = 无法更改名称
modal-personal-profile-option = { $id ->
    [connected] 已连接
    [disconnect] 断开连接
   *[connect] 连接
}
modal-personal-profile-app-integration-info = 连接云盘，打开其中的文件，并将画布保存在那里。
modal-personal-profile-workspace-info = 您与他人协作的地方。
modal-personal-profile-workspace-personal-name = { $name } 的个人空间
modal-personal-profile-workspace-item-info = { $id ->
    [owner] 所有者
    [admin] 管理员
    [editor] 成员
    [guest] 访客
    [personal] 仅供您使用
   *[team] 工作区
}
modal-personal-profile-delete-account = 删除账号
modal-personal-profile-delete-account-info = 连同您的所有画布，永久删除

confirm-disconnect-app-modal-title = 断开 { $appName }？
confirm-disconnect-app-modal-label = 此处将不再显示 { $appName } 上的画布。画布仍保留在云盘中。
confirm-disconnect-app-modal-commit = 断开连接
confirm-disconnected-success = 已断开云盘
confirm-disconnected-fail = 无法断开云盘
modal-leave-team-title = 退出工作区？
modal-leave-team-info = 除非再次受邀，否则您将无法再打开 { $id } 的文件夹，以及对其成员开放的画布。
modal-delete-account-title = 删除您的账号？
modal-delete-account-info = 您的所有画布和文件夹将一并删除，且无法恢复。请输入您的邮箱地址以继续。
modal-delete-account-input-placeholder = 您的邮箱地址
modal-delete-account-check-title = { $id ->
    [next] 请查收邮件
   *[failed] 您拥有工作区
}
modal-delete-account-check-info = { $id ->
    [next] 我们已向您发送链接。打开链接后，您的账号将被删除。
   *[failed] 删除账号后，其成员将失去该工作区。请先将其转让给他人。
}
modal-delete-account-check-button = { $id ->
    [next] 退出登录
   *[failed] 管理工作区
}
toast-delete-account-fail = 无法申请删除账号，请重试。

## 反馈

feedback-title = 发送反馈
feedback-describe-issue = 遇到了什么问题，或者缺少什么？
feedback-attach-file = 附件
feedback-screenshot = 屏幕截图
feedback-user-upload = 图片或视频
feedback-upload-notice = 可以说明问题的图片或视频
feedback-remove = 移除
feedback-notice-1 = 您的反馈将与应用日志一起发送给我们，并遵循我们的
feedback-notice-2 = 隐私政策
feedback-notice-3 = 和
feedback-notice-4 = 服务条款
feedback-notice-5 = 。
feedback-cancel = 取消
feedback-submit = 发送
feedback-without-issue-error = 请先写几句话
feedback-wait-compress = 附件还没有准备好
feedback-exceed-max-limit = 文件过大
feedback-unavailable-os = 您的系统版本不支持在此添加附件
feedback-submit-failed = 无法发送反馈

## 首页

home-back = 返回画布列表
canvas-tool = { $id ->
    [ellipse] 椭圆
    [eraser] 橡皮擦
    [insert] 插入
    [laser] 激光笔
    [shape] 形状
    [hand] 抓手
    [lasso] 套索
    [line] 线条
    [marker] 荧光笔
    [note] 便签
    [pen] 画笔
    [rectangle] 矩形
    [redo] 重做
    [select] 选择
    [text] 文本
   *[undo] 撤销
}

toolbar-open = { $id ->
    [brushes] 画笔
   *[tools] 其他工具
}
toolbar-add-pen = 添加画笔
toolbar-edit-pen = 编辑画笔
toolbar-edit-pen-action = { $id ->
    [delete] 删除此画笔
   *[close] 关闭
}
toolbar-clear-strokes = 清除笔迹
toolbar-color-item-color = 颜色
toolbar-color-item-thickness = 粗细
toolbar-pick-color = 选择颜色
toolbar-color-action = { $id ->
    [add] 添加颜色
    [delete] 删除此颜色
    [shade] 明暗
    [hue] 色相
    [red] 红
    [green] 绿
    [blue] 蓝
    [code] 颜色代码
   *[format] 格式
}
color-name = { $id ->
    [red] 红色
    [blue] 蓝色
    [violet] 蓝紫色
    [purple] 紫色
    [green] 绿色
    [lime] 青柠色
    [turquoise] 青绿色
    [yellow] 黄色
    [pink] 粉色
    [light-red] 浅红色
    [light-blue] 浅蓝色
    [light-violet] 浅蓝紫色
    [light-green] 浅绿色
    [light-yellow] 浅黄色
    [black] 黑色
    [dark-gray] 深灰色
    [gray] 灰色
    [light-gray] 浅灰色
   *[white] 白色
}
toolbar-thickness = { $id ->
    [S] 极细
    [M] 细
    [L] 中等
    [XL] 粗
   *[XXL] 极粗
}
toolbar-laser = { $id ->
    [status_red] 红色激光笔
    [status_green] 绿色激光笔
    [plim_blue] 蓝色激光笔
   *[fill_1] 激光笔
}
toolbar-line = { $id ->
    [none] 直线
    [double] 双向箭头
   *[single] 箭头
}
toolbar-shape = { $id ->
    [rectangle] 矩形
    [round_triangle] 圆角矩形
    [circle] 椭圆
    [parallelogram] 平行四边形
    [triangle] 三角形
    [trapezoid] 梯形
    [rhombus] 菱形
    [star] 星形
    [right_triangle] 直角三角形
   *[barrel] 圆柱
}

default-sign-in = 登录
trial-session = 未登录
home-top-bar-create-label = 新建画布
home-top-bar-create-more = 更多新建方式
home-top-bar-feedback = 发送反馈
home-top-bar-settings = 设置
home-top-bar-account = 您的账号
modal-personal-profile = 个人资料
modal-personal-profile-sign-out = 退出登录

team-personal-space = 个人空间
team-manage-workspace = 管理工作区
team-leave-workspace = 退出工作区

home-folders-back = 返回所有文件夹
home-folders-show = 显示文件夹与列表
home-folder-all-folder = 所有文件夹（{ $count }）
home-folder-create-folder = 新建文件夹
home-folder-no-star-info = 加星标的文件夹会显示在这里
home-folder-sign-in-title = 保存您的画布
home-folder-sign-in-info = 登录后可在所有设备上找到您的画布，用文件夹整理并与他人共享。

## 首页的画布

canvas-list-header-label = { $id ->
    [name] 名称
    [user] 成员
    [folder] 文件夹
   *[time] 最近编辑
}
home-board-grid-header-recent = 最近的画布（{ $count }）
home-board-grid-header-template = 模板（{ $count }）
home-board-grid-header-board = 画布（{ $count }）
home-board-template-filter = { $id ->
    [all] 全部
    [mine] 我的
   *[public_template] 公共
}
home-board-template-filter-with-count = { $id ->
    [mine] 我的模板（{ $count }）
    [public_template] 公共模板（{ $count }）
   *[all] 全部模板（{ $count }）
}
home-board-time-ago = { $unit ->
    [year] { $time ->
       *[other] { $time } 年前
    }
    [month] { $time ->
       *[other] { $time } 个月前
    }
    [day] { $time ->
       *[other] { $time } 天前
    }
    [hour] { $time ->
       *[other] { $time } 小时前
    }
    [minute] { $time ->
       *[other] { $time } 分钟前
    }
   *[second] 刚刚
}
home-star = 为“{ $name }”加星标
home-board-menu = “{ $name }”的更多操作
action-create-template = 新建模板
create-canvas-custom-failed = 无法新建模板，请重试
drag-board-info = { $name }
drag-boards-info = { $count ->
   *[other] { $count } 个画布
}

empty-page = { $id ->
    [title] { $type ->
        [shared] 还没有与您共享的画布
        [search] 没有与“{ $searchText }”匹配的画布
        [starred] 还没有加星标的画布
        [trash] 回收站是空的
        [folder] 此文件夹是空的
       *[workspace] 这里还没有画布
    }
   *[info] { $type ->
        [shared] 有人邀请您加入画布后，画布会显示在这里。
        [search] 请减少字数，或尝试名称中的其他部分。
        [starred] 点按画布上的星标，即可在这里快速找到它。
        [trash] 删除的内容会在这里保留一段时间，以便恢复。
        [folder] 在这里新建画布，或将其他画布拖到此文件夹上。
       *[workspace] 新建一个画布，开始绘制吧。
    }
}
home-folders-empty = 还没有文件夹
home-folders-empty-info = 将相关的画布归到一起。
home-folders-empty-guest-info = 他人与您共享的文件夹会显示在这里。
home-folders-failed = 无法加载您的文件夹
home-boards-failed-title = 无法加载您的画布
home-boards-failed-info = 请检查网络连接后重试。
home-boards-offline-title = 您处于离线状态
home-boards-offline-info = 重新连接网络后，这里的内容就会显示。
home-boards-retry = 重试

home-board-grid-dropdown-item = { $id ->
    [move] 移动画布
    [delete] 删除画布
    [remove] 放弃访问权限
    [deleteTemplate] 删除模板
    [clearTrash] 清空回收站
    [renameFolder] 重命名文件夹
    [shareFolder] 共享文件夹
    [deleteFolder] 删除文件夹
    [unstarFolder] 取消星标
    [starFolder] 为文件夹加星标
    [leaveFolder] 退出文件夹
    [list] 列表
    [grid] 网格
    [clearSearchHistory] 清除搜索记录
    [A2Z] 名称升序
    [Z2A] 名称降序
    [LASTVIEW] 最近打开优先
   *[LASTMODIFIED] 最近编辑优先
}
modal-clear-trash-title = 清空回收站？
modal-clear-trash-info = { $count ->
   *[other] 其中的 { $count } 个画布将无法恢复。
}
home-board-selecting-label = { $boardGridMode ->
    [moving] 移动画布
    [deleting] 删除画布
    [removing] 放弃画布的访问权限
    [deletingTemplates] 删除模板
   *[other] 选择画布
}
home-board-selecting-action-label = { $count ->
    [0] 未选择
   *[other] 已选择 { $count } 个
}
home-board-selecting-action-submit = { $boardGridMode ->
    [moving] 移动
    [deleting] 删除
    [removing] 放弃访问权限
    [deletingTemplates] 删除
   *[other] 完成
}
grid-board-search-layout-all-board-placeholder = 搜索所有画布和模板
grid-board-search-layout-all-template-placeholder = 搜索所有模板
grid-board-search-layout-trash-board-placeholder = 搜索回收站
home-search-forget = 删除记录“{ $keyword }”
home-search-failed = 无法搜索，请检查网络连接后重试

## 所有文件夹

home-folder-list-dropdown-item = { $id ->
    [newFolder] 新建文件夹
    [A2Z] 名称升序
    [Z2A] 名称降序
   *[LASTMODIFIED] 最近编辑优先
}
home-folder-item-dropdown-item = { $id ->
    [invite] 邀请成员
    [star] 加星标
    [unstar] 取消星标
    [rename] 重命名
    [newFolder] 新建文件夹
    [deleteFolder] 删除文件夹
   *[leaveFolder] 退出文件夹
}
home-folder-list-member-me = 仅您自己
folder-list-sort-label = { $id ->
    [name] 名称
    [member] 成员
   *[last-modify] 最近编辑
}

## Where canvases are kept

canvas-storage = 画布来源
data-source-name = { $id ->
    [plim] Plim 云端
    [local] 本设备
    [google] Google Drive
    [onedrive] OneDrive
    [box] Box
   *[dropbox] Dropbox
}
network-drive-name = { $id ->
    [google] Google Drive
    [onedrive] OneDrive
    [box] Box
   *[dropbox] Dropbox
}
left-channel-source-row-manager-source-label = 管理云盘
left-channel-drive-manager-modal-title = 云盘
left-channel-drive-manager-modal-item-connect = 连接
left-channel-drive-manager-modal-item-disconnect = 断开连接
toast-drive-set-up-failed = 无法连接云盘，请稍后重试
toast-drive-board-parted = 此画布也在其他地方被修改，您绘制的内容将保留在副本中
toast-drive-full = { $source ->
    [google] Google Drive 空间已满
    [onedrive] OneDrive 空间已满
    [dropbox] Dropbox 空间已满
   *[box] Box 空间已满
}
confirm-unsaved-board-title = 部分更改尚未保存
confirm-unsaved-board-info = 您对此画布的最新更改尚未保存到 { $appName }，稍后会继续保存。
confirm-unsaved-board-commit = 继续
toast-drive-board-failed = 无法从云盘获取更新，当前显示本设备上的内容
left-me-disconnected-success = 已断开云盘
left-me-disconnected-fail = 无法断开云盘
toast-setting-failed = 无法更改此设置

## 新建画布

create-canvas-title = 新建画布
create-canvas-tab = { $id ->
    [recent] 最近使用
    [presentations] 演示文稿
    [template] 模板
    [import_file] 来自文件
    [custom] 我的模板
   *[blank] 空白
}
create-canvas-blank = { $type ->
    [horizontal] 向右无限延伸
    [vertical] 向下无限延伸
   *[infinite] 无限画布
}
create-canvas-fixed = { $type ->
    [smartboard] 智能白板
    [desktop] 桌面
    [tablet] 平板电脑
    [mobile] 手机
    [a3] A3
    [a4] A4
    [a5] A5
    [tabloid] 小报
   *[letter] 信纸
}
create-canvas-blank-section-infinite-scroll = 单向无限延伸
create-canvas-blank-section-fixed-size = 屏幕尺寸
create-canvas-blank-section-print-size = 纸张尺寸
create-canvas-custom-empty = 您还没有自己的模板
create-canvas-custom-empty-detail = 模板是可用来创建其他画布的画布。绘制一次，即可反复使用。
create-canvas-custom-empty-create = 新建模板
create-canvas-finder-import-source = { $source ->
    [local] 此设备
    [google] Google Drive
    [dropbox] Dropbox
    [box] Box
   *[onedrive] OneDrive
}
create-canvas-search-empty-label = 未找到任何内容
create-canvas-search-empty-detail = 请尝试其他关键词或名称的一部分。
create-canvas-template-menu = “{ $name }”的更多选项
pdf-canvas-in-cloud = { $id ->
    [title] 要在云端创建画布吗？
    [info] 用 PDF 或演示文稿创建画布需要联网。文件会被上传，您可以在 Plim 云端找到该画布。
   *[confirm] 上传
}
upload-file-failed = 无法上传文件，请重试。
action-create-from-template = 使用此模板
action-create-from-template-failed = 无法使用模板创建画布，请重试。
template-create-time = 创建于 { $time }
template-preview-switch = { $id ->
    [previous] 上一个模板
   *[next] 下一个模板
}

## 要导入的文件

default-back = 返回
modal-import = { $id ->
    [All] 全部
    [FailedToOpen] 无法打开文件夹
    [FromFiles] 文件
    [FromPhotos] 照片
    [Grid] 网格
    [ImageMultiple] 选择多张图片
    [InsertTemplates] 插入
    [LastModified] 修改时间
    [List] 列表
    [MyIpad] 此设备
    [MyTemplates] 我的模板
    [Name] 名称
    [NoTemplates] 没有模板
    [PublicTemplates] 公共模板
    [SearchTemplates] 搜索模板
    [SharedAt] 共享时间
    [TemplatesInCloud] 公共模板在云端
    [Untitled] 未命名
    [UseCamera] 相机
    [DisconnectAppNote1] 您可以在
    [DisconnectAppNote2] 个人资料
   *[DisconnectAppNote3] 中断开云盘。
}
side-panel = { $id ->
    [import-panel-images] 图片
    [import-panel-files] 文件
   *[import-panel-templates] 模板
}
image-search = { $id ->
    [no-access] 您的组织已关闭图片搜索
   *[title] 图片搜索
}
request-login-modal = { $id ->
    [title] 请先登录
   *[content] 使用云盘需要账号。您绘制的内容会保留。
}
modal-import-search = { $provider ->
    [google] 搜索 Google Drive
    [dropbox] 搜索 Dropbox
    [box] 搜索 Box
   *[onedrive] 搜索 OneDrive
}
file-finder = { $id ->
    [cancel] 取消
    [create] 创建
    [drive-unavailable] 无法打开云盘，请关闭后重试。
    [empty-folder] 此文件夹为空
    [import] 导入
    [my-drive] 我的云盘
    [open-dir-failed] 无法打开云盘，请检查网络连接
    [shared-with-me] 与我共享
    [team-drive] 共享云盘
   *[view-menu] 布局与排序
}
file-finder-size-excess = 此文件过大，上限为 { $limit }。

## 画布

white-board = { $id ->
    [cannot-present-canvas] 没有网络，无法显示此画布
    [canvas-failed] 无法加载此画布
    [cannot-present-page] 没有网络，无法显示此页面
    [download-files] 正在获取文件…
    [download-files-failed] 无法获取文件
    [pdf-page-exceed] 一个画布最多 100 页
    [prepare-pdf-page] 正在添加页面…
    [quick-tip-1] 双指移动和缩放画布
    [quick-tip-2] 用套索圈住对象即可选中
    [quick-tip-3] 分享加入码，立即一起绘制
    [upload-files] 正在上传文件…
   *[upload-files-failed] 无法上传文件
}
canvas-copied = 已复制
canvas-invalid-link = 此链接无效
canvas-import-image-fail-codec = 无法读取此图片
canvas-import-image-fail-dim-gif = 此 GIF 像素过多
canvas-import-image-fail-file-size = 此图片过大
canvas-import-image-fail-file-size-gif = 此 GIF 过大
canvas-import-image-fail-mixed = 部分图片无法添加
canvas-import-image-fail-unknown = 无法添加图片
canvas-upload-image-failed = 无法上传图片
page-not-found = 此页面已不存在
toast-dropbox-restriction = Dropbox 不允许打开此文件
toast-import-failed = 无法导入文件
toast-save-image = { $id ->
    [error] 无法保存图片
    [open-settings] 设置
    [success] 图片已保存
   *[unauthorized] Plim 需要访问您的照片
}
toast-use-finger = 现在可以用手指绘制
toast-use-pencil = 正在使用触控笔绘制，手指用于移动画布

## 画布的顶部栏

default-invite = 邀请
default-join = 加入
default-resume = 继续
default-stop = 停止
default-unfollow = 取消跟随

canvas-top-bar = { $id ->
    [comments] 评论
    [comments-unread] 评论，有未读内容
    [hide-interface] 只显示画布
    [offline] 离线保存
   *[show-interface] 重新显示界面
}
topbar-safe-help-info-1 = 只有您拥有此画布
topbar-safe-help-info-2 = 它不在云端。点按“邀请”即可上传并与他人一起绘制。

dropdown-canvas-menu = { $id ->
    [clear] 清空此页
    [delete] 删除
    [export-pdf] 导出为 PDF
    [export-to-drives] 保存到云盘
    [join] 加入画布
    [new] 新建画布
    [rename] 重命名
    [secure] 转为离线
    [star] 加星标
    [template-delete] 删除
    [template-new] 用此模板新建画布
    [template-rename] 重命名
   *[unstar] 取消星标
}
help-info-secure = 仅由您自己保存

presentation = { $id ->
    [exit] 退出
    [ongoing] 正在演示
   *[start] 演示
}
presenting-user = { $location ->
    [start] { $lost ->
        [true] 您已暂停观看
        [true-short] 已暂停
       *[false] 正在观看
    }
   *[end] { $device ->
        [mobile] 手机 · 第 { $page } 页
        [pad] 平板 · 第 { $page } 页
        [plim] 白板 · 第 { $page } 页
        [web] 浏览器 · 第 { $page } 页
       *[other] 第 { $page } 页
    }
}
following-user = { $location ->
    [start] { $lost ->
        [true] 您已暂停跟随
        [true-short] 已暂停
       *[false] 正在跟随
    }
   *[end] { $device ->
        [mobile] 手机
        [pad] 平板
        [plim] 白板
        [web] 浏览器
       *[other] { "" }
    }
}
followed-by-users = { $type ->
    [presentation] { $followersCount }/{ $usersCount } 人正在观看
   *[default] { $followersCount }/{ $usersCount } 人正在跟随
}
follow-waiting = 正在等待他人跟随
toast-follow-invite = { $id ->
    [presentation] 正在演示
   *[default] 邀请所有人跟随
}
toast-stop-presentation-by-net = 无网络连接，演示已结束

## 导出画布，转为离线或在线

toast-exporting-pdf = 正在生成 PDF…
toast-export-pdf-success = PDF 已导出
toast-export-pdf-cancel = 已取消导出
toast-export-pdf-failed = 无法导出 PDF
toast-open-board-in-trash = 此画布已移至回收站。您可以查看，但不能绘制。
toast-export-deleted-board = 请先恢复画布再导出
toast-export-offline-board = 请先将画布转为在线，再保存到云盘

network-export-title = 保存到云盘
network-export-to-app-title = { $id ->
    [google] 保存到 Google Drive
    [onedrive] 保存到 OneDrive
    [box] 保存到 Box
   *[dropbox] 保存到 Dropbox
}
network-export-button = 保存
network-export-to-app-notice = { $id ->
    [google] PDF 将保存在 Google Drive的“Plim”文件夹中。
    [onedrive] PDF 将保存在 OneDrive 的“Plim”文件夹中。
    [box] PDF 将保存在 Box 的“Plim”文件夹中。
   *[dropbox] PDF 将保存在 Dropbox 的“Plim”文件夹中。
}
network-export-to-app-untitled = 未命名
network-export-to-app-file-name = { $id ->
    [edit] 修改文件名
   *[label] 文件名
}
network-export-to-app-change-file-name = 文件名不支持的字符已被替换
network-export-to-app-unsupported-character = 文件名不能包含“{ $character }”
network-export-to-app-exporting = 正在保存“{ $name }”…
network-export-to-app-export-successful = { $id ->
    [google] 已保存到 Google Drive
    [onedrive] 已保存到 OneDrive
    [box] 已保存到 Box
   *[dropbox] 已保存到 Dropbox
}
network-export-to-app-export-failed = 无法保存 PDF

canvas-menu = { $id ->
    [secure-board-modal-title] 将画布转为离线
    [secure-board-modal-notice1] 画布将从云端移到您在此选择的位置。
    [secure-board-modal-notice2] 其他人将无法再打开它，包括您曾与之共享的人。
    [secure-board-modal-notice3] 没有网络也可以继续绘制，并可随时重新转为在线。
    [secure-board-modal-destination] 保存位置
    [secure-board-modal-footer-action] 转为离线
    [secure-confirm-modal-title] 将画布转为离线？
    [secure-confirm-modal-label] 画布将从云端删除，其他人会失去访问权限。
   *[secure-confirm-modal-confirm] 转为离线
}
toast-localized = 此画布现在位于“{ $place }”
toast-localize-failed = 无法将画布转为离线，它仍在云端

share-secure-modal = { $id ->
    [title] 将画布转为在线
    [notice1] 只有您拥有此画布。要一起绘制，请先将副本放到云端。
    [notice2] 副本会在您的私人画布中打开，由您决定邀请谁。这里的画布保持不变。
    [footer-message] 您处于离线状态，请先连接网络。
    [footer-action] 转为在线
    [upload-confirm-modal-title] 将画布转为在线？
    [upload-confirm-modal-label] 将上传画布上的所有内容。在您邀请他人之前，只有您能看到。
   *[upload-confirm-modal-confirm] 转为在线
}
toast-upload-local-board-failed = 无法将画布转为在线，画布内容没有丢失

## 打开的画布上的人，以及谁在跟随谁

default-following = 正在跟随
default-joined = 已加入
default-you = 您
device-type = { $id ->
    [mobile] 手机
    [pad] 平板
    [plim] 白板
   *[web] 浏览器
}
dropdown-follow = { $id ->
    [call-all] 请所有人跟随我
    [follow] 跟随他人
    [lock-screen] 跟随者只能观看
   *[stop-call] 停止请人跟随我
}
dropdown-follow-info = { $id ->
    [page] 第 { $pageIndex } 页
    [read] 可查看
    [separator] { " · " }
    [write] 可编辑
   *[none] 无权限
}
guest-avatars = { $id ->
    [calling] { $name }，请所有人跟随
    [followed] { $name }，您正在跟随
   *[more] 还有 { $name } 人
}
modal-follow-title = 跟随他人
modal-follow-footer-info = 您会看到对方所见的内容，直到您自己绘制或移动画布。
modal-permission-required-title = 需要访问权限
modal-permission-required-info = 只有可以查看或编辑此画布的人才能使用“{ $feature }”。
toast-follow-invite-cancel = 对方已不再请人跟随
toast-following-you = 对方已经在跟随您

## 打开的画布四周的工具栏

sync-status = { $id ->
    [delayed] 正在保存…
    [disconnected] 未连接
   *[normal] 已保存
}
drive-sync-status = { $id ->
    [dirty] 尚未保存
    [failed] { $source ->
        [google] 无法保存到 Google Drive
        [onedrive] 无法保存到 OneDrive
        [dropbox] 无法保存到 Dropbox
       *[box] 无法保存到 Box
    }
    [pending] { $source ->
        [google] 正在保存到 Google Drive…
        [onedrive] 正在保存到 OneDrive…
        [dropbox] 正在保存到 Dropbox…
       *[box] 正在保存到 Box…
    }
    [full] { $source ->
        [google] Google Drive 空间已满
        [onedrive] OneDrive 空间已满
        [dropbox] Dropbox 空间已满
       *[box] Box 空间已满
    }
   *[done] { $source ->
        [google] 已保存到 Google Drive
        [onedrive] 已保存到 OneDrive
        [dropbox] 已保存到 Dropbox
       *[box] 已保存到 Box
    }
}
dropdown-canvas-setting = { $id ->
    [canvas-setting] 画布设置
    [home-setting] 设置
    [submit-feedback] 发送反馈
   *[title] 设置与反馈
}
dropdown-canvas-setting-hide-laser = 隐藏激光笔
dropdown-canvas-setting-show-laser = 显示激光笔
view-only = 仅查看
view-only-info-1 = 您可以查看，但不能绘制
view-only-info-2 = 请画布的所有者允许您编辑。
view-only-info-trash = 此画布在回收站中。恢复后即可再次编辑。
stickers-button = { $id ->
    [unread] 贴纸，有新内容
   *[read] 贴纸
}
dropdown-scale-menu = { $id ->
    [set-scale-50] 50%
    [set-scale-100] 100%
    [set-scale-200] 200%
    [set-scale-current-content] 显示全部内容
    [set-scale-current-height] 适合高度
    [set-scale-current-screen] 适合画布
   *[set-scale-current-width] 适合宽度
}
bottom-bar = { $id ->
    [new-page] 新建页面
    [next-frame] 下一个画框
    [next-page] 下一页
    [pages] 页面与图层
    [previous-frame] 上一个画框
    [previous-page] 上一页
    [zoom-in] 放大
   *[zoom-out] 缩小
}
login-bar-info-1 = 您尚未登录
login-bar-info-2 = 登录即可保存您的画布。
login-bar-button = 登录

## Comments

comment-title = 评论
comment-create = 添加评论
comment-reply = 回复
comment-link = 随所在对象移动
comment-order = 评论 { $order }
comment-mark = 标记为已解决
comment-resolved = 已解决
comment-edit = 编辑
comment-delete-comment = 删除
comment-delete-thread = 删除评论
comment-thread-edit-placeholder = 请输入内容
comment-all = 全部
comment-unread = 未读
comment-unresolved = 未解决
comment-all-comments = 所有页面
comment-all-in-canvas = 所有页面
comment-pages = 页面
comment-page = 第 { $order } 页
comment-current-page = （当前页）
comment-page-order = 第 { $page } 页
comment-reply-num = { $count ->
   *[other] { $count } 条回复
}
comment-empty = 这里还没有评论
comment-not-loaded = 评论尚未加载
comment-tap = 点按画布即可添加
comment-always-show = 始终在画布上显示评论
comment-action = { $id ->
    [menu] 此评论的更多操作
    [reopen] 重新打开
    [resolve] 标记为已解决
    [send] 发送
   *[unread] 有新回复
}
comment-page-turned = 评论发送之前，页面已切换
comment-answer-unsent = 回复发送之前，评论已被删除
comment-add-comment-failed = 无法添加评论
comment-always-show-failed = 无法更改此设置
comment-delete-comment-failed = 无法删除评论
comment-edit-comment-failed = 无法修改评论
comment-resolve-thread-failed = 无法更改评论状态

## Stickers

side-panel-failed = 无法显示此内容
sticker-panel-sticker = 贴纸
sticker-panel-all-sticker = 全部贴纸
sticker-panel-all-canvas-sticker = 所有页面
sticker-panel-page-order = 第 { $order } 页
sticker-panel-reacted = 回应了
sticker-panel-reacted-this = 作出了回应
sticker-panel-no-sticker = 还没有贴纸
sticker-panel-no-kind-sticker = 这里没有这种贴纸
sticker-panel-not-loaded = 贴纸尚未加载
sticker-panel-tap = 点按画布即可添加
sticker-panel-always-show = 始终显示贴纸
sticker-panel-delete = 删除
sticker-panel-action = { $id ->
    [less] 显示较少种类
    [menu] 此贴纸的更多操作
    [more] 显示更多种类
   *[unread] 新
}
sticker-emoji-thumbs-up = 赞
sticker-emoji-thumbs-down = 踩
sticker-emoji-clapping-hands = 鼓掌
sticker-emoji-thinking-face = 思考
sticker-emoji-heart-shaped-eyes = 喜爱
sticker-emoji-party-popper = 庆祝
sticker-add-sticker-failed = 无法添加贴纸
sticker-always-show-failed = 无法更改此设置
sticker-delete-sticker-failed = 无法删除
toast-move-failed = 无法移动
annotation-page-dropdown-current = 当前页
annotation-time-just-now = 刚刚
annotation-time-minute = 分钟前
annotation-time-minutes = 分钟前
annotation-time-hour = 小时前
annotation-time-hours = 小时前
annotation-time-day = 天前
annotation-time-days = 天前
