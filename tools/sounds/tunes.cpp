// Makes the tunes of journeys and of Brain Training, which players may hear for ten minutes. The tunes use the same
// instruments as all other sounds, but in a large hall.
//
//   tunes OUTPUT_FOLDER NAME
//
// The tunes were tuned by measuring. Let a person listen before they ship.

#include <sndfile.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <iterator>
#include <map>
#include <random>
#include <sstream>
#include <string>
#include <tuple>
#include <vector>

#include "Filter.h"
#include "Synth.h"

namespace {

// Eight bars of a tune: a chord for each bar, and the notes of the melody. A dash holds the last note.
struct Part {
  const char* chords;
  const char* melody;
};

struct Tune {
  const char* name;
  const char* home;  // the chord with which the tune ends
  double step;       // half a beat, in seconds
  double swing;      // how much later every second step comes, as a share of a step
  const char* wood;  // for each step of a bar: x knocks, s slides over paper
  Part first, second;
  int higher = 0;  // how many octaves higher the melody is played
};

const Tune kTunes[] = {
    // Calm, like a boat on small waves
    {"coast",
     "C",
     0.205,
     0,
     "x....s",
     {"C C F C Am F G G",
      "G4 - C5 E5 - D5  C5 - G4 E4 - G4  A4 - C5 F5 - E5  E5 - D5 C5 - -  "
      "E5 - A5 G5 - E5  F5 - E5 D5 - C5  D5 - E5 D5 - B4  G4 - - A4 - B4"},
     {"F F C C Dm G C C",
      "C5 - F5 A5 - G5  F5 - E5 F5 - -  E5 - G5 C6 - B5  G5 - - E5 - -  "
      "D5 - F5 A5 - F5  G5 - F5 D5 - B4  E5 - G5 E5 - D5  C5 - - - - -"}},
    // An old waltz under the trees
    {"forest",
     "Dm",
     0.25,
     0,
     "x.s.s.",
     {"Dm C Dm Am F C Am Dm",
      "A4 - D5 - E5 F5  G5 - E5 - C5 -  F5 - E5 D5 - A4  E5 - - - C5 -  "
      "A4 - C5 - F5 E5  G5 - F5 E5 - D5  C5 - D5 E5 C5 A4  D5 - - - - -"},
     {"F C Bb F Dm C Am Dm",
      "F5 - A5 - G5 F5  E5 - G5 - - -  D5 - F5 - E5 D5  C5 - - - A4 -  "
      "D5 - F5 - A5 -  G5 - E5 - C5 -  E5 - C5 - A4 -  D5 - - - - -"}},
    // Slow, like the steps of camels
    {"desert",
     "D",
     0.24,
     0,
     "x..sx.s.",
     {"D D Gm D Gm Eb Cm D",
      "D5 - Eb5 F#5 - Eb5 D5 -  C5 D5 Eb5 - D5 - - -  G5 - F#5 G5 A5 - G5 -  F#5 - - - D5 - - -  "
      "Bb5 - A5 G5 - A5 G5 -  G5 F#5 Eb5 - G5 - - -  Eb5 D5 C5 D5 Eb5 - C5 -  D5 - - - - - - -"},
     {"Gm Gm D D Cm Gm Eb D",
      "G5 - Bb5 - A5 G5 A5 -  Bb5 - A5 G5 D5 - - -  F#5 - A5 - G5 F#5 Eb5 -  D5 - - - A4 - - -  "
      "C5 - Eb5 - G5 - Eb5 -  D5 - G5 - Bb5 - A5 -  G5 - F#5 Eb5 - F#5 Eb5 -  D5 - - - - - - -"}},
    // Lively, like drums made of logs
    {"jungle",
     "G",
     0.19,
     0,
     "x.xs.x.s",
     {"G Em C D G Em D G",
      "G5 - E5 D5 - B4 - D5  E5 - D5 B4 - A4 - -  E5 - G5 - A5 G5 - E5  D5 - - B4 A4 - - -  "
      "B4 - D5 E5 - G5 - E5  G5 E5 - D5 - B4 - -  A4 - B4 D5 - E5 - D5  G4 - - - - - - -"},
     {"C C G G Em Em D G",
      "E5 - G5 E5 - D5 E5 -  G5 - A5 - G5 - E5 -  D5 - B4 D5 - E5 D5 -  B4 - - - G4 - - -  "
      "B4 - E5 G5 - A5 G5 -  E5 - D5 - B4 - - -  A4 - D5 E5 - D5 E5 -  G5 - - - - - - -"}},
    // Quiet, like falling snow
    {"snow",
     "C",
     0.27,
     0,
     "........",
     {"F C G Am F C Dm G",
      "A4 - - E5 - - C5 -  G4 - - - E4 - G4 -  B4 - - D5 - - B4 -  C5 - - - A4 - - -  "
      "A4 - C5 - E5 - D5 C5  G4 - - - E4 - - -  F4 - A4 - D5 - C5 -  B4 - - - - - - -"},
     {"Am F C G Am F G C",
      "C5 - E5 - - - D5 C5  A4 - - - C5 - - -  E5 - G5 - - - E5 D5  D5 - - - B4 - - -  "
      "C5 - E5 - A5 - G5 E5  F5 - E5 - C5 - - -  D5 - B4 - G4 - - -  C5 - - - - - - -"},
     1},
    // Relaxed, like a late evening in the city
    {"city",
     "F",
     0.215,
     0.3,
     "x.s.x.s.",
     {"F Dm Gm C7 Am D7 Gm C7",
      "A4 - C5 D5 - F5 - -  E5 - D5 A4 - - - -  Bb4 - D5 F5 - G5 - F5  E5 - C5 - Bb4 - - -  "
      "C5 - E5 G5 - A5 - G5  F#5 - D5 - C5 - - -  Bb4 - A4 G4 - Bb4 D5 -  E5 - - G4 - - C5 -"},
     {"Bb Bb F F Gm C7 F F",
      "D5 - F5 G5 - F5 D5 -  F5 - - - D5 - - -  C5 - F5 A5 - G5 F5 -  C5 - - - A4 - - -  "
      "Bb4 - D5 G5 - F5 D5 -  E5 - G5 - Bb5 - G5 -  A5 - G5 F5 - D5 C5 -  F5 - - - - - - -"}},
    // Calm music for Brain Training, until the player has points
    {"calm",
     "C",
     0.32,
     0,
     "s.......",
     {"C Am F G C Em F G",
      "E5 - - - D5 - C5 -  E5 - - - A4 - - -  F5 - - - E5 - D5 -  B4 - - - - - - -  "
      "E5 - - - D5 - C5 -  G5 - - - E5 - - -  A5 - - - G5 - F5 -  D5 - - - - - - -"},
     {"Am Em F C Dm G C C",
      "C5 - - - A4 - - -  B4 - - - G4 - - -  A4 - - - C5 - F5 -  E5 - - - - - - -  "
      "F5 - - - A5 - - -  G5 - - - D5 - - -  E5 - - - D5 - - -  C5 - - - - - - -"}},
    // Livelier music for Brain Training, once the player has points
    {"lively",
     "C",
     0.23,
     0.12,
     "x...s.s.",
     {"C Am F G C Em F G",
      "E5 - G5 A5 G5 - E5 -  C5 - E5 - A5 - - -  A5 - C6 A5 G5 - F5 -  G5 - D5 - - - D5 -  "
      "E5 - G5 A5 G5 - C6 -  B5 - G5 - E5 - - -  F5 - A5 G5 F5 - E5 -  D5 - - - - - - -"},
     {"Am Em F C Dm G C C",
      "A5 - - E5 C5 - E5 -  G5 - - E5 B4 - E5 -  F5 - - A5 C6 - A5 -  G5 - - E5 C5 - - -  "
      "D5 - F5 - A5 - F5 -  G5 - B5 - D6 - B5 -  C6 - G5 - E5 - D5 -  C5 - - - - - - -"}},
};

// A tune repeats its two parts in different ways, so that the repetition isn't obvious.
enum class Melody { Plain, Sparse, Doubled, Far };
struct Round {
  bool isSecond;
  Melody melody;
  bool hasWood;
  double volume;
};
constexpr Round kRounds[] = {
    {false, Melody::Plain, false, 0.9}, {true, Melody::Plain, true, 1.0}, {false, Melody::Doubled, true, 1.0},
    {true, Melody::Sparse, false, 0.9}, {false, Melody::Far, true, 0.9},  {true, Melody::Doubled, true, 1.0},
    {false, Melody::Plain, true, 1.0},  {true, Melody::Plain, true, 1.0}, {true, Melody::Sparse, false, 0.9},
};

constexpr int kNote[] = {9, 11, 0, 2, 4, 5, 7};  // A to G, in half tones above C

// The root, third and fifth of a chord, in half tones above C4. In chords such as G7, the seventh replaces the fifth.
std::array<int, 3> TonesOf(const std::string& chord) {
  int root = kNote[chord[0] - 'A'];
  if (chord.size() > 1 && chord[1] == 'b') root--;
  if (chord.size() > 1 && chord[1] == '#') root++;
  const bool isMinor = chord.back() == 'm', isSeventh = chord.back() == '7';
  return {root, root + (isMinor ? 3 : 4), root + (isSeventh ? 10 : 7)};
}

double PitchOf(int halfTones) {
  return 261.6256 * std::pow(2.0, halfTones / 12.0);
}

std::vector<std::string> Words(const char* text) {
  std::istringstream in(text);
  return {std::istream_iterator<std::string>(in), {}};
}

// The echo of a large hall, in which high notes fade first.
class Hall {
 public:
  explicit Hall(int apart) {
    for (const int length : {1557, 1617, 1491, 1422}) _echoes.push_back({std::vector<float>(length + apart), 0, 0.0f});
    for (const int length : {556, 441}) _blurs.push_back({std::vector<float>(length + apart), 0, 0.0f});
  }
  float operator()(float in) {
    float out = 0.0f;
    for (Line& line : _echoes) {
      float& place = line.Next();
      out += place;
      line.soft = 0.55f * place + 0.45f * line.soft;
      place = in + 0.82f * line.soft;
    }
    for (Line& line : _blurs) {
      float& place = line.Next();
      const float late = place;
      place = out + 0.5f * late;
      out = late - 0.5f * place;
    }
    return out * 0.22f;
  }

 private:
  struct Line {
    std::vector<float> samples;
    size_t at;
    float soft;
    float& Next() { return samples[at = (at + 1) % samples.size()]; }
  };
  std::vector<Line> _echoes, _blurs;
};

// Mixes sounds into two channels. Each different sound is calculated only once.
class Band {
 public:
  explicit Band(double seconds) : _length(size_t(seconds * kRate)), _left(_length), _right(_length) {}

  // "side" is 0 for left and 1 for right. Sound that rings on after the tune's end goes on at the tune's beginning,
  // since the tune repeats.
  void Strike(Stroke stroke, double at, double volume, double side) {
    std::vector<float>& sound = _sounds[{int(stroke.voice), stroke.pitch, stroke.length}];
    if (sound.empty()) sound = Play({stroke}, 7);
    std::uniform_real_distribution<double> hand(-1.0, 1.0);
    const size_t start = size_t(std::max(0.0, at + 0.006 * hand(_chance)) * kRate);
    volume *= 1.0 + 0.1 * hand(_chance);
    const auto left = float(volume * std::sqrt(1.0 - side)), right = float(volume * std::sqrt(side));
    for (size_t i = 0; i < sound.size(); i++) {
      const size_t place = (start + i) % _length;
      _left[place] += left * sound[i];
      _right[place] += right * sound[i];
    }
  }

  // Returns the samples of both channels in turn. The echo of the tune's end is already there at the start, since the
  // tune repeats.
  std::vector<float> Mix() const {
    std::vector<float> frames(2 * _length);
    for (const auto& [channel, samples, apart] : {std::tuple{0, &_left, 0}, {1, &_right, 23}}) {
      Hall hall(apart);
      for (size_t i = _length - std::min(_length, size_t(3 * kRate)); i < _length; i++) hall((*samples)[i]);
      for (size_t i = 0; i < _length; i++) frames[2 * i + channel] = (*samples)[i] + 0.5f * hall((*samples)[i]);
    }
    return frames;
  }

 private:
  size_t _length;
  std::vector<float> _left, _right;
  std::map<std::tuple<int, double, double>, std::vector<float>> _sounds;
  std::minstd_rand _chance;
};

Stroke Mallet(double pitch, double fall) {
  return {.voice = Voice::Mallet, .pitch = pitch, .length = fall};
}

void PlayRound(const Tune& tune, const Round& round, double start, int steps, Band& band) {
  const Part& part = round.isSecond ? tune.second : tune.first;
  const std::vector<std::string> chords = Words(part.chords), melody = Words(part.melody);
  const double barLength = steps * tune.step;
  auto timeOf = [&](int bar, int step) {
    return start + bar * barLength + (step + (step % 2 ? tune.swing : 0.0)) * tune.step;
  };
  for (int bar = 0; bar < int(chords.size()); bar++) {
    const std::array<int, 3> tones = TonesOf(chords[bar]);
    const int low = tones[0] > 7 ? -24 : -12;
    band.Strike(Mallet(PitchOf(tones[0] + low), 0.55), timeOf(bar, 0), 0.5 * round.volume, 0.45);
    band.Strike(Mallet(PitchOf(tones[0] + low + 12), 0.5), timeOf(bar, 0), 0.25 * round.volume, 0.45);
    if (steps == 8) band.Strike(Mallet(PitchOf(tones[2] + low), 0.45), timeOf(bar, 4), 0.34 * round.volume, 0.45);
    // Plays the chord's notes one by one, upwards in one bar and downwards in the next.
    for (int step = 1; step < steps; step++) {
      if (step % 2 == 0 && (bar + step) % 4) continue;
      const int tone = tones[(bar % 2 ? steps - step : step) % 3] % 12;
      band.Strike(Mallet(PitchOf(tone), 0.22), timeOf(bar, step), 0.2 * round.volume, 0.3 + 0.05 * step);
    }
    for (int step = 0; step < steps && round.hasWood; step++) {
      const char hit = tune.wood[step];
      if (hit == 'x') band.Strike({.voice = Voice::Wood, .pitch = 440}, timeOf(bar, step), 0.5, 0.65);
      if (hit == 's') {
        const Stroke slide{.voice = Voice::Paper, .pitch = 1400, .endPitch = 2300, .length = 0.09, .attack = 0.02};
        band.Strike(slide, timeOf(bar, step), 0.3, 0.25);
      }
    }
    for (int step = 0; step < steps; step++) {
      const std::string& note = melody[size_t(bar) * steps + step];
      if (note == "-") continue;
      if (round.melody == Melody::Sparse && step != 0 && !(bar % 4 == 3)) continue;
      const int higher = tune.higher + (round.melody == Melody::Far);
      const double pitch = Mallets(note)[0].pitch * std::pow(2.0, higher);
      const double volume = (round.melody == Melody::Far ? 0.4 : step == 0 ? 0.72 : 0.62) * round.volume;
      band.Strike(Mallet(pitch, std::max(0.36, 2.2 * tune.step)), timeOf(bar, step), volume, 0.58);
      if (round.melody == Melody::Far) band.Strike(Mallet(pitch, 0.3), timeOf(bar, step) + 3 * tune.step, 0.16, 0.2);
      if (round.melody != Melody::Doubled || step % 2) continue;
      // Adds the next lower tone of the chord to the melody.
      int under = int(std::lround(12 * std::log2(pitch / 261.6256))) - 3;
      while (std::none_of(tones.begin(), tones.end(), [&](int tone) { return (tone - under) % 12 == 0; })) under--;
      band.Strike(Mallet(PitchOf(under), 0.3), timeOf(bar, step), 0.3 * round.volume, 0.7);
    }
  }
}

// Checks that the melody starts soon, since players often hear only the beginning, and that the tune ends on its home
// chord.
const char* FaultOf(const Tune& tune) {
  constexpr double kPatience = 4.0;  // in seconds
  const std::vector<std::string> melody = Words((kRounds[0].isSecond ? tune.second : tune.first).melody);
  const auto begins = std::ranges::find_if(melody, [](const std::string& note) { return note != "-"; });
  if ((begins - melody.begin()) * tune.step > kPatience) return "keeps its melody waiting";
  const Part& last = std::rbegin(kRounds)->isSecond ? tune.second : tune.first;
  return Words(last.chords).back() == tune.home ? nullptr : "doesn't come home";
}

bool Save(const std::string& path, std::vector<float> frames) {
  // The tunes have no sound above 6 kHz, so every second sample is enough.
  std::array<std::array<Filter, 2>, 2> filters;
  for (auto& channel : filters) {
    for (Filter& filter : channel) filter.LowPass(8500.0);
  }
  // Prepares the filters with the tune's end, which leads into its beginning.
  for (size_t i = frames.size() - kRate / 10 * 2; i < frames.size(); i++) {
    auto& [first, second] = filters[i % 2];
    second(first(frames[i]));
  }
  float peak = 0.0f;
  for (size_t i = 0; i < frames.size(); i++) {
    auto& [first, second] = filters[i % 2];
    frames[i] = float(second(first(frames[i])));
    peak = std::max(peak, std::abs(frames[i]));
  }
  std::vector<float> half;
  for (size_t i = 0; i + 3 < frames.size(); i += 4) {
    half.push_back(frames[i] * 0.5f / peak);
    half.push_back(frames[i + 1] * 0.5f / peak);
  }
  SF_INFO info{};
  info.samplerate = kRate / 2;
  info.channels = 2;
  info.format = SF_FORMAT_FLAC | SF_FORMAT_PCM_16;
  SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
  if (!file) return false;
  const auto count = sf_count_t(half.size() / 2);
  const bool isWritten = sf_writef_float(file, half.data(), count) == count;
  return sf_close(file) == 0 && isWritten;
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 3) return 2;
  const std::string folder = arguments[1], name = arguments[2];
  for (const Tune& tune : kTunes) {
    if (tune.name != name) continue;
    if (const char* fault = FaultOf(tune)) {
      std::fprintf(stderr, "%s %s\n", name.c_str(), fault);
      return 1;
    }
    const int steps = int(std::string(tune.wood).size());
    const double roundLength = 8 * steps * tune.step;
    Band band(std::size(kRounds) * roundLength);
    double start = 0.0;
    for (const Round& round : kRounds) {
      PlayRound(tune, round, start, steps, band);
      start += roundLength;
    }
    if (Save(folder + "/" + name + ".flac", band.Mix())) return 0;
    std::fprintf(stderr, "%s can't be written\n", name.c_str());
    return 1;
  }
  std::fprintf(stderr, "no tune is named %s\n", name.c_str());
  return 1;
}
