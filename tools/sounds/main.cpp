// Makes all sounds of the game from the tables below, each at its own loudness. Sounds with a fault are refused: those
// that click, crackle, are shrill, can't be heard on a phone, are too long, or clash with the tune of a map.
//
//   sounds OUTPUT_FOLDER [measure]
//
// The sounds were tuned by measuring. Let a person listen before they ship.

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <string>
#include <vector>

#include "Filter.h"
#include "Synth.h"

namespace {

struct Sound {
  const char* name;
  double loudness;  // of the loudest 50 ms, in decibels below full scale
  Score score;
  double loop = 0.0;  // seconds after which the sound starts over; 0 for sounds that end
};

// The sound of the streak's celebration: the flame appears and catches fire after 0.65 seconds. Then the week unfolds
// and today gets its check mark.
constexpr double kLit = 0.65;
const Score kFlame = Soft(0.4, Slide(0.35, 700, 1700)) + At(0.32, Soft(0.5, Repeat(Slide(0.07, 900, 1500), 4, 0.075))) +
                     At(0.56, Slide(0.42, 500, 3000)) + At(kLit, Mallets("C5+G5+E6", 0, 0.34)) +
                     At(2.04, Soft(0.5, Slide(0.26, 800, 2300))) + At(3.37, Soft(0.7, Knock(640)));

const Score kToBar = Soft(0.6, Slide(0.5, 900, 2600));

// Seven notes for the seven days of a week in which the player has won every day
const Score kWave = Soft(0.3, Mallets("C5 D5 E5 G5 A5 C6 D6", 0.09, 0.16));

// A win, and the four seconds of celebration after it. There is a pause after the first chord, in which the experience
// bar fills.
const Score kWin =
    Mallets("G4 C5 E5 G5 C6", 0.09) + At(0.5, Mallets("E6+G6", 0, 0.28) + Soft(0.35, Mallets("C5+E5+G5", 0, 0.34)));
const Score kAfterWin =
    At(2.9, Soft(0.4, Mallets("G5 C6 E6 G6", 0.14, 0.24))) + At(3.46, Soft(0.35, Mallets("C5+G5+C6+E6", 0, 0.24)));

const Score kCelebrate = Mallets("C5 E5 G5 C6 G5 C6 E6", 0.085, 0.24) + At(0.64, Mallets("C6+E6+G6", 0, 0.34)) +
                         At(0.8, Soft(0.3, Mallets("G6 C7 E6 G6 C7", 0.07, 0.13)));

const Score kSnap = Knock(520) + At(0.035, Soft(0.7, Knock(640)));

// More important moments are louder: in play, buttons and screens reach -30 LUFS, cards -24, rows -20, rewards -16, and
// a win -12.
const Sound kSounds[] = {
    // Cards
    {"slide1", -23, Slide(0.26, 900, 2600)},
    {"slide2", -23, Slide(0.24, 980, 2450)},
    {"slide3", -23, Slide(0.28, 840, 2700)},
    {"slide4", -24, Slide(0.23, 1120, 2950)},
    {"slide5", -23, Slide(0.25, 760, 2250)},
    {"slideBack", -23, Slide(0.22, 2300, 900)},
    {"drop", -21, Knock(430) + Soft(0.4, Slide(0.05))},
    {"shuffle", -22, Repeat(Slide(0.07), 4, 0.024)},  // the cards wait for the end of this sound
    {"deal", -28, Repeat(Slide(0.09, 1100, 2600), 24, 0.02)},
    {"flipRow1", -26, Repeat(Flip(420), 7, 0.022)},
    {"flipRow2", -26, Repeat(Flip(433), 7, 0.022)},
    {"flipRow3", -26, Repeat(Flip(446), 7, 0.022)},
    {"flipRow4", -26, Repeat(Flip(460), 7, 0.022)},
    {"sweep1", -26, Repeat(Slide(0.16, 900, 2200), 9, 0.045)},
    {"sweep2", -26, Repeat(Slide(0.16, 1000, 2400), 9, 0.045)},
    // All cards of a mini-shuffle, one after another: flying, or without a flight if the player has chosen reduced
    // animations. The game stops the sound at the last card.
    {"flyBack", -26, Repeat(Soft(0.5, Slide(0.25, 900, 2300)) + At(0.27, Knock(440)), 24, 0.075)},
    {"comeBack", -26, Repeat(Knock(440), 24, 0.075)},
    {"lock1", -20, Soft(0.5, Knock(440)) + Mallets("C5", 0, 0.13)},
    {"lock2", -20, Soft(0.5, Knock(450)) + Mallets("E5", 0, 0.13)},
    {"lock3", -20, Soft(0.5, Knock(460)) + Mallets("G5", 0, 0.13)},
    // The notes for a complete row start a little after the "lock" sound of its last card. Two notes of the same pitch
    // at once would be loud or soft by chance.
    {"row1", -23, At(0.075, Mallets("C5 E5 G5", 0.075, 0.2))},
    {"row2", -21.5, At(0.075, Mallets("E5 G5 C6", 0.075, 0.2))},
    {"row3", -21, At(0.075, Mallets("G5 C6 E6", 0.075, 0.2))},
    {"row4", -20, At(0.075, Mallets("G5 C6 E6 G6", 0.075, 0.2))},
    {"win", -13, kWin + At(1.75, Soft(0.4, Mallets("E6 C6 G5 E5", 0.14, 0.34))) + kAfterWin},
    {"winPerfect", -13,
     kWin + At(1.6, Soft(0.6, Mallets("C6 E6 G6 C7", 0.07, 0.16)) + At(0.3, Soft(0.6, Mallets("C6+E6+G6", 0, 0.34)))) +
         kAfterWin},

    // Buttons and screens
    {"tap", -25, Mallets("C6", 0, 0.02)},
    {"toggle", -27, Mallets("G5 C6", 0.05, 0.03)},
    {"tick", -29, Knock(880)},
    {"refusal", -20, Mallets("D5 A4", 0.09, 0.05)},
    {"hint", -23, Mallets("E5 A5", 0.07, 0.13)},
    {"open", -26, Slide(0.2, 800, 2000) + At(0.08, Soft(0.08, Mallets("G5", 0, 0.13)))},
    {"close", -27, Slide(0.18, 1900, 800)},
    {"closeFar", -25, Slide(0.42, 2400, 700)},
    {"flourish", -26, At(0.2, Mallets("G5 D6", 0.08, 0.16))},
    {"offer", -22, Mallets("G5 C6 E6", 0.055, 0.13)},
    {"notice", -22, Mallets("C6 G5", 0.1, 0.2)},

    // Things that move, appear and are earned
    {"appear", -23, Slide(0.3, 700, 1900) + At(0.14, Soft(0.25, Mallets("C5+G5", 0, 0.3)))},
    {"fly", -24, Slide(0.45, 800, 2600)},
    // The crown of a daily challenge flies to its day and to the number of crowns, or along the bar of the trophy
    // meter.
    {"crownDrop", -18,
     Soft(0.5, Slide(0.5, 2200, 900)) + At(0.48, Knock(420) + Soft(0.7, Mallets("C5+G5+C6", 0, 0.28))) +
         At(1.52, Soft(0.5, Slide(0.45, 2200, 900)))},
    {"crownAlong", -22, Slide(0.75, 800, 2600) + At(0.7, Soft(0.6, Knock(640)))},
    {"flock", -24, At(0.08, Repeat(Slide(0.3, 900, 2600), 5, 0.13))},
    {"airplane", -23, At(0.34, Slide(0.45, 700, 2500)) + At(0.7, Soft(0.8, Slide(0.45, 1600, 800)))},
    // A gift shakes, its lid flies off, and its content comes out and flies away.
    {"gift", -19,
     At(0.12, Soft(0.4, Repeat(Knock(480), 4, 0.12))) + At(0.84, Knock(560) + Soft(0.6, Slide(0.2, 1200, 2600))) +
         At(1.28, Mallets("G5 C6 E6 G6", 0.06, 0.26)) + At(2.36, Soft(0.5, Slide(0.46, 900, 2600)))},
    {"boarding", -21, Mallets("G5 E5 C5", 0.22, 0.45)},
    {"snap", -21, kSnap},
    {"shake", -24, Repeat(Knock(480), 5, 0.055)},
    {"count", -22, Mallets("E6", 0, 0.13)},
    {"countDone", -20, Mallets("C6+E6", 0, 0.24)},
    {"earn", -19, Mallets("E5 G5 C6", 0.07, 0.2)},
    {"earnBig", -17, Mallets("C5 G5 C6 E6", 0.08, 0.28) + At(0.34, Soft(0.4, Mallets("G5+C6", 0, 0.34)))},
    {"bonus", -17, Mallets("G5 A5 C6 E6 G6", 0.055, 0.2)},
    {"levelUp", -15, Mallets("C5+E5 D5+F5 E5+G5 G5+C6", 0.1, 0.24) + At(0.42, Soft(0.6, Mallets("C6+E6+G6", 0, 0.34)))},
    {"celebrate", -15, kCelebrate},
    {"celebrateLevel", -15, At(0.9, kCelebrate)},  // starts after the chord of the new level

    // A complete row brings a point in the brain-training event. The point flies to the event's button: two notes
    // upwards, each time higher
    {"point1", -20, Mallets("G5 C6", 0.06, 0.16)},
    {"point2", -20, Mallets("C6 E6", 0.06, 0.16)},
    {"point3", -20, Mallets("E6 G6", 0.06, 0.16)},
    {"point4", -20, Mallets("G6 C7", 0.06, 0.2)},

    // The garden event: weeds disappear, flowers open, and watering cans land with rising notes
    {"weeds1", -23, Slide(0.13, 1300, 2500) + At(0.02, Soft(0.35, Mallets("E6 C7", 0.07, 0.03)))},
    {"weeds2", -23, Slide(0.15, 1100, 2300) + At(0.02, Soft(0.35, Mallets("G6 D7", 0.07, 0.03)))},
    {"weeds3", -23, Slide(0.12, 1500, 2600) + At(0.02, Soft(0.35, Mallets("D6 B6", 0.07, 0.03)))},
    {"bloom1", -22, Mallets("E5 G5", 0.07, 0.2)},
    {"bloom2", -22, Mallets("G5 C6", 0.07, 0.2)},
    {"bloom3", -22, Mallets("C6 E6", 0.07, 0.2)},
    {"can1", -20, Knock(440) + Soft(0.6, Mallets("C5", 0, 0.16))},
    {"can2", -20, Knock(450) + Soft(0.6, Mallets("D5", 0, 0.16))},
    {"can3", -20, Knock(460) + Soft(0.6, Mallets("E5", 0, 0.16))},
    {"can4", -20, Knock(470) + Soft(0.6, Mallets("G5", 0, 0.16))},
    {"can5", -20, Knock(480) + Soft(0.6, Mallets("A5", 0, 0.16))},
    {"can6", -20, Knock(490) + Soft(0.6, Mallets("C6", 0, 0.2))},

    // The jigsaw event: the pieces that a win brings land with rising notes
    {"piece1", -21, kSnap + At(0.035, Soft(0.4, Mallets("C5", 0, 0.16)))},
    {"piece2", -21, kSnap + At(0.035, Soft(0.4, Mallets("D5", 0, 0.16)))},
    {"piece3", -21, kSnap + At(0.035, Soft(0.4, Mallets("E5", 0, 0.16)))},
    {"piece4", -21, kSnap + At(0.035, Soft(0.4, Mallets("G5", 0, 0.16)))},
    {"piece5", -21, kSnap + At(0.035, Soft(0.4, Mallets("A5", 0, 0.16)))},
    {"piece6", -21, kSnap + At(0.035, Soft(0.4, Mallets("C6", 0, 0.16)))},

    // The streak of daily wins grows: on any day, at the end of a week with a win every day, and to a milestone
    {"flame", -18, kFlame + At(kLit + 0.16, Mallets("G5 C6", 0.1, 0.26)) + At(3.42, kToBar)},
    {"flameWeek", -16,
     kFlame + At(kLit + 0.16, Mallets("G5 C6 E6 G6", 0.1, 0.26)) +
         At(kLit + 0.58, Soft(0.5, Mallets("C6+E6+G6", 0, 0.34))) + At(3.35, kWave) + At(4.22, kToBar)},
    {"flameMonth", -15,
     kFlame + At(kLit + 0.16, Mallets("G5 C6 E6 G5 C6 E6 G6", 0.085, 0.24)) +
         At(kLit + 0.8, Mallets("C6+E6+G6", 0, 0.34)) +
         At(kLit + 0.96, Soft(0.3, Mallets("G6 C7 E6 G6 C7", 0.07, 0.13))) + At(3.45, kWave)},

    // Loops that play while a bar fills or empties
    {"fillLoop", -22, Repeat(Knock(880), 4, 0.08), 0.32},
    {"drainLoop", -24, Repeat(Knock(660), 4, 0.08), 0.32},
    {"humLoop", -26, Mallets("C5 G5 E5 G5 C6 G5 E5 G5", 0.12, 0.24), 0.96},

    // The memory game: a note for each rank, and a scale for the pairs
    {"rank1", -23, Mallets("A4", 0, 0.16)},
    {"rank2", -23, Mallets("C5", 0, 0.16)},
    {"rank3", -23, Mallets("D5", 0, 0.16)},
    {"rank4", -23, Mallets("E5", 0, 0.16)},
    {"rank5", -23, Mallets("G5", 0, 0.16)},
    {"rank6", -23, Mallets("A5", 0, 0.16)},
    {"rank7", -23, Mallets("C6", 0, 0.16)},
    {"rank8", -23, Mallets("D6", 0, 0.16)},
    {"rank9", -23, Mallets("E6", 0, 0.16)},
    {"rank10", -23, Mallets("G6", 0, 0.16)},
    {"rank11", -23, Mallets("A6", 0, 0.16)},
    {"rank12", -23, Mallets("B6", 0, 0.16)},
    {"rank13", -23, Mallets("C7", 0, 0.16)},
    {"pair1", -20, Mallets("C5+E5", 0, 0.24)},
    {"pair2", -20, Mallets("D5+F5", 0, 0.24)},
    {"pair3", -20, Mallets("E5+G5", 0, 0.24)},
    {"pair4", -20, Mallets("F5+A5", 0, 0.24)},
    {"pair5", -20, Mallets("G5+B5", 0, 0.24)},
    {"pair6", -20, Mallets("A5+C6", 0, 0.24)},
    {"pair7", -20, Mallets("B5+D6", 0, 0.24)},
    {"pair8", -20, Mallets("C6+E6", 0, 0.24)},
    {"pair9", -20, Mallets("D6+F6", 0, 0.24)},
    {"pair10", -20, Mallets("E6+G6", 0, 0.24)},
    {"pair11", -20, Mallets("F6+A6", 0, 0.24)},
    {"pair12", -20, Mallets("G6+C7", 0, 0.34)},
};

// Sounds on the maps. They use only notes that fit the music of every map.
const Sound kMapSounds[] = {
    {"land", -20, Knock(440) + Soft(0.5, Mallets("G5", 0, 0.16))},
    {"landBig", -18, Knock(420) + Soft(0.7, Mallets("C5+G5+C6", 0, 0.28))},
    {"earnSmall", -21, Mallets("G5 C6", 0.06, 0.16)},
    {"unlock", -20, Knock(450) + At(0.07, Mallets("D5 A5 D6", 0.08, 0.26))},
    {"sparkle", -24, Mallets("C6 G6 D6 C7 G6", 0.05, 0.13)},
    {"confetti", -23,
     At(0.3, Soft(0.6, Repeat(Slide(0.08, 1600, 2800), 9, 0.06)) + Mallets("C6 G6 D6 C7 G6", 0.05, 0.13))},
    {"badge", -17, Mallets("G4 C5 G5 C6 D6", 0.08, 0.28) + At(0.42, Soft(0.5, Mallets("G5+C6+G6", 0, 0.34)))},
    {"journeyEnd", -15,
     Mallets("C5 D5 G5 C6 G5 C6 D6", 0.085, 0.24) + At(0.64, Mallets("C6+G6", 0, 0.34)) +
         At(0.8, Soft(0.3, Mallets("G6 C7 D6 G6 C7", 0.07, 0.13)))},

    // The marker moves to the next level, a barrier of planks breaks, and clouds part
    {"walk", -23, Repeat(Knock(440), 5, 0.15) + Soft(0.5, Mallets("C5 D5 G5 A5 C6", 0.15, 0.1))},
    {"planks", -19,
     Knock(430) + At(0.03, Knock(560)) + At(0.06, Repeat(Flip(440), 3, 0.03)) + At(0.34, Soft(0.6, Knock(450))) +
         At(0.46, Soft(0.4, Knock(480)))},
    {"clouds", -25, Slide(0.7, 700, 1700) + At(0.3, Soft(0.8, Slide(0.7, 1500, 800)))},
};

bool IsInAllTunes(const Stroke& stroke) {
  const int aboveA = (int(std::lround(12 * std::log2(stroke.pitch / 440.0))) % 12 + 12) % 12;
  // The music of every map has the notes A, C, D and G, which are 0, 3, 5 and 10 semitones above A.
  return stroke.voice != Voice::Mallet || aboveA == 0 || aboveA == 3 || aboveA == 5 || aboveA == 10;
}

double Decibels(double energy) {
  return 10.0 * std::log10(energy + 1e-12);
}

// Visits the samples of both channels.
template <class Visit>
void ForEach(const Stereo& sound, Visit visit) {
  for (const std::vector<float>* side : {&sound.left, &sound.right}) {
    for (const float sample : *side) visit(sample);
  }
}

double Loudest50ms(const Stereo& sound) {
  constexpr size_t kWindow = kRate / 20;
  double sum = 0.0, loudest = 0.0;
  for (size_t i = 0; i < sound.left.size(); i++) {
    sum += std::pow(sound.left[i], 2.0) + std::pow(sound.right[i], 2.0);
    if (i >= kWindow) sum -= std::pow(sound.left[i - kWindow], 2.0) + std::pow(sound.right[i - kWindow], 2.0);
    loudest = std::max(loudest, sum);
  }
  return Decibels(loudest / (2 * kWindow));
}

void Scale(Stereo& sound, double factor) {
  for (float& sample : sound.left) sample *= static_cast<float>(factor);
  for (float& sample : sound.right) sample *= static_cast<float>(factor);
}

// Makes a loop: sound that rings on after the end is added to the beginning. Short fades let the loop start and stop
// without a click.
void Wrap(std::vector<float>& samples, size_t length) {
  constexpr size_t kFade = kRate / 60;
  const auto fade = [](size_t distance) { return std::min(1.0f, static_cast<float>(distance) / kFade); };
  for (size_t i = length; i < samples.size(); i++) samples[i % length] += fade(i % length) * samples[i];
  samples.resize(length);
  for (size_t i = 0; i < length; i++) samples[i] *= fade(length - 1 - i);
}

// Cuts the silence after the last audible sample and fades the rest away.
void End(Stereo& sound) {
  constexpr float kSilence = 0.0005f;
  constexpr size_t kFade = kRate / 30;
  size_t end = sound.left.size();
  while (end > kFade && std::abs(sound.left[end - 1]) < kSilence && std::abs(sound.right[end - 1]) < kSilence) end--;
  for (std::vector<float>* side : {&sound.left, &sound.right}) {
    side->resize(end);
    for (size_t i = 0; i < kFade; i++) (*side)[end - 1 - i] *= static_cast<float>(i) / kFade;
  }
}

struct Measure {
  double peak = 0.0;
  double shrill = 0.0;  // share of the energy above 6 kHz
  double deep = 0.0;    // share of the energy below 350 Hz
  double edge = 0.0;    // the loudness at the very start and end, where a jump would click
};

Measure MeasureSound(const Stereo& sound) {
  Measure result;
  Filter shrill[4], deep[4];
  double all = 0.0;
  for (int i = 0; i < 4; i++) {
    shrill[i].HighPass(6000.0);
    deep[i].LowPass(350.0);
  }
  ForEach(sound, [&](double sample) {
    double high = sample, low = sample;
    for (Filter& filter : shrill) high = filter(high);
    for (Filter& filter : deep) low = filter(low);
    all += sample * sample;
    result.shrill += high * high;
    result.deep += low * low;
    result.peak = std::max(result.peak, std::abs(sample));
  });
  result.shrill /= all;
  result.deep /= all;
  for (const std::vector<float>* side : {&sound.left, &sound.right}) {
    result.edge = std::max<double>({result.edge, std::abs(side->front()), std::abs(side->back())});
  }
  return result;
}

bool Write(const std::string& path, const Stereo& sound) {
  SF_INFO info{};
  info.samplerate = kRate;
  info.channels = 2;
  info.format = SF_FORMAT_FLAC | SF_FORMAT_PCM_16;
  SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
  if (!file) return false;
  std::vector<float> frames;
  for (size_t i = 0; i < sound.left.size(); i++) {
    frames.push_back(sound.left[i]);
    frames.push_back(sound.right[i]);
  }
  const auto count = static_cast<sf_count_t>(sound.left.size());
  const bool isWritten = sf_writef_float(file, frames.data(), count) == count;
  return sf_close(file) == 0 && isWritten;
}

// Makes one sound and returns the number of its faults.
int Make(const Sound& sound, uint32_t seed, const std::string& folder, bool isTalking) {
  Stereo samples = Render(sound.score, seed);
  if (sound.loop > 0.0) {
    Wrap(samples.left, static_cast<size_t>(sound.loop * kRate));
    Wrap(samples.right, static_cast<size_t>(sound.loop * kRate));
  }
  Scale(samples, std::pow(10.0, (sound.loudness - Loudest50ms(samples)) / 20.0));
  if (sound.loop <= 0.0) End(samples);

  const Measure measure = MeasureSound(samples);
  const double seconds = double(samples.left.size()) / kRate;
  if (isTalking) {
    std::printf("%-12s %5.2f s  peak %.2f  above 6 kHz %4.1f%%  below 350 Hz %4.1f%%  edge %.4f\n", sound.name, seconds,
                measure.peak, 100 * measure.shrill, 100 * measure.deep, measure.edge);
  }
  int mistakes = 0;
  const auto refuse = [&](bool isWrong, const char* fault) {
    if (!isWrong) return;
    std::fprintf(stderr, "%s %s\n", sound.name, fault);
    mistakes++;
  };
  refuse(measure.peak > 0.98, "crackles: it is louder than full scale");
  refuse(measure.shrill > 0.05, "is shrill: more than 5% above 6 kHz");
  refuse(measure.deep > 0.1, "is lost on a phone: more than 10% below 350 Hz");
  refuse(measure.edge > 0.002, "clicks at its ends");
  refuse(seconds > 5.0, "is so long that the game would read it first, and play it late");
  refuse(!Write(folder + "/" + sound.name + ".flac", samples), "can't be written");
  return mistakes;
}

}  // namespace

int main(int count, char** arguments) {
  const std::string folder = arguments[1];
  const bool isTalking = count > 2 && std::strcmp(arguments[2], "measure") == 0;
  int mistakes = 0;
  uint32_t seed = 1;
  for (const Sound& sound : kSounds) mistakes += Make(sound, seed++, folder, isTalking);
  for (const Sound& sound : kMapSounds) {
    mistakes += Make(sound, seed++, folder, isTalking);
    if (std::ranges::all_of(sound.score, IsInAllTunes)) continue;
    std::fprintf(stderr, "%s has a note that not all tunes have\n", sound.name);
    mistakes++;
  }
  return mistakes > 0 ? 1 : 0;
}
