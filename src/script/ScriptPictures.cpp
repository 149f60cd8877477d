/*
 * Makes pictures from a fixed list of names, the finger from its own class and the others from one
 * SVG file.
 */
#include "script/ScriptPictures.h"

#include "platform/art/Art.h"
#include "ui/guide/TutorialFingerRight.h"
#include "zel/screen/ScreenResolutionUtil.h"

const QStringList& ScriptPictures::names() {
  static const QStringList all{FINGER,
                               CURTAIN,
                               "text_please_bath",
                               "text_please_equip",
                               "text_please_shop",
                               "text_please_stroke",
                               "text_please_work"};
  return all;
}

Ref<Node> ScriptPictures::create(const QString& name) {
  // The list is asked first, since the name becomes the id behind the "#"; a new name needs a
  // drawing with that id.
  if (!names().contains(name)) return nullptr;
  Ref<Node> picture = name == FINGER ? Ref<Node>(make<TutorialFingerRight>())
                                     : Art::make<Node>("script/pictures.svg#" + name);
  picture->setName(name);
  if (name == FINGER) ScreenResolutionUtil::keepToEdge(*picture, 1);  // where the bar is
  return picture;
}
