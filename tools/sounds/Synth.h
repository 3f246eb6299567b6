#pragma once

#include <cstdint>
#include <string>
#include <vector>

// All sounds of the game come from three voices in a small room: paper that slides, wood that knocks, and a mallet that
// sings.
enum class Voice { Paper, Wood, Mallet };

// One stroke. Times are in seconds.
struct Stroke {
  Voice voice;
  double at = 0.0;
  double pitch = 0.0;     // Hz; where paper starts
  double endPitch = 0.0;  // paper glides there
  double length = 0.0;    // of paper; the time in which a mallet falls to a third
  double attack = 0.0;    // of paper
  double volume = 1.0;
};

using Score = std::vector<Stroke>;

// Building blocks for the table of sounds.
Score Slide(double length = 0.26, double from = 900.0, double to = 2600.0);
Score Knock(double pitch = 440.0);
Score Flip(double pitch = 440.0);
// Notes one after another: "C5 E5+G5 Bb5". Notes with a plus sound together.
Score Mallets(const std::string& notes, double step = 0.075, double fall = 0.24);
Score Repeat(const Score& score, int times, double step);
Score At(double seconds, Score score);
Score Soft(double volume, Score score);
Score operator+(Score a, const Score& b);

struct Stereo {
  std::vector<float> left, right;
};

// Plays a score as it leaves the instruments.
std::vector<float> Play(const Score& score, uint32_t seed);
// Plays a score in the room. The same seed gives the same noise.
Stereo Render(const Score& score, uint32_t seed);
