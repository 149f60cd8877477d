#pragma once

#include <QByteArray>
#include <chrono>
#include <condition_variable>
#include <functional>
#include <future>
#include <map>
#include <memory>
#include <mutex>
#include <vector>

/// The loudspeaker: unpacks what sounds and hands it to the sound device, on a thread of its own
/// that begins with the first sound. The device may take long to open, be missing, or go and come
/// back; a voice always stands where it would stand had it been there from the start. A sound
/// server that has stopped answering may keep the thread for good, and nobody waits for that.
class SoundOutput {
 public:
  static SoundOutput& get();

  /// Begins a voice that is that many milliseconds into its so many times through the sound.
  int start(const QByteArray& sound, double volume, int times, double played);
  void setVolume(int voice, double volume);
  void stop(int voice);

 private:
  using Time = std::chrono::steady_clock;
  struct Voice;
  struct Device;

  SoundOutput();
  void tell(std::function<void()> order);
  void run();
  void end();
  std::vector<std::function<void()>> nextOrders();
  bool goOn(Voice& voice);

  // The game's side.
  int lastVoice_ = 0;
  std::mutex mutex_;
  std::condition_variable told_;
  std::vector<std::function<void()>> orders_;

  // The thread's side.
  bool ends_ = false;
  std::promise<void> ended_;
  std::map<int, Voice> voices_;
  std::unique_ptr<Device> device_;
};
