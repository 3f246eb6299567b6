#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The three instruments of all sounds: paper that slides, wood that knocks, and a mallet on a tuned bar.
enum class Voice { Paper, Wood, Mallet };

// One sound of an instrument. Times are in seconds.
struct Stroke {
  Voice voice;
  double at = 0.0;
  double pitch = 0.0;     // in Hz; for Voice::Paper, the pitch at the start
  double endPitch = 0.0;  // only for Voice::Paper: the pitch at the end
  double length = 0.0;    // until the end; for Voice::Mallet, until a third of the volume is left
  double attack = 0.0;    // only for Voice::Paper: the time until full volume
  double volume = 1.0;
};

using Score = std::vector<Stroke>;

// Building blocks from which the sounds are put together.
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

// Plays a score without the echoes of the room.
std::vector<float> Play(const Score& score, uint32_t seed);
// Plays a score with the echoes of the room. The same seed gives the same noise.
Stereo Render(const Score& score, uint32_t seed);
