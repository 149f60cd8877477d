#pragma once

#include <QByteArray>

#include "platform/base/Object.h"
#include "platform/base/Result.h"

class SoundChannel;

/// A piece of music or an effect that can be played any number of times, also at once. It keeps the
/// packed bytes; they are unpacked on another thread while they sound, so that long music starts at
/// once and takes little memory.
class Sound : public Object {
 public:
  /// Music that goes on until it is stopped plays that often.
  static constexpr int Endless = 2'147'483'647;

  /// From MP3, Ogg Vorbis or WAV, whatever it is called. An error when it is none of these.
  static Result<Ref<Sound>> fromBytes(const QByteArray& bytes);
  /// From the package, such as "sound/se/sys_select.mp3". The game's data name all sounds as MP3;
  /// those of the package are Ogg files, and are found by these names too.
  static Result<Ref<Sound>> fromAsset(const QString& name);

  Sound(QByteArray bytes, double length) : bytes_(std::move(bytes)), length_(length) {}

  double length() const { return length_; }  // ms
  const QByteArray& bytes() const { return bytes_; }

  /// Plays it so many times without a gap, the first time from that position in milliseconds.
  /// It sounds until it ends or is stopped, whether or not the channel is kept.
  Ref<SoundChannel> play(double volume = 1, int times = 1, double from = 0);

 private:
  QByteArray bytes_;
  double length_;
};
