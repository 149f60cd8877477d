#include "platform/sound/SoundOutput.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <QFile>
#include <QLibrary>
#include <array>
#include <thread>

#include "platform/files/Assets.h"
#include "platform/sound/SoundDecoder.h"

namespace {

constexpr int Buffers = 4;
constexpr double BufferSeconds = 0.1;
constexpr std::chrono::milliseconds Refill{30};
constexpr std::chrono::milliseconds Slide{50};  // in which a stopped voice falls silent
constexpr std::chrono::seconds Retry{20};       // to open a device, when there was none
constexpr std::chrono::seconds Rest{5};         // of silence, before the device is halted
constexpr std::chrono::seconds Farewell{1};     // in which it's to close, when the program ends
// Less than that isn't worth cutting off the beginning of an effect.
constexpr double LateMs = 250;

#ifdef Q_OS_LINUX
void ignoreComplaint(const char*, int, const char*, int, const char*, ...) {}
#endif

void setUpLibraries() {
  // Read after the player's own settings, which stay. His own file of this name has the last word.
  if (!qEnvironmentVariableIsSet("ALSOFT_CONF")) {
    qputenv("ALSOFT_CONF", QFile::encodeName(Assets::path("sound/openal.conf")));
  }
  // A machine without a sound card is nothing to complain about in the player's terminal.
  if (!qEnvironmentVariableIsSet("ALSOFT_LOGLEVEL")) qputenv("ALSOFT_LOGLEVEL", "0");
#ifdef Q_OS_LINUX
  using SetHandler = int (*)(decltype(&ignoreComplaint));
  auto set = QLibrary("asound", 2).resolve("snd_lib_error_set_handler");
  if (set) reinterpret_cast<SetHandler>(set)(&ignoreComplaint);
#endif
}

}  // namespace

struct SoundOutput::Device {
  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
  bool isHalted = false;
  Time::time_point triedAt = Time::now() - Retry;

  bool isOpen() const { return context != nullptr; }
  /// An open device mixes silence all day, and empties a phone's battery, unless it is halted.
  void halt(bool halts) {
    if (!isOpen() || halts == isHalted || !alcIsExtensionPresent(device, "ALC_SOFT_pause_device")) {
      return;
    }
    auto name = halts ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT";
    reinterpret_cast<LPALCDEVICEPAUSESOFT>(alcGetProcAddress(device, name))(device);
    isHalted = halts;
  }
  void open() {
    if (isOpen() || Time::now() - triedAt < Retry) return;
    triedAt = Time::now();
    device = alcOpenDevice(nullptr);
    context = device ? alcCreateContext(device, nullptr) : nullptr;
    if (!context || !alcMakeContextCurrent(context)) close();
  }
  void close() {
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
    context = nullptr;
    device = nullptr;
    isHalted = false;
  }
  /// Headphones were pulled out, say.
  bool isLost() const {
    ALCint connected = ALC_TRUE;
    if (alcIsExtensionPresent(device, "ALC_EXT_disconnect")) {
      alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
    }
    return !connected;
  }
};

struct SoundOutput::Voice {
  std::unique_ptr<SoundDecoder> decoder;
  float volume;
  int times;
  double played;  // ms, when it began
  Time::time_point begunAt;
  Time::time_point endsAt = Time::time_point::max();  // when it was stopped

  ALuint source = 0;  // 0 until there is a device
  std::array<ALuint, Buffers> buffers{};
  std::int64_t frame = 0;
  std::int64_t framesLeft = 0;
  bool slides = false;  // in, since a wave that begins in its middle clicks

  /// Finds where it should stand now. False when nothing of it is left to be heard.
  bool findPlace() {
    double late = std::chrono::duration<double, std::milli>(Time::now() - begunAt).count();
    double now = played + (late > LateMs ? late : 0);
    std::int64_t past = std::llround(now * decoder->rate() / 1000);
    framesLeft = decoder->frames() * times - past;
    frame = past % decoder->frames();
    return framesLeft > 0;
  }

  bool begin() {
    decoder->seek(frame);
    alGetError();
    alGenSources(1, &source);
    alGenBuffers(Buffers, buffers.data());
    if (alGetError() != AL_NO_ERROR) return false;
    alSourcef(source, AL_GAIN, volume);
    slides = frame != 0 || times > 1;  // the end of a loop rings on in its beginning
    for (ALuint buffer : buffers) fill(buffer);
    alSourcePlay(source);
    return true;
  }

  void fill(ALuint buffer) {
    int size = std::min<std::int64_t>(decoder->rate() * BufferSeconds, framesLeft);
    if (size == 0) return;
    std::vector<std::int16_t> stereo(2 * static_cast<size_t>(size));
    for (int done = 0; done < size;) {
      int part = std::min<std::int64_t>(size - done, decoder->frames() - frame);
      decoder->read(&stereo[2 * static_cast<size_t>(done)], part);
      done += part;
      frame += part;
      if (frame == decoder->frames()) decoder->seek(frame = 0);
    }
    if (std::exchange(slides, false)) {
      int slide = std::min(size, decoder->rate() / 100);
      for (int i = 0; i < 2 * slide; ++i) stereo[i] = stereo[i] * (i / 2) / slide;
    }
    framesLeft -= size;
    alBufferData(buffer, AL_FORMAT_STEREO16, stereo.data(), 4 * size, decoder->rate());
    alSourceQueueBuffers(source, 1, &buffer);
  }

  /// False when its last sound has left the device.
  bool refill() {
    ALint done = 0, queued = 0, state = 0;
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &done);
    for (; done > 0; --done) {
      ALuint buffer = 0;
      alSourceUnqueueBuffers(source, 1, &buffer);
      fill(buffer);
    }
    alGetSourcei(source, AL_BUFFERS_QUEUED, &queued);
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    if (queued > 0 && state != AL_PLAYING) alSourcePlay(source);  // the machine was too busy
    return queued > 0;
  }

  void end() {
    if (source == 0) return;
    alDeleteSources(1, &source);
    alDeleteBuffers(Buffers, buffers.data());
    source = 0;
  }
};

SoundOutput& SoundOutput::get() {
  // Never deleted, since its thread may outlast the program's last step.
  static auto* output = new SoundOutput;
  return *output;
}

SoundOutput::SoundOutput() : device_(std::make_unique<Device>()) {
  setUpLibraries();
  std::thread([this] { run(); }).detach();
  std::atexit([] { get().end(); });
}

void SoundOutput::end() {
  tell([this] { ends_ = true; });
  ended_.get_future().wait_for(Farewell);
}

void SoundOutput::tell(std::function<void()> order) {
  {
    std::lock_guard lock(mutex_);
    orders_.push_back(std::move(order));
  }
  told_.notify_one();
}

int SoundOutput::start(const QByteArray& sound, double volume, int times, double played) {
  int voice = ++lastVoice_;
  tell([=, this, begunAt = Time::now()] {
    Voice made{std::make_unique<SoundDecoder>(sound), static_cast<float>(volume), times, played,
               begunAt};
    if (made.decoder->isOpen()) voices_.emplace(voice, std::move(made));
  });
  return voice;
}

void SoundOutput::setVolume(int voice, double volume) {
  tell([=, this] {
    auto at = voices_.find(voice);
    if (at == voices_.end()) return;
    at->second.volume = static_cast<float>(volume);
    if (at->second.source != 0) alSourcef(at->second.source, AL_GAIN, at->second.volume);
  });
}

void SoundOutput::stop(int voice) {
  tell([=, this] {
    auto at = voices_.find(voice);
    if (at == voices_.end()) return;
    // A wave that is cut clicks. The device slides to silence, and the voice ends a little later.
    if (at->second.source != 0) alSourcef(at->second.source, AL_GAIN, 0);
    at->second.endsAt = Time::now() + Slide;
  });
}

void SoundOutput::run() {
  while (!ends_) {
    auto orders = nextOrders();
    device_->halt(orders.empty() && voices_.empty());
    for (const auto& order : orders) order();
    if (device_->isOpen() && device_->isLost()) {
      for (auto& [id, voice] : voices_) voice.end();
      device_->close();
    }
    if (!voices_.empty()) device_->open();
    for (auto at = voices_.begin(); at != voices_.end();) {
      if (goOn(at->second)) {
        ++at;
      } else {
        at->second.end();
        at = voices_.erase(at);
      }
    }
  }
  for (auto& [id, voice] : voices_) voice.end();
  device_->close();
  ended_.set_value();
}

bool SoundOutput::goOn(Voice& voice) {
  if (Time::now() >= voice.endsAt) return false;
  if (voice.source != 0) return voice.refill();
  return voice.findPlace() && (!device_->isOpen() || voice.begin());
}

std::vector<std::function<void()>> SoundOutput::nextOrders() {
  std::unique_lock lock(mutex_);
  auto isTold = [this] { return !orders_.empty(); };
  if (!voices_.empty()) {
    told_.wait_for(lock, std::chrono::milliseconds(device_->isOpen() ? Refill : Retry), isTold);
  } else if (device_->isOpen() && !device_->isHalted) {
    told_.wait_for(lock, Rest, isTold);
  } else {
    told_.wait(lock, isTold);
  }
  return std::exchange(orders_, {});
}
