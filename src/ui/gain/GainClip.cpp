/*
 * Loads a clip, writes its value with a plus into a nested text field, and stops it on the last
 * frame so that it doesn't play again.
 */
#include "ui/gain/GainClip.h"

#include "platform/art/Art.h"
#include "platform/text/Text.h"

namespace {
// Exists for its initializer, which registers the class with Art under this name.
const bool knowsGainClip = Art::addClass<GainClip>("GainClip");
}

Ref<GainClip> GainClip::create(const char* name, int value) {
  auto clip = Art::make<GainClip>(QStringLiteral("ui/%1.svg").arg(name));
  clip->setValue(value);
  return clip;
}

void GainClip::setValue(int value) {
  find<Text>("holder._holder.tf")->setText("+" + QString::number(value));
}

void GainClip::update(double) {
  if (currentFrame() == totalFrames()) stop();
}
