// Turns the scores of a folder "scores" into the sounds beside it. Start it with ./tools/compose.
//
//     == bgm/pomul_theme          begins a sound: the file's name without its ending
//     tempo 92                    beats a minute; 120 unless given
//     loop 96                     beats; what still rings at the end is heard at the beginning
//     echo .2                     how much of a small room is heard
//     level .15                   how loud an effect's loudest tenth of a second is, of 1
//     ring .5                     how long struck notes ring, of their usual time
//     voice song box volume .8 pan .2 steps 2     a line of music: its instrument, 2 notes a beat
//     song: e5 - g5 - | c6+e6 . a4~c5 d5*.5       hold, chord, rest, slide, softer note
//     chords 4 c am f g7          the harmony, with so many beats for each: also "dm7", "fM7",
//     "bdim" voice harp pluck octave 3   where a voice that follows the chords has their roots
//     follow harp 1 5 3+8 .       one figure, over and over, of the steps 1 3 5 7 8 10 12 of each
//     chord; "1+3+5" is turned so that the hand hardly moves from chord to chord
//     form 16 ab ab cd ab         in place of "loop": the order in which its parts, 16 beats each,
//     are played; a is the first that is written
//     voice drum skin joins 3 rests cd    is silent until the third part played, and in c and d
//
// A line of a name without "voice" is played by the instrument of that name, 8 notes a second.
// Later lines of a voice go on where its last one ended. "#" begins a remark, "|" is for the eye.

#include <sndfile.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <random>
#include <span>
#include <sstream>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace {

constexpr int Rate = 44100;
constexpr double Turn = 2 * M_PI;
constexpr double MusicLevel = .121;  // -16 LUFS, so that the effects stand out

struct Partial {
  double ratio, loudness, ring;  // ring: seconds until a third is left, at 440 Hz
};

struct Instrument {
  std::vector<Partial> partials;
  double attack;  // seconds
  bool held;      // sounds as long as the note is written, then fades in `release`
  double release = 0.1;
  double vibrato = 0;
  double noise = 0;  // part of breath instead of tone
  double drop = 0;   // how much too high the first instant is, as a struck skin
};

const std::map<std::string, Instrument> instruments = {
    // The short, high partials of struck and plucked ones are their hammers.
    {"box",
     {{{1, 1, 1.1}, {2, .3, .6}, {3, .2, .35}, {5.4, .16, .12}, {11, .1, .03}}, .003, false}},
    {"bell", {{{1, 1, .7}, {2.76, .3, .3}, {5.4, .12, .1}}, .002, false}},
    {"vibes", {{{1, 1, 1.2}, {4, .22, .25}, {10, .04, .04}}, .004, false}},
    {"wood", {{{1, 1, .18}, {3.9, .3, .06}, {9.2, .1, .025}}, .002, false}},
    {"skin", {{{1, 1, .07}, {1.6, .3, .04}}, .002, false, .1, 0, 0, .8}},
    // An ear adds the root from the others, where a small loudspeaker leaves it out.
    {"bass",
     {{{1, 1, 2.5}, {2, .6, 1.2}, {3, .4, .7}, {4, .25, .4}, {5, .15, .25}}, .012, true, .12}},
    {"pad", {{{1, 1, 9}, {1.004, .8, 9}, {2, .15, 9}, {3, .04, 9}}, .25, true, .6}},
    {"chirp", {{{1, 1, 9}, {2, .3, 9}, {3, .12, 9}, {4, .04, 9}}, .015, true, .05, .012}},
    {"flute", {{{1, 1, 9}, {2, .3, 9}, {3, .16, 9}, {4, .06, 9}}, .05, true, .12, .005}},
    {"reed", {{{1, 1, 9}, {1.005, .7, 9}, {2, .4, 9}, {3, .45, 9}, {5, .15, 9}}, .03, true, .07}},
    {"brass",
     {{{1, 1, 3}, {2, .7, 2}, {3, .45, 1.2}, {4, .25, .8}, {5, .1, .5}}, .035, true, .08, .003}},
    {"bow", {{{1, 1, 9}, {2, .45, 9}, {3, .25, 9}, {4, .12, 9}, {5, .06, 9}}, .1, true, .25, .006}},
    {"pluck",
     {{{1, 1, .5}, {2, .55, .3}, {3, .35, .18}, {4, .2, .1}, {6, .08, .05}, {11, .05, .02}},
      .002,
      false}},
    {"piano",
     {{{1, 1, 1.2}, {2.002, .4, .7}, {3.006, .16, .4}, {4.01, .08, .2}, {9.3, .06, .03}},
      .004,
      true,
      .2}},
    {"breath", {{{1, 1, 9}}, .03, true, .08, 0, 1}},
};

struct Note {
  double from, to, start, length, loudness, pan;  // Hz, Hz, s, s
  const Instrument* instrument;
  double joins;  // the part played from which on it is heard
};

struct Voice {
  const Instrument* instrument = nullptr;
  double volume = 1, pan = 0, steps = 0, octave = 3, joins = 1, at = 0;  // at: s
  std::string rests;
  std::vector<double> hand;  // Hz, where its first chord of steps lies
  double middle = 0;         // octaves, around which it has played of late
};

struct Chord {
  double until;                     // beats
  int root, third, fifth, seventh;  // half tones: the root above c, the others above the root
};

struct Piece {
  std::string name;
  double tempo = 120, loop = 0, echo = .12, level = .15, ring = 1, part = 0;
  std::string form;
  std::map<std::string, Voice> voices;
  std::vector<Chord> chords;
  std::vector<Note> notes;
};

using Samples = std::array<std::vector<float>, 2>;

double pitch(const std::string& name) {
  static const std::string letters = "c d ef g a b";
  size_t letter = letters.find(name.at(0));
  bool sharp = name.size() == 3 && name[1] == '#';
  int octave = name.back() - '0';
  if (letter == std::string::npos || name[0] == ' ' || name.size() != (sharp ? 3u : 2u) ||
      octave < 0 || octave > 9) {
    throw std::runtime_error("no note: " + name);
  }
  return 440 * std::pow(2, (static_cast<int>(letter) + sharp - 9) / 12.0 + octave - 4);
}

void addChords(Piece& piece, std::istream& line) {
  static const std::map<std::string, std::array<int, 3>> kinds = {
      {"", {4, 7, 12}},   {"m", {3, 7, 12}},  {"7", {4, 7, 10}},
      {"m7", {3, 7, 10}}, {"M7", {4, 7, 11}}, {"dim", {3, 6, 9}}};
  double beats = 0;
  line >> beats;
  for (std::string word; line >> word;) {
    if (word == "|") continue;
    std::string root = word.substr(0, word.size() > 1 && word[1] == '#' ? 2 : 1);
    auto [third, fifth, seventh] = kinds.at(word.substr(root.size()));
    double until = beats + (piece.chords.empty() ? 0 : piece.chords.back().until);
    int aboveC = static_cast<int>(std::lround(12 * std::log2(pitch(root + "4") / pitch("c4"))));
    piece.chords.push_back({until, aboveC, third, fifth, seventh});
  }
}

/// A note by its name, or by its step in the chord that sounds where the voice is.
double pitch(const std::string& name, const Piece& piece, const Voice& voice) {
  if (!std::isdigit(name.at(0))) return pitch(name);
  double beat = voice.at * piece.tempo / 60 + 1e-6;
  auto chord = std::ranges::find_if(piece.chords, [&](const Chord& c) { return c.until > beat; });
  if (chord == piece.chords.end()) throw std::runtime_error("the chords have ended");
  std::map<std::string, int> steps = {
      {"1", 0},  {"3", chord->third},       {"5", chord->fifth},      {"7", chord->seventh},
      {"8", 12}, {"10", 12 + chord->third}, {"12", 12 + chord->fifth}};
  // Roots from g upwards are taken from below, so that the figure stays in one range.
  int root = chord->root < 7 ? chord->root : chord->root - 12;
  return pitch("c0") * std::pow(2, voice.octave + (root + steps.at(name)) / 12.0);
}

/// Turns a chord so that it lies as near as it can to where the hand is, finger by finger.
void turnTo(std::vector<double>& hand, std::span<Note> chord) {
  for (size_t i = hand.size(); i < chord.size(); ++i) hand.push_back(chord[i].from);
  std::vector<double> best;
  double nearest = 1e9;
  for (size_t turn = 0; turn < chord.size(); ++turn) {
    std::vector<double> keys;
    double way = 0;
    for (size_t i = 0; i < chord.size(); ++i) {
      double key = chord[(i + turn) % chord.size()].from;
      key *= std::exp2(std::round(std::log2(hand[i] / key)));
      way += std::abs(std::log2(hand[i] / key));
      for (double other : keys) way += std::abs(std::log2(key / other)) < .1;  // a half tone rubs
      keys.push_back(key);
    }
    if (way < nearest) {
      nearest = way;
      best = keys;
    }
  }
  for (size_t i = 0; i < chord.size(); ++i) chord[i].from = chord[i].to = best[i];
}

/// As on a keyboard, high notes come from the right.
void spread(Voice& voice, std::span<Note> struck) {
  for (Note& note : struck) {
    double height = std::log2(note.from);
    if (voice.middle == 0) voice.middle = height;
    note.pan = std::clamp(voice.pan + .8 * (height - voice.middle), -1., 1.);
    voice.middle += .1 * (height - voice.middle);
  }
}

bool rests(const Voice& voice, const Piece& piece) {
  double part = piece.part > 0 ? voice.at * piece.tempo / 60 / piece.part + 1e-6 : 0;
  return voice.rests.find(static_cast<char>('a' + part)) != std::string::npos;
}

void addNotes(Piece& piece, Voice& voice, std::istream& line) {
  double step = 60 / piece.tempo / (voice.steps != 0 ? voice.steps : 480 / piece.tempo);
  size_t chord = piece.notes.size();  // the notes that "-" holds
  for (std::string word; line >> word && word[0] != '#';) {
    if (word == "|") continue;
    if (word == "-") {
      for (size_t i = chord; i < piece.notes.size(); ++i) piece.notes[i].length += step;
    } else {
      chord = piece.notes.size();
      std::istringstream notes(word == "." || rests(voice, piece) ? "" : word);
      for (std::string note; std::getline(notes, note, '+');) {
        double loudness = voice.volume;
        if (size_t star = note.find('*'); star != std::string::npos) {
          loudness *= std::stod(note.substr(star + 1));
          note.resize(star);
        }
        size_t slide = note.find('~');
        double from = pitch(note.substr(0, slide), piece, voice);
        double to = slide == std::string::npos ? from : pitch(note.substr(slide + 1), piece, voice);
        piece.notes.push_back(
            {from, to, voice.at, step, loudness, voice.pan, voice.instrument, voice.joins});
      }
      std::span<Note> struck = std::span(piece.notes).subspan(chord);
      if (struck.size() > 1 && std::isdigit(word[0])) turnTo(voice.hand, struck);
      if (piece.loop > 0) spread(voice, struck);
    }
    voice.at += step;
  }
}

std::vector<Piece> readScore(const std::string& file) {
  std::vector<Piece> pieces;
  std::ifstream score(file);
  int number = 0;
  for (std::string text; std::getline(score, text);) {
    ++number;
    std::istringstream line(text);
    std::string word;
    if (!(line >> word) || word[0] == '#') continue;
    try {
      if (word == "==") {
        line >> pieces.emplace_back().name;
        continue;
      }
      Piece& piece = pieces.at(pieces.size() - 1);
      std::map<std::string, double*> settings = {{"tempo", &piece.tempo},
                                                 {"loop", &piece.loop},
                                                 {"echo", &piece.echo},
                                                 {"level", &piece.level},
                                                 {"ring", &piece.ring}};
      if (settings.contains(word)) {
        line >> *settings[word];
      } else if (word == "voice") {
        std::string name, instrument, key;
        line >> name >> instrument;
        Voice& voice = piece.voices[name];
        voice.instrument = &instruments.at(instrument);
        std::map<std::string, double*> keys = {{"volume", &voice.volume},
                                               {"pan", &voice.pan},
                                               {"steps", &voice.steps},
                                               {"octave", &voice.octave},
                                               {"joins", &voice.joins}};
        while (line >> key) key == "rests" ? line >> voice.rests : line >> *keys.at(key);
      } else if (word == "form") {
        for (line >> piece.part; line >> word; piece.form += word) {
          double parts = std::ranges::max(word) - 'a' + 1;
          piece.loop = std::max(piece.loop, parts * piece.part);
        }
      } else if (word == "chords") {
        addChords(piece, line);
      } else if (word == "follow") {
        std::string name, figure;
        std::getline(line >> name >> std::ws, figure);
        if (figure.empty()) throw std::runtime_error("no figure");
        for (Voice& voice = piece.voices.at(name);
             voice.at * piece.tempo / 60 < piece.loop - 1e-6;) {
          std::istringstream notes(figure);
          addNotes(piece, voice, notes);
        }
      } else {
        if (word.back() != ':') throw std::runtime_error("no such setting: " + word);
        word.pop_back();
        Voice& voice = piece.voices[word];
        if (!voice.instrument) voice.instrument = &instruments.at(word);
        addNotes(piece, voice, line);
      }
    } catch (const std::exception& error) {
      throw std::runtime_error(file + ", line " + std::to_string(number) + ": " + error.what());
    }
  }
  return pieces;
}

/// Plays the written parts in the order of the form.
void arrange(Piece& piece) {
  double length = piece.part * 60 / piece.tempo;
  std::vector<Note> written = std::exchange(piece.notes, {});
  for (size_t played = 0; played < piece.form.size(); ++played) {
    double part = piece.form[played] - 'a';
    for (Note note : written) {
      if (std::floor(note.start / length + 1e-6) != part || note.joins > played + 1) continue;
      note.start += (played - part) * length;
      piece.notes.push_back(note);
    }
  }
  piece.loop = piece.part * piece.form.size();
}

/// Hands are a little late, never equally strong, and lighter off the beat.
void loosen(Piece& piece) {
  std::mt19937 random(11);
  std::uniform_real_distribution<double> any(-1, 1);
  for (Note& note : piece.notes) {
    double beat = note.start * piece.tempo / 60;
    if (std::abs(beat - std::round(beat)) > .01) note.loudness *= .88;
    note.loudness *= 1 + .12 * any(random);
    note.start += .005 + .005 * any(random);
    double cents = 1.5 * any(random);
    note.from *= std::pow(2, cents / 1200);
    note.to *= std::pow(2, cents / 1200);
  }
}

void play(const Note& note, double ring, Samples& out, std::mt19937& random) {
  const Instrument& with = *note.instrument;
  double longest = 0;
  for (const Partial& partial : with.partials) longest = std::max(longest, partial.ring);
  if (!with.held) ring *= std::clamp(std::sqrt(440 / note.from), .5, 2.);  // low notes ring longer
  double length = with.held ? note.length + with.release : 6 * longest * ring;
  size_t start = std::lround(note.start * Rate), count = std::lround(length * Rate);
  for (auto& side : out) side.resize(std::max(side.size(), start + count));
  std::uniform_real_distribution<double> white(-1, 1);
  double left = std::cos((note.pan + 1) * M_PI / 4), right = std::sin((note.pan + 1) * M_PI / 4);
  double phase = 0, low = 0, band = 0, tremble = 5.3 + .5 * white(random);  // times a second
  for (size_t i = 0; i < count; ++i) {
    double t = static_cast<double>(i) / Rate;
    double way = std::min(t / note.length, 1.);
    double hertz = note.from * std::pow(note.to / note.from, way);
    hertz *= 1 + with.vibrato * std::min(t / .35, 1.) * std::sin(Turn * tremble * t) +
             with.drop * std::exp(-t / .012);
    phase += hertz / Rate;
    double tone = 0;
    if (with.noise > 0) {  // white noise through a filter around the pitch
      double f = 2 * std::sin(M_PI * std::min(hertz, 7000.) / Rate);
      low += f * band;
      band += f * (white(random) - low - .6 * band);
      tone = band;
    } else {
      for (const Partial& partial : with.partials) {
        if (partial.ratio * hertz > 15'000) continue;
        tone += partial.loudness * std::sin(Turn * partial.ratio * phase) *
                std::exp(-t / (partial.ring * (with.held ? 1 : ring)));
      }
    }
    double shape = t < with.attack ? .5 - .5 * std::cos(M_PI * t / with.attack) : 1;
    double end = with.held ? (length - t) / with.release : (length - t) / (.1 * length);
    if (end < 1) shape *= .5 - .5 * std::cos(M_PI * end);
    out[0][start + i] += static_cast<float>(tone * shape * note.loudness * left);
    out[1][start + i] += static_cast<float>(tone * shape * note.loudness * right);
  }
}

/// A small room: echoes that grow dull, then two filters that blur them.
void addEcho(Samples& sound, double amount) {
  constexpr int Tail = Rate * 3 / 2;
  // Each side has walls of its own, which makes the room wide.
  static const std::vector<int> walls[] = {{1291, 1373, 1439, 1511, 1597, 1693},
                                           {1327, 1409, 1471, 1559, 1657, 1741}};
  static const std::vector<int> blurs[] = {{241, 613}, {271, 577}};
  for (int side = 0; side < 2; ++side) {
    std::vector<float>& dry = sound[side];
    dry.resize(dry.size() + Tail);
    std::vector<float> wet(dry.size());
    for (int delay : walls[side]) {
      std::vector<float> line(delay);
      float dull = 0;
      for (size_t i = 0; i < dry.size(); ++i) {
        float& slot = line[i % line.size()];
        dull = .6f * slot + .4f * dull;
        wet[i] += slot / 6;
        slot = dry[i] + .8f * dull;
      }
    }
    for (int delay : blurs[side]) {
      std::vector<float> line(delay);
      for (size_t i = 0; i < wet.size(); ++i) {
        float& slot = line[i % line.size()];
        float in = wet[i];
        wet[i] = slot - .5f * in;
        slot = in + .5f * wet[i];
      }
    }
    for (size_t i = 0; i < dry.size(); ++i) dry[i] += static_cast<float>(amount) * wet[i];
  }
}

double loudestTenth(const Samples& sound) {
  constexpr size_t Tenth = Rate / 10;
  double loudest = 0, power = 0;
  auto both = [&](size_t i) { return (sound[0][i] * sound[0][i] + sound[1][i] * sound[1][i]) / 2; };
  for (size_t i = 0; i < sound[0].size(); ++i) {
    power += both(i) - (i >= Tenth ? both(i - Tenth) : 0);
    loudest = std::max(loudest, power);
  }
  return std::sqrt(loudest / Tenth);
}

/// The mean loudness as an ear takes it, which hears the high better than the low.
double meanLoudness(const Samples& sound) {
  double power = 0;
  for (const std::vector<float>& side : sound) {
    double low = 0;
    for (float sample : side) {
      low += (sample - low) * Turn * 2200 / Rate;
      double heard = sample + .58 * (sample - low);
      power += heard * heard;
    }
  }
  return std::sqrt(power / 2 / static_cast<double>(sound[0].size()));
}

Samples render(Piece piece) {
  for (const auto& [name, voice] : piece.voices) {
    if (piece.loop > 0 && std::abs(voice.at * piece.tempo / 60 - piece.loop) > 1e-3) {
      throw std::runtime_error(piece.name + ": the voice " + name + " doesn't end with the loop");
    }
  }
  if (!piece.form.empty()) arrange(piece);
  Samples sound;
  std::mt19937 random(7);
  size_t loop = std::lround(piece.loop * 60 / piece.tempo * Rate);
  if (loop > 0) loosen(piece);
  for (const Note& note : piece.notes) play(note, piece.ring, sound, random);
  addEcho(sound, piece.echo);
  for (auto& side : sound) {
    if (loop > 0) {
      for (size_t i = loop; i < side.size(); ++i) side[i % loop] += side[i];
      side.resize(loop);
    }
  }
  double gain = loop > 0 ? MusicLevel / meanLoudness(sound) : piece.level / loudestTenth(sound);
  for (auto& side : sound) {
    for (float& sample : side) sample *= static_cast<float>(gain);
  }
  if (loop == 0) {  // nobody hears the last of an echo
    size_t end = 0;
    for (size_t i = 0; i < sound[0].size(); ++i) {
      if (std::abs(sound[0][i]) + std::abs(sound[1][i]) > .006f) end = i;
    }
    size_t fade = std::min<size_t>(end, Rate / 50);
    for (auto& side : sound) {
      side.resize(end);
      for (size_t i = 0; i < fade; ++i) side[end - 1 - i] *= static_cast<float>(i) / fade;
    }
  }
  return sound;
}

void save(const Samples& sound, const std::string& file, bool stereo) {
  SF_INFO info{};
  info.samplerate = Rate;
  info.channels = stereo ? 2 : 1;
  info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
  std::filesystem::create_directories(std::filesystem::path(file).parent_path());
  SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
  if (!out) throw std::runtime_error(file + ": " + sf_strerror(nullptr));
  double quality = stereo ? .1 : .2;
  sf_command(out, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
  std::vector<float> block;
  for (size_t i = 0; i < sound[0].size(); ++i) {
    if (stereo) {
      block.insert(block.end(), {sound[0][i], sound[1][i]});
    } else {
      block.push_back((sound[0][i] + sound[1][i]) / 2);
    }
    if (i % 4096 == 4095 || i + 1 == sound[0].size()) {
      sf_write_float(out, block.data(), static_cast<sf_count_t>(block.size()));
      block.clear();
    }
  }
  sf_close(out);
}

/// What an ear would notice, in figures, read from the finished file.
void report(const std::string& file, const std::string& name, bool loops) {
  SF_INFO info{};
  SNDFILE* in = sf_open(file.c_str(), SFM_READ, &info);
  std::vector<float> all(static_cast<size_t>(info.frames) * info.channels);
  sf_readf_float(in, all.data(), info.frames);
  sf_close(in);
  double peak = 0, power = 0, step = 0;
  for (size_t i = 0; i < all.size(); ++i) {
    peak = std::max<double>(peak, std::abs(all[i]));
    power += all[i] * all[i];
    if (i >= static_cast<size_t>(info.channels)) {
      step = std::max<double>(step, std::abs(all[i] - all[i - info.channels]));
    }
  }
  std::printf("%-24s %6.2f s  peak %.2f  loudness %5.1f dB  %5.1f KB", name.c_str(),
              static_cast<double>(info.frames) / Rate, peak,
              10 * std::log10(power / static_cast<double>(all.size())),
              static_cast<double>(std::filesystem::file_size(file)) / 1000);
  if (loops) {
    std::printf("  seam %.4f, largest step elsewhere %.4f",
                std::abs(all[0] - all[all.size() - info.channels]), step);
  }
  std::printf("\n");
}

}  // namespace

int main(int argc, char** argv) try {
  if (argc < 2) throw std::runtime_error("compose FOLDER [WORD]: those whose name has the word");
  std::filesystem::path folder = argv[1];
  std::string only = argc > 2 ? argv[2] : "";
  for (const auto& score : std::filesystem::directory_iterator(folder / "scores")) {
    for (const Piece& piece : readScore(score.path())) {
      if (piece.name.find(only) == std::string::npos) continue;
      std::string file = folder / (piece.name + ".ogg");
      bool loops = piece.loop > 0;
      save(render(piece), file, loops);
      report(file, piece.name, loops);
    }
  }
  return 0;
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
