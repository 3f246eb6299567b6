/*
 * Turns a score, a list of strokes with time, pitch and loudness, into sound. Slide, Knock, Flip
 * and Mallets describe strokes, and At, Soft, Repeat and + combine them; no samples exist until
 * Play. Play adds each stroke to one shared buffer, so strokes may overlap, and Render puts the
 * result into two slightly different rooms, one for each channel. Noise comes from seeded
 * generators, so the same score and seed draw the same random numbers.
 */
#include "Synth.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>
#include <sstream>

#include "Filter.h"

namespace {

using std::numbers::pi;
using Noise = std::minstd_rand;

// A random number between -1 and 1. The distributions of the standard library aren't used, since they differ between
// machines.
double Random(Noise& noise) {
  return 2.0 * (noise() - Noise::min()) / double(Noise::max() - Noise::min()) - 1.0;
}

// A letter's position in kNames is its number of semitones above C: A is 9, so "A4" gives 440, and
// "Bb3" gives 440 * 2^(1/12 - 1), about 233. A note needs a capital letter first and a single
// digit for the octave last.
double Frequency(const std::string& note) {
  static const std::string kNames = "C D EF G A B";
  const int between = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
  const int step = static_cast<int>(kNames.find(note[0])) + between;
  const int octave = note.back() - '0';
  return 440.0 * std::pow(2.0, (step - 9) / 12.0 + octave - 4);
}

int Samples(double seconds) {
  return static_cast<int>(seconds * kRate);
}

void PlayPaper(const Stroke& stroke, Noise& noise, float* out, int count) {
  Filter first, second, air, top, top2;
  top.LowPass(6000.0);
  top2.LowPass(6000.0);
  double waver = 0.0;
  for (int i = 0; i < count; i++) {
    const double progress = double(i) / count;
    // Retuned only every 32 samples, starting with the first, because the filters need a pitch
    // before use. The pitch glides by equal ratios: halfway from 400 to 1600 it is 800.
    if (i % 32 == 0) {
      const double pitch = stroke.pitch * std::pow(stroke.endPitch / stroke.pitch, progress);
      first.BandPass(pitch, 1.0);
      second.BandPass(pitch, 1.0);
      air.BandPass(2.5 * pitch, 1.0);
    }
    // Adding up the angle keeps the waver smooth while its speed jumps between 35 and 105 turns a
    // second.
    waver += 2.0 * pi * 70.0 * (1.0 + 0.5 * Random(noise)) / kRate;
    const double seconds = double(i) / kRate;
    const double rise = seconds < stroke.attack ? 0.5 - 0.5 * std::cos(pi * seconds / stroke.attack) : 1.0;
    // Reaches 0 at the stroke's end, so it doesn't stop with a click.
    const double fall = std::pow(std::cos(0.5 * pi * progress), 2.0);
    const double rub = Random(noise);
    const double wave = top2(top(second(first(rub)) + 0.4 * air(rub)));
    out[i] +=
        static_cast<float>(4.0 * stroke.volume * rise * fall * (1.0 - 0.45 * (0.5 + 0.5 * std::sin(waver))) * wave);
  }
}

void PlayWood(const Stroke& stroke, Noise& noise, float* out, int count) {
  Filter skin;
  skin.LowPass(2500.0);
  // Between 10.5 and 17.5 milliseconds, so no two knocks need sound alike.
  const double fall = 0.014 * (1.0 + 0.25 * Random(noise));
  for (int i = 0; i < count; i++) {
    const double t = double(i) / kRate;
    const double rise = std::min(1.0, t / 0.001);
    const double body = std::exp(-t / fall) * std::sin(2.0 * pi * stroke.pitch * t);
    const double overtone = 0.35 * std::exp(-2.0 * t / fall) * std::sin(2.0 * pi * 2.4 * stroke.pitch * t);
    const double touch = 0.5 * std::exp(-t / 0.0025) * skin(Random(noise));
    out[i] += static_cast<float>(stroke.volume * rise * (body + overtone + touch));
  }
}

void PlayMallet(const Stroke& stroke, float* out, int count) {
  for (int i = 0; i < count; i++) {
    const double t = double(i) / kRate;
    const double rise = t < 0.003 ? 0.5 - 0.5 * std::cos(pi * t / 0.003) : 1.0;
    const double angle = 2.0 * pi * stroke.pitch * t;
    // The second sine is slightly sharp and beats slowly against the first, about 1.3 times a
    // second at 440. The high overtone dies four times as fast.
    const double tone = std::exp(-t / stroke.length) * (std::sin(angle) + 0.10 * std::sin(1.003 * angle)) +
                        0.17 * std::exp(-4.0 * t / stroke.length) * std::sin(3.93 * angle);
    out[i] += static_cast<float>(0.5 * stroke.volume * rise * tone);
  }
}

double LengthOf(const Stroke& stroke) {
  switch (stroke.voice) {
    case Voice::Paper:
      return stroke.length;
    case Voice::Wood:
      return 0.15;
    case Voice::Mallet:
      // Here the length is the time of decay, not the duration; after seven of them about a
      // thousandth is left.
      return 7.0 * stroke.length;
  }
  return 0.0;
}

double Energy(const std::vector<float>& samples) {
  double sum = 0.0;
  for (const float sample : samples) sum += double(sample) * sample;
  return sum;
}

// Adds the sound of a small room: many single echoes that fade within a third of a second.
std::vector<float> InRoom(const std::vector<float>& dry, Noise noise) {
  constexpr double kFirstEcho = 0.012, kFall = 0.06, kLength = 0.35;
  constexpr int kEchoes = 900;
  // The latest echo starts kFirstEcho + kLength after the sound, so this is just enough room for
  // all of it.
  std::vector<float> wet(dry.size() + Samples(kFirstEcho + kLength));
  for (int echo = 0; echo < kEchoes; echo++) {
    // Each echo falls at random within its own slot of about 0.4 milliseconds, which spreads them
    // evenly without a regular beat. Random signs keep them from piling up.
    const double after = kLength * (echo + 0.5 + 0.5 * Random(noise)) / kEchoes;
    const float volume = static_cast<float>((noise() & 1024 ? 1.0 : -1.0) * std::exp(-after / kFall));
    float* out = wet.data() + Samples(kFirstEcho + after);
    for (size_t i = 0; i < dry.size(); i++) out[i] += volume * dry[i];
  }
  // Named after what they take away: low removes what is deep, high what is shrill.
  Filter low, high;
  low.HighPass(260.0);
  high.LowPass(3800.0);
  for (float& sample : wet) sample = static_cast<float>(high(low(sample)));

  // The root makes the echoes' energy equal to the dry sound's; the factor of about 0.4 then sets
  // them 8 decibels lower.
  const double level = std::pow(10.0, -8.0 / 20.0) * std::sqrt(Energy(dry) / Energy(wet));
  for (size_t i = 0; i < wet.size(); i++)
    wet[i] = static_cast<float>(level * wet[i]) + (i < dry.size() ? dry[i] : 0.0f);
  return wet;
}

}  // namespace

Score Slide(double length, double from, double to) {
  return {{.voice = Voice::Paper, .pitch = from, .endPitch = to, .length = length, .attack = 0.2 * length}};
}

Score Knock(double pitch) {
  return {{.voice = Voice::Wood, .pitch = pitch}};
}

// The knock starts 0.01 seconds before the paper ends.
Score Flip(double pitch) {
  return Slide(0.07) + At(0.06, Soft(0.5, Knock(pitch)));
}

Score Mallets(const std::string& notes, double step, double fall) {
  Score score;
  std::istringstream words(notes);
  std::string word;
  // Each word is one step later, and notes joined by + sound together: "C4+E4 G4" plays two notes
  // at 0 and one at step.
  for (double at = 0.0; words >> word; at += step) {
    std::istringstream together(word);
    for (std::string note; std::getline(together, note, '+');)
      score.push_back({.voice = Voice::Mallet, .at = at, .pitch = Frequency(note), .length = fall});
  }
  return score;
}

// Repeats a sound with small differences in time and loudness, as if played by hand.
Score Repeat(const Score& score, int times, double step) {
  // Always the same seed, so a repeated sound differs within itself but not from call to call. The
  // first one stays at 0, so nothing starts before the beginning.
  Noise hand;
  Score all;
  for (int i = 0; i < times; i++) {
    const double at = i == 0 ? 0.0 : step * (i + 0.12 * Random(hand));
    all = all + At(at, Soft(1.0 + 0.2 * Random(hand), score));
  }
  return all;
}

Score At(double seconds, Score score) {
  for (Stroke& stroke : score) stroke.at += seconds;
  return score;
}

Score Soft(double volume, Score score) {
  for (Stroke& stroke : score) stroke.volume *= volume;
  return score;
}

// Lays both over each other at their own times; use At to play one after the other.
Score operator+(Score a, const Score& b) {
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

std::vector<float> Play(const Score& score, uint32_t seed) {
  Noise noise(seed);
  double end = 0.0;
  for (const Stroke& stroke : score) end = std::max(end, stroke.at + LengthOf(stroke));
  // Samples cuts off fractions, so the extra sample makes up for rounding. Strokes must not start
  // before 0.
  std::vector<float> dry(Samples(end) + 1);
  for (const Stroke& stroke : score) {
    float* out = dry.data() + Samples(stroke.at);
    const int count = Samples(LengthOf(stroke));
    if (stroke.voice == Voice::Paper) PlayPaper(stroke, noise, out, count);
    if (stroke.voice == Voice::Wood) PlayWood(stroke, noise, out, count);
    if (stroke.voice == Voice::Mallet) PlayMallet(stroke, out, count);
  }
  return dry;
}

Stereo Render(const Score& score, uint32_t seed) {
  const std::vector<float> dry = Play(score, seed);
  return {InRoom(dry, Noise(11)), InRoom(dry, Noise(23))};
}
