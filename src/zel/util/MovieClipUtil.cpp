/*
 * Finds the clips nested in a clip, and plays, stops or steps them. The search sees through plain
 * groups and goes on inside each clip it finds, while `setPlaying` enters containers of all kinds.
 */
#include "zel/util/MovieClipUtil.h"

#include "platform/art/StretchedArt.h"
#include "platform/clip/Loader.h"

namespace {

/// What is a group in an art file, be it one that has a clip path or stretches.
bool isGroup(Node& node) {
  if (!node.asContainer() || dynamic_cast<Loader*>(&node)) return false;
  // The class must be exactly `Container`; a subclass counts if it has a mask or stretches.
  return &node.classInfo() == &classOf<Container>() || node.mask() ||
         dynamic_cast<StretchedArt*>(&node);
}

void addOwnClips(const Container& container, std::vector<Ref<Clip>>& clips) {
  for (const Ref<Node>& child : container.children()) {
    if (auto clip = child.as<Clip>()) {
      // The search doesn't enter the clip; `getChildrenMC` does that afterwards.
      clips.push_back(clip);
    } else if (isGroup(*child)) {
      addOwnClips(*child->asContainer(), clips);
    }
  }
}

}  // namespace

std::vector<Ref<Clip>> MovieClipUtil::getChildrenMC(const Clip& clip) {
  std::vector<Ref<Clip>> direct;
  addOwnClips(clip, direct);
  // Direct clips come first: with A holding A1 beside B, the result is A, B, A1.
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
  // Frames count from 1: of three, 2 leads to 3 and 3 back to 1.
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

void MovieClipUtil::setPlaying(Node& node, bool playing) {
  // Stops descending at a clip and leaves what is inside to `playAll` or `stopAll`.
  if (auto* clip = dynamic_cast<Clip*>(&node)) return playing ? clip->playAll() : clip->stopAll();
  if (Container* container = node.asContainer()) {
    for (const Ref<Node>& child : container->children()) setPlaying(*child, playing);
  }
}
