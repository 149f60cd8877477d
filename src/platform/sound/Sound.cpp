/*
 * Checks sound bytes by opening them with a decoder, then keeps them packed; each play makes a
 * channel of its own.
 */
#include "platform/sound/Sound.h"

#include <QFile>

#include "platform/base/ClassInfo.h"
#include "platform/files/Assets.h"
#include "platform/sound/SoundChannel.h"
#include "platform/sound/SoundDecoder.h"

Result<Ref<Sound>> Sound::fromBytes(const QByteArray& bytes) {
  SoundDecoder decoder(bytes);
  if (!decoder.isOpen()) return Error(Error::Kind::Data, "not a sound: " + decoder.error());
  // 66,150 frames at 44,100 a second make 1500 ms.
  return make<Sound>(bytes, decoder.frames() * 1000.0 / decoder.rate());
}

Result<Ref<Sound>> Sound::fromAsset(const QString& name) {
  // The exact name goes first; otherwise "a.mp3" is looked for as "a.ogg", and "a" as "a.ogg" too.
  QString found = Assets::has(name) ? name : name.left(name.lastIndexOf('.')) + ".ogg";
  QFile file(Assets::path(found));
  if (!file.open(QIODevice::ReadOnly)) {
    return Error(Error::Kind::File, "the package has no sound " + name);
  }
  return fromBytes(file.readAll());
}

Ref<SoundChannel> Sound::play(double volume, int times, double from) {
  return make<SoundChannel>(Ref<Sound>(this), volume, times, from);
}
