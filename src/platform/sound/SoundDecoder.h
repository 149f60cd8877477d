#pragma once

#include <QByteArray>
#include <QString>
#include <cstdint>
#include <vector>

struct sf_private_tag;

/// Unpacks sound bytes into 16-bit stereo, from any place on. One thread at a time may use it.
class SoundDecoder {
 public:
  explicit SoundDecoder(const QByteArray& bytes);
  ~SoundDecoder();
  SoundDecoder(const SoundDecoder&) = delete;
  SoundDecoder& operator=(const SoundDecoder&) = delete;

  /// False when the bytes are no sound, or hold nothing that can be heard.
  bool isOpen() const { return frames_ > 0; }
  const QString& error() const { return error_; }
  int rate() const { return rate_; }  // frames a second
  std::int64_t frames() const { return frames_; }

  void seek(std::int64_t frame);
  /// Fills in that many frames; silence where the bytes are damaged or cut.
  void read(std::int16_t* stereo, int frames);

 private:
  struct Bytes;
  std::unique_ptr<Bytes> bytes_;
  sf_private_tag* file_ = nullptr;
  int rate_ = 0;
  int channels_ = 0;
  std::int64_t frames_ = 0;
  QString error_;
  std::vector<float> unpacked_;
};
