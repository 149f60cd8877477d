/*
 * Lets libsndfile read packed sound from memory and turns its float samples into 16-bit stereo.
 * The constructor opens the bytes and tries them out, and sets frames_ last, so isOpen is true
 * only if every check has passed. From then on seek and read share one position in the file.
 */
#include "platform/sound/SoundDecoder.h"

#include <sndfile.h>

#include <cstring>

// What libsndfile sees as a file; self is the pointer given to sf_open_virtual. It must stay in
// place until sf_close.
struct SoundDecoder::Bytes {
  QByteArray all;
  sf_count_t at = 0;

  static Bytes& of(void* self) { return *static_cast<Bytes*>(self); }
  static sf_count_t length(void* self) { return of(self).all.size(); }
  static sf_count_t tell(void* self) { return of(self).at; }
  static sf_count_t seek(sf_count_t offset, int whence, void* self) {
    Bytes& bytes = of(self);
    sf_count_t base = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? bytes.at : bytes.all.size();
    // The end itself is a valid place; beyond it, at stays as it was.
    if (base + offset < 0 || base + offset > bytes.all.size()) return -1;
    return bytes.at = base + offset;
  }
  static sf_count_t read(void* into, sf_count_t count, void* self) {
    Bytes& bytes = of(self);
    // With 10 bytes left, a request for 64 gets 10, and the next one 0.
    count = std::clamp<sf_count_t>(count, 0, bytes.all.size() - bytes.at);
    std::memcpy(into, bytes.all.constData() + bytes.at, count);
    bytes.at += count;
    return count;
  }
  static sf_count_t write(const void*, sf_count_t, void*) { return 0; }
};

SoundDecoder::SoundDecoder(const QByteArray& bytes)
    : bytes_(std::make_unique<Bytes>(Bytes{.all = bytes})) {
  SF_VIRTUAL_IO io{Bytes::length, Bytes::seek, Bytes::read, Bytes::write, Bytes::tell};
  SF_INFO info{};
  file_ = sf_open_virtual(&io, SFM_READ, &info, bytes_.get());
  error_ = QString::fromUtf8(sf_strerror(file_));
  bool usable = file_ && info.samplerate >= 4000 && info.samplerate <= 192'000 &&
                info.channels >= 1 && info.frames > 0;
  if (!usable) return;
  rate_ = info.samplerate;
  channels_ = info.channels;
  unpacked_.resize(channels_);
  // A header can be fine with nothing readable behind it, so one frame is unpacked as a trial
  // before going back to the start.
  if (sf_readf_float(file_, unpacked_.data(), 1) != 1) return;
  sf_seek(file_, 0, SEEK_SET);
  frames_ = info.frames;
}

SoundDecoder::~SoundDecoder() {
  if (file_) sf_close(file_);
}

void SoundDecoder::seek(std::int64_t frame) {
  sf_seek(file_, frame, SEEK_SET);
}

void SoundDecoder::read(std::int16_t* stereo, int frames) {
  unpacked_.resize(static_cast<size_t>(frames) * channels_);
  int count = std::max<int>(sf_readf_float(file_, unpacked_.data(), frames), 0);
  // Mono goes to both sides; of more than two channels the first two are heard.
  int right = channels_ > 1 ? 1 : 0;
  for (int i = 0; i < count; ++i) {
    const float* frame = &unpacked_[static_cast<size_t>(i) * channels_];
    for (float sample : {frame[0], frame[right]}) {
      // Written so that a broken file's "not a number" ends as silence.
      float loud = sample * 32767.0f;
      *stereo++ = loud >= -32767.0f ? static_cast<std::int16_t>(std::min(loud, 32767.0f))
                                    : (loud < 0 ? -32767 : 0);
    }
  }
  // stereo now points behind the last sample written: with 600 of 1000 frames read, 800 samples
  // are left to silence.
  std::fill_n(stereo, 2 * (frames - count), 0);
}
