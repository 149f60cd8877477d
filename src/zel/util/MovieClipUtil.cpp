#include "zel/util/MovieClipUtil.h"

#include "zel/util/DisplayObjectContainerUtil.h"

std::vector<Ref<Clip>> MovieClipUtil::getChildrenMC(const Clip& clip) {
  auto direct = DisplayObjectContainerUtil::getAllChildren<Clip>(clip);
  auto all = direct;
  for (const Ref<Clip>& child : direct) {
    auto inner = getChildrenMC(*child);
    all.insert(all.end(), inner.begin(), inner.end());
  }
  return all;
}

int MovieClipUtil::getFrameNumberByLabel(Clip& clip, const QString& label) {
  if (!clip.hasLabel(label)) return -1;
  clip.gotoAndStop(label);
  return clip.currentFrame();
}

void MovieClipUtil::nextFrameWithLoop(Clip& clip) {
  clip.gotoAndStop(clip.currentFrame() == clip.totalFrames() ? 1 : clip.currentFrame() + 1);
}

void MovieClipUtil::playAllMovieClips(Clip& clip) {
  clip.play();
  for (const Ref<Clip>& inner : getChildrenMC(clip)) inner->play();
}
void MovieClipUtil::stopAllMovieClips(Clip& clip) {
  clip.stop();
  for (const Ref<Clip>& inner : getChildrenMC(clip)) inner->stop();
}

void MovieClipUtil::dumpName(const std::vector<Ref<Clip>>& clips) {
  QString names;
  for (const Ref<Clip>& clip : clips) names += clip->name() + ",";
  qDebug().noquote() << names;
}
