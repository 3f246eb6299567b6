/*
 * Builds five shapes out of playing cards and gives each as text, with one line for a card. Each
 * shape has a function that stacks rings of cards around the axis: AddRing spaces them evenly, and
 * Add turns a card into its line. The order of these calls matters, because a running count names
 * the cards, so a ring put in the middle renames those after it. No shape has more than 52 cards,
 * so no name comes twice in a text.
 */
#include "Sculptures.h"

#include <cmath>
#include <cstdio>

namespace {

// A sculpture of cards around an upright axis, some 80 units high. A card is 12.8 by 8.6 units, and all angles are in
// degrees.
class Sculpture {
 public:
  struct Card {
    double radius = 0;  // the distance from the axis
    double height = 0;
    double angle = 0;  // round the axis
    double lean = 0;   // how far the upper edge leans inwards
    double turn = 0;   // around the card's own middle line; with 90 the card stands out like a fin
    double roll = 0;   // in the card's own plane
    double size = 1;
  };

  // Angle 0 lies towards negative y and 90 towards negative x, so radius 10 gives (0, -10) and
  // (-10, 0). Ranks run before suits: the first card is 1s, the 14th is 1d, and a 53rd would be 1s
  // again. The last rotation includes the angle, so that a card keeps the same side towards the
  // axis all the way round.
  void Add(const Card& card) {
    constexpr double kScale = .2;
    const double round = Radians(card.angle);
    char line[200];
    std::snprintf(line, sizeof line, "%d%c %.3f %.3f %.3f %.4f %.4f %.4f %.3f %.3f %.3f\n", _count % 13 + 1,
                  "sdch"[_count / 13 % 4], -card.radius * std::sin(round), -card.radius * std::cos(round), card.height,
                  -Radians(card.lean), -Radians(card.roll), -Radians(card.angle + card.turn), kScale * card.size,
                  kScale * card.size, kScale * card.size);
    _text += line;
    ++_count;
  }
  // Adds cards evenly around the axis. "start" turns the whole ring.
  void AddRing(int count, Card card, double start = 0) {
    for (int i = 0; i < count; ++i) {
      // The card is a copy, and an angle set by the caller is overwritten. Twelve cards with start
      // 15 stand at 15, 45 and so on up to 345.
      card.angle = start + 360. * i / count;
      Add(card);
    }
  }
  const std::string& text() const { return _text; }

 private:
  static double Radians(double degrees) { return degrees * M_PI / 180; }

  std::string _text;
  int _count = 0;
};

Sculpture Fir() {
  Sculpture fir;
  fir.AddRing(4, {.radius = 3.5, .height = -37});
  fir.AddRing(14, {.radius = 25, .height = -23, .lean = 42, .size = 1.3});
  // The start is half the step between these 12 cards, so that none stands at angle 0 right above
  // a card of the ring below.
  fir.AddRing(12, {.radius = 19, .height = -8, .lean = 42, .size = 1.25}, 15);
  fir.AddRing(9, {.radius = 13, .height = 7, .lean = 42, .size = 1.2});
  fir.AddRing(6, {.radius = 8, .height = 21, .lean = 42, .size = 1.1}, 30);
  fir.AddRing(4, {.radius = 3.5, .height = 33, .lean = 28});
  return fir;
}

Sculpture Trophy() {
  Sculpture trophy;
  trophy.AddRing(8, {.radius = 9, .height = -35, .lean = 60});
  trophy.AddRing(3, {.radius = 2.5, .height = -24});
  trophy.AddRing(3, {.radius = 2.5, .height = -13}, 60);
  trophy.AddRing(6, {.radius = 8, .height = -3, .lean = -50});
  trophy.AddRing(10, {.radius = 15, .height = 8, .lean = -18}, 18);
  trophy.AddRing(12, {.radius = 18, .height = 21, .lean = -6});
  // The handles. Their cards sit at -76, -38, 0, 38 and 76 degrees of an arc. The middle one is
  // furthest out, with radius 30, and the end ones come back to about 21.7. The lean equals the
  // arc's angle, so that the cards follow the curve.
  for (const double side : {90., 270.}) {
    for (int i = 0; i < 5; ++i) {
      const double arc = (i - 2) * 38 * M_PI / 180;
      trophy.Add({.radius = 19 + 11 * std::cos(arc),
                  .height = 13 + 13 * std::sin(arc),
                  .angle = side,
                  .lean = (i - 2) * 38.,
                  .size = .8});
    }
  }
  return trophy;
}

Sculpture Crown() {
  Sculpture crown;
  crown.AddRing(18, {.radius = 27, .height = -16, .lean = -4, .size = 1.1});
  crown.AddRing(18, {.radius = 28, .height = -4, .lean = -6, .size = 1.1}, 10);
  crown.AddRing(8, {.radius = 30, .height = 8, .lean = -10, .size = 1.1});
  crown.AddRing(8, {.radius = 32, .height = 19, .lean = -10, .roll = 45, .size = .9});
  return crown;
}

Sculpture Rocket() {
  Sculpture rocket;
  // Rows are 12.5 apart, a little less than a card's height of 12.8, so that no gap shows between
  // them.
  for (int i = 0; i < 3; ++i) rocket.AddRing(7, {.radius = 9, .height = -17 + 12.5 * i});
  rocket.AddRing(7, {.radius = 7.3, .height = 20, .lean = 18});
  rocket.AddRing(5, {.radius = 3.3, .height = 31, .lean = 30});
  for (int fin = 0; fin < 4; ++fin) {
    for (int i = 0; i < 3; ++i) {
      rocket.Add(
          {.radius = 12 + 4. * i, .height = -17 - 6. * i, .angle = 45 + 90. * fin, .turn = 90, .roll = 20, .size = .9});
    }
  }
  rocket.AddRing(4, {.radius = 4, .height = -32, .lean = -15}, 45);
  return rocket;
}

Sculpture Balloon() {
  Sculpture balloon;
  balloon.AddRing(4, {.radius = 4.5, .height = -35, .size = .9});
  balloon.AddRing(5, {.radius = 8, .height = -17, .lean = -42});
  balloon.AddRing(9, {.radius = 16.5, .height = -7, .lean = -40, .size = 1.15}, 20);
  balloon.AddRing(13, {.radius = 23, .height = 6, .lean = -12, .size = 1.2});
  balloon.AddRing(12, {.radius = 21.5, .height = 20, .lean = 26, .size = 1.2}, 15);
  balloon.AddRing(8, {.radius = 12, .height = 30.5, .lean = 60, .size = 1.15});
  return balloon;
}

}  // namespace

std::vector<std::pair<std::string, std::string>> Sculptures() {
  return {{"Fir", Fir().text()},
          {"Trophy", Trophy().text()},
          {"Crown", Crown().text()},
          {"Rocket", Rocket().text()},
          {"Balloon", Balloon().text()}};
}
