const tips: Record<string, [heading: string, reason: string]> = {
  CAMERA: [
    '拍摄照片/视频权限说明',
    '相机功能需要授权后可正常使用，用于拍摄照片、录制视频、扫一扫等场景',
  ],
  WRITE_EXTERNAL_STORAGE: [
    '存储权限说明',
    '本地存储功能需要授权后可正常使用，用于在添加、制作、分发、下载、上传图片/视频等场景读取/写入相册和文件内容',
  ],
  RECORD_AUDIO: ['麦克风权限说明', '麦克风功能需要授权后可正常使用，用于在拍摄视频或通讯场景'],
}

const element = (style: string, ...content: (string | Node)[]) => {
  const box = document.createElement('div')
  box.style.cssText = style
  box.append(...content)
  return box
}

/** Says at the top of the screen why the system asks; answers what takes it away again. */
export function showPermissionTips(names: string[]): () => void {
  const cards = names
    .map((name) => tips[name])
    .filter((tip) => tip !== undefined)
    .map(([heading, reason]) =>
      element(
        'margin-bottom:8px;padding:12px 16px;border-radius:12px;background:#fff;box-shadow:0 2px 12px #0003',
        element('margin-bottom:4px;font-weight:700', heading),
        element('font-size:12px;color:#999', reason),
      ),
    )
  const box = element(
    'position:fixed;z-index:9999;top:calc(var(--status-bar) + 12px);left:12px;right:12px;font-size:14px',
    ...cards,
  )
  document.body.append(box)
  return () => box.remove()
}
