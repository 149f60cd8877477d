#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <QDir>
#include <QTemporaryDir>
#include <chrono>
#include <thread>

#include "platform/base/ClassInfo.h"
#include "platform/driver/Driver.h"
#include "platform/files/Assets.h"
#include "platform/sound/SoundChannel.h"
#include "platform/sound/SoundDecoder.h"

namespace {

/// A WAV file of one channel that holds a tone of 100 full waves a second. It begins at its
/// loudest, as a loop does in which the end still rings.
QByteArray tone(double seconds) {
  constexpr int Rate = 22050;
  int frames = static_cast<int>(seconds * Rate);
  QByteArray wav("RIFF....WAVEfmt ");
  auto add = [&](std::uint32_t number, int bytes) {
    wav.append(reinterpret_cast<const char*>(&number), bytes);
  };
  add(16, 4);
  add(1, 2);
  add(1, 2);
  add(Rate, 4);
  add(2 * Rate, 4);
  add(2, 2);
  add(16, 2);
  wav.append("data");
  add(2 * frames, 4);
  for (int i = 0; i < frames; ++i) add(std::lround(12'000 * std::cos(i * 200 * M_PI / Rate)), 2);
  std::uint32_t size = wav.size() - 8;
  std::memcpy(wav.data() + 4, &size, 4);
  return wav;
}

TEST(Sound, FollowsTheClockWithoutADevice) {
  Driver driver;
  auto sound = *Sound::fromBytes(tone(0.5));
  EXPECT_DOUBLE_EQ(sound->length(), 500);
  auto listener = make<Object>();
  std::vector<QString> ends;
  auto play = [&](const char* name, int times, double from) {
    auto channel = sound->play(1, times, from);
    channel->sigComplete.add(listener.get(), [&ends, name] { ends.push_back(name); });
    return channel;
  };
  auto thrice = play("thrice", 3, 200);
  auto once = play("once", 1, 0);
  auto stopped = play("stopped", 1, 0);
  auto endless = play("endless", Sound::Endless, 0);
  driver.run(0.4);
  EXPECT_NEAR(thrice->position(), 100, 0.01);
  EXPECT_NEAR(once->position(), 400, 0.01);
  stopped->stop();
  driver.run(0.2);
  EXPECT_NEAR(stopped->position(), 400, 0.01);
  EXPECT_EQ(ends, std::vector<QString>({"once"}));
  EXPECT_FALSE(once->isPlaying());
  driver.run(0.71);
  EXPECT_EQ(ends, std::vector<QString>({"once", "thrice"}));
  driver.run(24 * 3600);
  EXPECT_TRUE(endless->isPlaying());
  EXPECT_NEAR(endless->position(), 310, 0.1);
}

TEST(Sound, RefusesDamagedBytes) {
  QByteArray music = Assets::read("sound/se/sys_lvup.ogg");
  EXPECT_FALSE(Sound::fromBytes({}));
  EXPECT_FALSE(Sound::fromBytes("<html>Please log in</html>"));
  EXPECT_FALSE(Sound::fromBytes(music.left(2000)));
  EXPECT_FALSE(Sound::fromBytes(tone(0)));
  EXPECT_FALSE(Sound::fromAsset("sound/se/unknown.mp3"));
  EXPECT_FALSE(Sound::fromAsset("sound"));
  EXPECT_FALSE(Sound::fromAsset("../CMakeLists.txt"));
  // What is damaged further on may open, and is silent there.
  unsigned random = 1;
  for (int round = 0; round < 60; ++round) {
    QByteArray bent = music.left(music.size() - round * 200);
    for (int i = 0; i < 20; ++i) {
      random = random * 1664525 + 1013904223;
      bent[static_cast<int>(random >> 8) % bent.size()] = static_cast<char>(random);
    }
    SoundDecoder decoder(bent);
    if (!decoder.isOpen()) continue;
    std::vector<std::int16_t> stereo(2 * 44100);
    for (int i = 0; i < 6; ++i) decoder.read(stereo.data(), 44100);
  }
}

/// The left channel of what the sound device has written so far, in 16 bits.
std::vector<int> waveIn(const QString& path, int& rate) {
  QFile file(path);
  QByteArray wav = file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
  // The device has not been closed, so that the file's header knows no length yet.
  qsizetype data = wav.indexOf("data");
  if (data < 0) return {};
  int channels = wav[22];
  std::memcpy(&rate, wav.constData() + 24, 4);
  std::vector<int> wave;
  for (qsizetype at = data + 8; at + 1 < wav.size(); at += 2 * channels) {
    std::int16_t sample = 0;
    std::memcpy(&sample, wav.constData() + at, 2);
    wave.push_back(sample);
  }
  return wave;
}

/// The sound device writes what is heard into that file, at the pace at which it sounds.
void writeSoundTo(const QString& path) {
  QString settings = path + ".conf";
  QFile file(settings);
  ASSERT_TRUE(file.open(QIODevice::WriteOnly));
  file.write("[general]\ndrivers=wave\nsample-type=int16\n[wave]\nfile=" + path.toUtf8() + "\n");
  qputenv("ALSOFT_CONF", settings.toUtf8());
}

/// The sound device writes a file here, and keeps real time. A busy machine may be late with more
/// sound, so the seams are looked at in what is handed over before it begins, which is 0.4 seconds.
TEST(Sound, SoundsWithoutAGap) {
  QTemporaryDir folder;
  QString heard = folder.filePath("heard.wav");
  writeSoundTo(heard);
  auto muted = (*Sound::fromBytes(tone(0.05)))->play(0, Sound::Endless);
  std::this_thread::sleep_for(std::chrono::milliseconds(100));
  EXPECT_FALSE(QFile::exists(heard));
  muted->setVolume(0.5);
  int rate = 0;
  std::vector<int> wave;
  auto isHeard = [](int sample) { return std::abs(sample) > 1000; };
  auto goesOn = [&] { return std::ranges::count_if(wave, isHeard) > 0.6 * rate; };
  for (int i = 0; i < 300 && !goesOn(); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    wave = waveIn(heard, rate);
  }
  muted->stop();
  ASSERT_TRUE(goesOn());

  constexpr double Seconds = 0.35;
  auto first = std::ranges::find_if(wave, isHeard);
  int loudest = 0, rises = 0, step = 0;
  for (auto at = first + 1; at != first + std::lround(Seconds * rate); ++at) {
    loudest = std::max(loudest, std::abs(*at));
    step = std::max(step, std::abs(at[0] - at[-1]));
    rises += at[-1] < 0 && at[0] >= 0;
  }
  EXPECT_NEAR(loudest, 6000, 600);
  EXPECT_NEAR(rises, Seconds * 100, 1);
  const double Smooth = 2 * 6000 * 200 * M_PI / rate;
  EXPECT_LT(step, Smooth);

  // A loop that begins at its beginning has no wave before it, and doesn't click either.
  std::this_thread::sleep_for(std::chrono::milliseconds(300));
  size_t silent = waveIn(heard, rate).size();
  auto fresh = (*Sound::fromBytes(tone(0.05)))->play(0.5, Sound::Endless);
  auto start = wave.end();
  for (int i = 0; i < 300 && start == wave.end(); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    wave = waveIn(heard, rate);
    start = std::find_if(wave.begin() + silent, wave.end(), isHeard);
  }
  fresh->stop();
  ASSERT_NE(start, wave.end());
  EXPECT_LT(std::abs(start[0] - start[-1]), Smooth);
}

/// The device writes into a pipe that nobody empties, so it stands still like a sound server that
/// has stopped answering, and can't be halted after the first sound.
TEST(Sound, ADeviceThatStandsStillHoldsUpNeitherTheGameNorItsEnd) {
  QTemporaryDir folder;
  QString pipe = folder.filePath("pipe");
  ASSERT_EQ(::mkfifo(qPrintable(pipe), 0600), 0);
  ASSERT_NE(::open(qPrintable(pipe), O_RDONLY | O_NONBLOCK), -1);
  writeSoundTo(pipe);
  auto play = [] {
    std::atexit([] { ::_exit(0); });  // next, the last of the file would be written into the pipe
    auto sound = *Sound::fromBytes(tone(0.05));
    sound->play(0.5);
    std::this_thread::sleep_for(std::chrono::seconds(7));
    sound->play(0.5);
    std::exit(0);
  };
  EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
}

/// How much a phone's small loudspeaker gives of a sound's loudest moment; it has no low notes.
double loudestOnPhone(const std::vector<std::int16_t>& stereo, int rate) {
  double low[4] = {}, power = 0, loudest = 0;
  for (size_t i = 0; i < stereo.size(); i += 2) {
    double wave = stereo[i];
    for (double& below : low) {
      below += (wave - below) * 450 * 2 * M_PI / rate;
      wave -= below;
    }
    power += (wave * wave - power) / (0.2 * rate);
    loudest = std::max(loudest, power);
  }
  return std::sqrt(loudest);
}

TEST(Sound, ThePackagesSoundsAreFit) {
  QDir effects(Assets::path("sound/se")), music(Assets::path("sound/bgm"));
  auto check = [](const QString& name, double longest) {
    SoundDecoder decoder(Assets::read(name));
    ASSERT_TRUE(decoder.isOpen()) << qPrintable(name);
    EXPECT_LT(decoder.frames() / decoder.rate(), longest) << qPrintable(name);
    std::vector<std::int16_t> stereo(2 * decoder.frames());
    decoder.read(stereo.data(), decoder.frames());
    int loudest = 0;
    for (int sample : stereo) loudest = std::max(loudest, std::abs(sample));
    EXPECT_GT(loudest, 3000) << qPrintable(name);
    EXPECT_LT(loudest, 32'000) << qPrintable(name);
    EXPECT_GT(loudestOnPhone(stereo, decoder.rate()), 450) << qPrintable(name);
  };
  for (const QString& name : effects.entryList(QDir::Files)) check("sound/se/" + name, 6);
  check("sound/bgm/pomul_theme.ogg", 120);
  qint64 size = 0;
  for (const QDir& folder : {effects, music}) {
    for (const QFileInfo& file : folder.entryInfoList(QDir::Files)) size += file.size();
  }
  EXPECT_LT(size, 6'000'000);  // ten seconds of a slow phone's download
  EXPECT_TRUE(Sound::fromAsset("sound/se/sys_money.mp3"));
}

}  // namespace
